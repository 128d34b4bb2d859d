import type { Route } from '../core/routes';

export const realmRoutes: Route[] = [];
