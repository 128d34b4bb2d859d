import type { Route } from '../core/routes';

export const accountRoutes: Route[] = [];
