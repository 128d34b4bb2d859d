import type { Route } from '../core/routes';

export const picturesRoutes: Route[] = [];
