import type { Route } from '../core/routes';

export const navigationRoutes: Route[] = [];
