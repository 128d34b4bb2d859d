import type { Route } from '../core/routes';

export const playbackRoutes: Route[] = [];
