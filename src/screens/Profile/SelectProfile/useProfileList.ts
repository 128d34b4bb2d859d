import { useEffect, useState } from 'react';
import { problemOf } from '../../../alerts/problemOf';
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
  return {
    profiles,
    isLoading: !isKnown && (isFetching || !isAsked),
    /** The key of a text. Each account has a profile: a list without any is as good as none. */
    problem: isKnown ? undefined : problemOf(error),
    retry: () => fetchProfiles(),
    canEdit: !isKidsProfile,
    canCreate: isKnown && !isKidsProfile && profiles.length < maxAvailable,
  };
}
