import { DemoService } from './service';

/** The one service of the development server. */
export const shared = new DemoService();
