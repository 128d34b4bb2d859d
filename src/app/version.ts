import { compare, validate } from 'compare-versions';
import { appVersionPublic } from '../foundation/identity';
import { $realm } from '../foundation/realm/service';
import { Platform } from '../platform/Platform';
import { $authentication } from '../session/authentication';

function getPlatformKey() {
  if (Platform.isFireTV) return 'FIRE_TV';
  return Platform.isAndroidTV ? 'ANDROID_TV' : 'APPLE_TV';
}

/** Returns false if the tenant requires a newer version of the client. */
export function isVersionSupported(): boolean {
  const requiredVersion = $realm.dataRaw.appSettings?.[getPlatformKey()]?.supportedVersion;
  // Ignore an invalid version number: it would lock out all viewers.
  if (!requiredVersion || !validate(requiredVersion) || !validate(appVersionPublic)) return true;
  return compare(requiredVersion, appVersionPublic, '<=');
}

/**
 * Whether the viewer has to upgrade the client. False without a session, so the upgrade screen only
 * appears once a session has begun.
 */
export const isUpgradeDue = () => !$authentication.isLoggedOut && !isVersionSupported();
