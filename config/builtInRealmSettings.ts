import { configuration, services, tenant } from './build';
import { corvaneSettings } from './realmSettings';

/**
 * The tenant's settings at build time. The client uses them until the service has sent the current
 * ones.
 */
export const builtInRealmSettings = corvaneSettings({
  realm: configuration.REALM,
  images: services.images,
  ...tenant,
});
