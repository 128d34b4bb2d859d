import { useEffect, useState } from 'react';
import { getErrorLabel } from '../../../alerts/getErrorLabel';
import { useLoadError } from '../../../components/useLoadError';
import { useRealmSettings } from '../../../foundation/realm/SettingsContext';
import { AuthenticationSelectors } from '../../../lib/store/authentication/selectors';
import { fetchProfiles } from '../../../lib/store/userProfile/fetchProfiles';
import { UserProfileSelector } from '../../../lib/store/userProfile/selectors';
import { useStore } from '../../../lib/store/useStore';

/** Loads the profiles of the account. Also returns whether the viewer may edit and create profiles. */
export function useProfileList() {
  const { maxAvailable = 0 } = useRealmSettings()?.profileConfiguration ?? {};
  const profiles = useStore(UserProfileSelector.getUserProfileList);
  const { isFetching, error } = useStore(UserProfileSelector.getState);
  const isKidsProfile = useStore(AuthenticationSelectors.getIsChildUser);
  const [isRequested, setIsRequested] = useState(false);
  useEffect(() => {
    fetchProfiles();
    setIsRequested(true);
  }, []);

  const hasProfiles = profiles.length > 0;
  const isLoading = !hasProfiles && (isFetching || !isRequested);
  // Treat an empty list as an error: each account has at least one profile.
  const { hasError, retry } = useLoadError(
    { hasFailed: !hasProfiles && !isLoading, isFetching: isLoading },
    fetchProfiles,
  );
  // Keep the last error message. A retry removes the error from the store, but the message stays
  // visible until the retry has ended.
  const [lastErrorLabel, setLastErrorLabel] = useState<string>();
  const errorLabel = hasProfiles ? undefined : getErrorLabel(error);
  if (!isLoading && lastErrorLabel !== errorLabel) setLastErrorLabel(errorLabel);
  return {
    profiles,
    isLoading: isLoading && !hasError,
    /** Label key of the error message if the profiles couldn't be loaded. */
    errorLabel: hasError ? (lastErrorLabel ?? errorLabel) : undefined,
    retry,
    canEdit: !isKidsProfile,
    canCreate: hasProfiles && !isKidsProfile && profiles.length < maxAvailable,
  };
}
