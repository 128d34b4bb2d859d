import type { Route } from '../core/routes';

export const realtimeRoutes: Route[] = [];
