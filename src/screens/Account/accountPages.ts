import type { RealmSettingsDocument } from '../../../config/realmSettings';
import { AvailabilityState, IPartitionStatus } from '../../foundation/realm/vocabulary';
import { ConsentManager } from '../../libraries/ConsentManager/ConsentManager';
import { $authentication } from '../../session/authentication';
import { isProfilesEnabled } from '../../session/isProfilesEnabled';

type Settings = Partial<RealmSettingsDocument>;

const { ENABLED, DISABLED } = AvailabilityState;

/**
 * Returns the sections of the Preferences screen, in their order. In a child's profile, there are none.
 */
export function getPreferences({ parentalControlStatus }: Settings) {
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

/** Whether the account menu contains the Preferences screen. */
export const hasPreferences = (settings: Settings) =>
  getPreferences(settings).length > 0 &&
  // If the realm has configured neither parental control nor profiles, show the screen only for the
  // privacy settings.
  (settings.parentalControlStatus === ENABLED ||
    settings.profileConfiguration !== undefined ||
    ConsentManager.hasPrivacySettingsMenuItem);

/** Whether viewers can choose partitions of the content, such as their favourite teams. */
export const hasPartitions = ({ partitionSettings, optionalPartitionsStatus }: Settings) =>
  partitionSettings?.status === IPartitionStatus.PARTITIONED &&
  optionalPartitionsStatus === ENABLED;
