import { configuration, services, tenant } from './build';
import { corvaneSettings } from './realmSettings';

/** The tenant's settings as they were when the client was built: in force until the service answers. */
export const builtInRealmSettings = corvaneSettings({
  realm: configuration.REALM,
  images: services.images,
  ...tenant,
});
