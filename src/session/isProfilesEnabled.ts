import { $realm } from '../foundation/realm/service';

let isEnabled: boolean | undefined;

/**
 * Whether the realm's viewers have profiles. Decided the first time that somebody asks, and the
 * same for the whole run.
 */
export function isProfilesEnabled(): boolean {
  isEnabled ??= ![undefined, 'NONE'].includes($realm.dataRaw.profileConfiguration?.status);
  return isEnabled;
}
