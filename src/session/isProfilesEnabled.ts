import { $realm } from '../foundation/realm/service';
import { ProfileStatus } from '../foundation/realm/vocabulary';

let isEnabled: boolean | undefined;

/**
 * Whether the realm's viewers have profiles. The first settings that the service or the device's storage
 * provides decide this for the whole run; the built-in settings apply only until then.
 */
export function isProfilesEnabled(): boolean {
  const { status = ProfileStatus.NONE } = $realm.dataRaw.profileConfiguration ?? {};
  const isEnabledNow = status !== ProfileStatus.NONE;
  if (!$realm.isBuiltIn) isEnabled ??= isEnabledNow;
  return isEnabled ?? isEnabledNow;
}
