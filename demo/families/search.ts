import type { Route } from '../core/routes';

export const searchRoutes: Route[] = [];
