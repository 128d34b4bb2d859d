import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { getErrorLabel } from '../../../alerts/getErrorLabel';
import { showAlert } from '../../../alerts/showAlert';
import { showNotice } from '../../../alerts/showNotice';
import { setFocus } from '../../../focus/registry';
import type { AppAction } from '../../../lib/store/core/actions';
import { isNotFound, isRejection } from '../../../lib/store/core/failures';
import { getState, getStore } from '../../../lib/store/core/holder';
import { UserProfileActions } from '../../../lib/store/userProfile/actions';
import { fetchProfiles } from '../../../lib/store/userProfile/fetchProfiles';
import type { ProfileFields } from '../../../lib/store/userProfile/model';
import { UserProfileSelector } from '../../../lib/store/userProfile/selectors';
import { useStore } from '../../../lib/store/useStore';
import { TRANSLATION_LABELS as LABELS } from '../../../localisation/labelKeys';
import { getDeviceLocale, translate } from '../../../localisation/service';
import { Platform } from '../../../platform/Platform';
import { $authentication } from '../../../session/authentication';
import { navigateToProfiles } from '../../../views/Account/profileNavigation';
import { profileKeyOf } from '../SelectProfile/profileKeys';
import { getEffectivePreferences } from './effectivePreferences';
import { changeDraft, getChanges, getDraft, getErrorMessage } from './profileDraft';
import { profileOptionKeyOf } from './profileFields';

const dispatch = (action: AppAction) => getStore()?.dispatch(action);

const confirmDeletion = (name: string, onPress: () => void) =>
  showAlert({
    title: LABELS.DELETE_PROFILE_TITLE,
    translatedSubTitle: `${name}\n${translate(LABELS.DELETE_PROFILE_DESCRIPTION)}`,
    buttons: [
      { text: LABELS.YES, dismissAlert: true, onPress },
      { text: LABELS.NO, dismissAlert: true },
    ],
    isGuarded: true,
  });

/**
 * Returns the profile in the editor and the functions to change, save and delete it. Without an id, the
 * profile is a new one.
 */
export function useEditProfile(id?: string) {
  const screen = useContext(NavigationContext);
  const [locale, setLocale] = useState(Platform.locale);
  const draft = useStore((state) => getDraft(state, id));
  const preferences = useStore((state) => getEffectivePreferences(state, draft, locale));
  /** The profile as it is displayed, including the preferences of the account that apply to it. */
  const profile = { ...draft, preferences };
  const { ids, isCreating, isUpdating, isDeleting } = useStore(UserProfileSelector.getState);
  const isBusy = isCreating || isUpdating || isDeleting;
  const isUnknown = profile.profileId !== id;
  /** Position of the profile on "Who's watching?". A new profile comes last. */
  const position = id ? ids.indexOf(id) : ids.length;

  /** Returns to "Who's watching?" and focuses the profile at this position there. */
  function returnToProfile(position: number) {
    fetchProfiles();
    if (id && id === $authentication.profileState?.id) {
      // Let the viewer choose a profile again, because the current one was changed or deleted.
      $authentication.showProfileChoice();
      return;
    }
    // Do nothing more if the viewer has opened another screen in the meantime.
    if (!screen?.isFocused()) return;
    navigateToProfiles();
    const { ids } = UserProfileSelector.getState(getState());
    // Wait until the list of profiles is rendered: it may contain a new profile.
    queueMicrotask(() => setFocus(profileKeyOf(ids[position] ?? '', position)));
  }

  function handleFailure() {
    if (!screen?.isFocused()) return;
    const { error } = UserProfileSelector.getState(getState());
    // Leave the editor if the profile doesn't exist. It may have been deleted on another device.
    if (isUnknown || isNotFound(error ?? {})) returnToProfile(position - 1);
    // Reload the profiles if the service hasn't rejected the change: it may have been saved although
    // the response was lost.
    else if (!isRejection(error ?? {})) fetchProfiles();
    showNotice(getErrorLabel(error));
  }
  const createCallback = (position: number) => (isDone: boolean) =>
    isDone ? returnToProfile(position) : handleFailure();

  const handleReload = useEffectEvent((isDone: boolean) => {
    const { error } = UserProfileSelector.getState(getState());
    // Report the error only if the profile doesn't exist any more. After another error, the viewer can
    // still edit the version in the store.
    if (!isDone && (isUnknown || isNotFound(error ?? {}))) handleFailure();
  });
  useEffect(() => {
    const callback = (isDone: boolean) => handleReload(isDone);
    if (id) dispatch(UserProfileActions.fetchProfileRequest({ id, callback }));
    getDeviceLocale().then(setLocale, console.warn);
  }, [id]);

  return {
    profile,
    isUnknown,
    isBusy,
    change(change: Partial<ProfileFields>) {
      if (!isBusy) changeDraft(id, change);
    },
    save() {
      if (isBusy) return;
      const problem = getErrorMessage(profile.displayName);
      if (problem) {
        setFocus(profileOptionKeyOf(LABELS.PROFILE_NAME));
        showNotice(problem);
        return;
      }
      const callback = createCallback(position);
      dispatch(
        id
          ? UserProfileActions.updateProfileRequest({ ...getChanges(getState(), id), id, callback })
          : UserProfileActions.createProfileRequest({
              ...draft,
              displayName: draft.displayName.trim(),
              callback,
            }),
      );
    },
    /** Deletes the profile after the viewer has confirmed this. */
    remove() {
      if (!id) return;
      const callback = createCallback(position - 1);
      const request = UserProfileActions.deleteProfileRequest({ id, callback });
      confirmDeletion(profile.displayName, () => dispatch(request));
    },
  };
}
