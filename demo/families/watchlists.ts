import type { Route } from '../core/routes';

export const watchlistsRoutes: Route[] = [];
