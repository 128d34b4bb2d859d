import type { RealmSettingsDocument } from '../../../config/realmSettings';
import {
  AvailabilityState,
  IPartitionStatus,
  ProfileStatus,
} from '../../foundation/realm/vocabulary';
import { ConsentManager } from '../../libraries/ConsentManager/ConsentManager';
import { $authentication } from '../../session/authentication';
import { isProfilesEnabled } from '../../session/isProfilesEnabled';

type Settings = Partial<RealmSettingsDocument>;

const { ENABLED } = AvailabilityState;

/** Whether the viewer has anything to decide. Children have not. */
export const hasPreferences = ({ parentalControlStatus, profileConfiguration }: Settings) =>
  !$authentication.isKidsProfile &&
  (parentalControlStatus === ENABLED ||
    ConsentManager.hasPrivacySettingsMenuItem ||
    isProfilesEnabled() ||
    profileConfiguration?.status === ProfileStatus.NONE);

/** Whether the realm lets its viewers choose among its parts. */
export const hasPartitions = ({ partitionSettings, optionalPartitionsStatus }: Settings) =>
  partitionSettings?.status === IPartitionStatus.PARTITIONED &&
  optionalPartitionsStatus === ENABLED;
