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
import { getPreferencesInForce } from './preferencesInForce';
import { changeDraft, changesOf, getDraft, getErrorMessage } from './profileDraft';
import { profileOptionKeyOf } from './profileFields';

const dispatch = (action: AppAction) => getStore()?.dispatch(action);

const askToDelete = (name: string, onPress: () => void) =>
  showAlert({
    title: LABELS.DELETE_PROFILE_TITLE,
    translatedSubTitle: `${name}\n${translate(LABELS.DELETE_PROFILE_DESCRIPTION)}`,
    buttons: [
      { text: LABELS.YES, dismissAlert: true, onPress },
      { text: LABELS.NO, dismissAlert: true },
    ],
  });

/** The profile on the page, and what the viewer does with it; without an id, a new one. */
export function useEditProfile(id?: string) {
  const screen = useContext(NavigationContext);
  const [locale, setLocale] = useState(Platform.locale);
  const draft = useStore((state) => getDraft(state, id));
  const preferences = useStore((state) => getPreferencesInForce(state, draft, locale));
  /** The profile with the values that the page shows. */
  const profile = { ...draft, preferences };
  const { ids, isCreating, isUpdating, isDeleting } = useStore(UserProfileSelector.getState);
  const isBusy = isCreating || isUpdating || isDeleting;
  const isUnknown = profile.profileId !== id;
  /** Where the face is among the others; that of a new profile comes last. */
  const place = id ? ids.indexOf(id) : ids.length;

  /** Back to the faces, of which one gets the focus. */
  function leaveTo(place: number) {
    fetchProfiles();
    if (id && id === $authentication.profileState?.id) {
      // As they were, they cannot go on watching.
      $authentication.showProfileChoice();
      return;
    }
    // Who has gone on meanwhile is not called back.
    if (!screen?.isFocused()) return;
    navigateToProfiles();
    const { ids } = UserProfileSelector.getState(getState());
    // A new face is drawn after this.
    queueMicrotask(() => setFocus(profileKeyOf(ids[place] ?? '', place)));
  }

  function tellFailure() {
    if (!screen?.isFocused()) return;
    const { error } = UserProfileSelector.getState(getState());
    // It may have been deleted on another set.
    if (isUnknown || isNotFound(error ?? {})) leaveTo(place - 1);
    // Without a clear no, it may be done and only the answer is lost.
    else if (!isRejection(error ?? {})) fetchProfiles();
    showNotice(getErrorLabel(error));
  }
  const thenTo = (place: number) => (isDone: boolean) => (isDone ? leaveTo(place) : tellFailure());

  const refresh = useEffectEvent((isDone: boolean) => {
    const { error } = UserProfileSelector.getState(getState());
    // Nobody asked for it, and the viewer can go on with what is known.
    if (!isDone && (isUnknown || isNotFound(error ?? {}))) tellFailure();
  });
  useEffect(() => {
    const callback = (isDone: boolean) => refresh(isDone);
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
      const callback = thenTo(place);
      dispatch(
        id
          ? UserProfileActions.updateProfileRequest({ ...changesOf(getState(), id), id, callback })
          : UserProfileActions.createProfileRequest({
              ...draft,
              displayName: draft.displayName.trim(),
              callback,
            }),
      );
    },
    /** Once the viewer has said so again. */
    remove() {
      if (!id) return;
      const callback = thenTo(place - 1);
      const request = UserProfileActions.deleteProfileRequest({ id, callback });
      askToDelete(profile.displayName, () => dispatch(request));
    },
  };
}
