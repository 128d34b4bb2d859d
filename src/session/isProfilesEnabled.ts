import { $realm } from '../foundation/realm/service';
import { ProfileStatus } from '../foundation/realm/vocabulary';

let isEnabled: boolean | undefined;

/**
 * Whether the realm's viewers have profiles. Once settings have been loaded from the service or the
 * device's storage, the result doesn't change until the client is restarted.
 */
export function isProfilesEnabled(): boolean {
  const { status = ProfileStatus.NONE } = $realm.dataRaw.profileConfiguration ?? {};
  const isEnabledNow = status !== ProfileStatus.NONE;
  if (!$realm.isBuiltIn) isEnabled ??= isEnabledNow;
  return isEnabled ?? isEnabledNow;
}
