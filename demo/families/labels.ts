import type { Route } from '../core/routes';

export const labelsRoutes: Route[] = [];
