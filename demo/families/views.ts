import type { Route } from '../core/routes';

export const viewsRoutes: Route[] = [];
