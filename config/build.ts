import type { BuildEnvironment } from './environment';

/** The record of build settings. `vite.config.ts` replaces this name with the record's value. */
declare const __BUILD__: BuildEnvironment;

export const { configuration, information, api, services, television, tenant } = __BUILD__;
