import type { Route } from '../core/routes';

export const listsRoutes: Route[] = [];
