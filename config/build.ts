import type { BuildEnvironment } from './environment';

/** Put in place by the build (`vite.config.ts`). */
declare const __BUILD__: BuildEnvironment;

export const { configuration, information, api, services, television, tenant } = __BUILD__;
