import { useEffect, useState } from 'react';
import { getErrorLabel } from '../../../alerts/getErrorLabel';
import { useLoadError } from '../../../components/useLoadError';
import { useRealmSettings } from '../../../foundation/realm/SettingsContext';
import { AuthenticationSelectors } from '../../../lib/store/authentication/selectors';
import { fetchProfiles } from '../../../lib/store/userProfile/fetchProfiles';
import { UserProfileSelector } from '../../../lib/store/userProfile/selectors';
import { useStore } from '../../../lib/store/useStore';

/** Who watches with this account. */
export function useProfileList() {
  const { maxAvailable = 0 } = useRealmSettings()?.profileConfiguration ?? {};
  const profiles = useStore(UserProfileSelector.getUserProfileList);
  const { isFetching, error } = useStore(UserProfileSelector.getState);
  const isKidsProfile = useStore(AuthenticationSelectors.getIsChildUser);
  const [isAsked, setIsAsked] = useState(false);
  useEffect(() => {
    fetchProfiles();
    setIsAsked(true);
  }, []);

  const isKnown = profiles.length > 0;
  const isLoading = !isKnown && (isFetching || !isAsked);
  // Each account has a profile: a list without any counts as a failure.
  const { hasError, retry } = useLoadError(
    { hasFailed: !isKnown && !isLoading, isFetching: isLoading },
    fetchProfiles,
  );
  // A retry removes the reason from the store, and the error stays meanwhile.
  const [problem, setProblem] = useState<string>();
  const current = isKnown ? undefined : getErrorLabel(error);
  if (!isLoading && problem !== current) setProblem(current);
  return {
    profiles,
    isLoading: isLoading && !hasError,
    /** The key of a text that says why there are no profiles. */
    problem: hasError ? (problem ?? current) : undefined,
    retry,
    canEdit: !isKidsProfile,
    canCreate: isKnown && !isKidsProfile && profiles.length < maxAvailable,
  };
}
