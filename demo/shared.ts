import { DemoService } from './service';

/**
 * The service of the development server. All requests use it, so that its state is kept between them.
 */
export const shared = new DemoService();
