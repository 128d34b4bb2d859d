import type { Route } from '../core/routes';

export const guideRoutes: Route[] = [];
