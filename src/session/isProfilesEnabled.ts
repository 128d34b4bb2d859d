import { $realm } from '../foundation/realm/service';
import { ProfileStatus } from '../foundation/realm/vocabulary';

let isEnabled: boolean | undefined;

/**
 * Whether the realm's viewers have profiles. Decided the first time that somebody asks, and the
 * same for the whole run.
 */
export function isProfilesEnabled(): boolean {
  const { status = ProfileStatus.NONE } = $realm.dataRaw.profileConfiguration ?? {};
  isEnabled ??= status !== ProfileStatus.NONE;
  return isEnabled;
}
