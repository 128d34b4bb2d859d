import type { Route } from '../core/routes';

export const activationRoutes: Route[] = [];
