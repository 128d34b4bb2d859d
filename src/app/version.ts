import { compare, validate } from 'compare-versions';
import { appVersionPublic } from '../foundation/identity';
import { $realm } from '../foundation/realm/service';
import { Platform } from '../platform/Platform';
import { $authentication } from '../session/authentication';

function namespace() {
  if (Platform.isFireTV) return 'FIRE_TV';
  return Platform.isAndroidTV ? 'ANDROID_TV' : 'APPLE_TV';
}

/** False when the realm asks for a newer client than this one. */
export function isVersionSupported(): boolean {
  const wanted = $realm.dataRaw.appSettings?.[namespace()]?.supportedVersion;
  // A version that nobody can read must not lock every viewer out.
  if (!wanted || !validate(wanted) || !validate(appVersionPublic)) return true;
  return compare(wanted, appVersionPublic, '<=');
}

/** Whoever is not signed in still sees the first page. */
export const isUpgradeDue = () => !$authentication.isLoggedOut && !isVersionSupported();
