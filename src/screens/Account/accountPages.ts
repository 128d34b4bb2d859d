import type { RealmSettingsDocument } from '../../../config/realmSettings';
import { AvailabilityState, IPartitionStatus } from '../../foundation/realm/vocabulary';
import { ConsentManager } from '../../libraries/ConsentManager/ConsentManager';
import { $authentication } from '../../session/authentication';
import { isProfilesEnabled } from '../../session/isProfilesEnabled';

type Settings = Partial<RealmSettingsDocument>;

const { ENABLED, DISABLED } = AvailabilityState;

/** What the viewer can decide for the account, in the order of the page. Children decide nothing. */
export function preferencesIn({ parentalControlStatus }: Settings) {
  if ($authentication.isKidsProfile) return [];
  const hasProfiles = isProfilesEnabled();
  const sections = {
    profilePin: hasProfiles,
    parentalControls: !hasProfiles && parentalControlStatus !== DISABLED,
    consent: ConsentManager.hasPrivacySettingsMenuItem,
  };
  const names = Object.keys(sections) as (keyof typeof sections)[];
  return names.filter((name) => sections[name]);
}

/** The page is there where it has something to decide, and for realms that have set up any of it. */
export const hasPreferences = (settings: Settings) =>
  preferencesIn(settings).length > 0 &&
  (settings.parentalControlStatus === ENABLED ||
    settings.profileConfiguration !== undefined ||
    ConsentManager.hasPrivacySettingsMenuItem);

/** Whether the realm lets its viewers choose among its parts. */
export const hasPartitions = ({ partitionSettings, optionalPartitionsStatus }: Settings) =>
  partitionSettings?.status === IPartitionStatus.PARTITIONED &&
  optionalPartitionsStatus === ENABLED;
