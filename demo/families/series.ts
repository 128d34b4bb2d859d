import type { Route } from '../core/routes';

export const seriesRoutes: Route[] = [];
