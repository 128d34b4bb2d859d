import type { Route } from '../core/routes';

export const beaconRoutes: Route[] = [];
