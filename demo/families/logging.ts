import type { Route } from '../core/routes';

export const loggingRoutes: Route[] = [];
