import { NavigationContext } from '@react-navigation/native';
import { useContext, useRef, useState } from 'react';
import { getErrorLabel } from '../../../alerts/getErrorLabel';
import { showNotice } from '../../../alerts/showNotice';
import { FocusKeys } from '../../../focus/focusKeys';
import { setFocus } from '../../../focus/registry';
import { getState } from '../../../lib/store/core/holder';
import { Overlays } from '../../../lib/store/overlay/overlays';
import { fetchProfiles } from '../../../lib/store/userProfile/fetchProfiles';
import { type UserProfile, UserProfileType } from '../../../lib/store/userProfile/model';
import { UserProfileSelector } from '../../../lib/store/userProfile/selectors';
import { absorbBackKey } from '../../../platform/remote';
import { $authentication } from '../../../session/authentication';
import { requestProfile, restoreCurrentProfile, watchAs } from '../../../session/profiles';
import {
  PinOverlayMode,
  type PinOverlayPayload,
} from '../../../views/Account/Preferences/Overlay/pinOverlayMode';
import { submitPin } from '../../../views/Account/Preferences/Overlay/pinRequests';
import {
  type EditProfileParams,
  EditType,
  navigateToEditor,
} from '../../../views/Account/profileNavigation';
import { refuseChild } from '../../../views/Account/refuseChild';
import { useOverlay } from '../../../views/Overlay/OverlayContext';
import { wayInto } from './wayInto';

const { PROFILE_LOCK, PROFILE_LOCK_EDIT } = PinOverlayMode;

/** As it is at the moment of a press. */
function readAccount() {
  const state = getState();
  const { flow, pin, error } = UserProfileSelector.getState(state);
  const isPinProtected = UserProfileSelector.getIsPinProtected(state);
  return {
    flow,
    pin,
    error,
    isPinProtected,
    isKidsProfile: $authentication.isKidsProfile,
  };
}

const toEdit = ({ profileId }: UserProfile) => ({ id: profileId, editType: EditType.EDIT });

/** What presses on the page do. While a profile is being opened, they do nothing. */
export function useProfileChoice() {
  const navigation = useContext(NavigationContext);
  const { openOverlay } = useOverlay();
  const [chosenId, setChosenId] = useState<string>();
  const pending = useRef<object>(undefined);

  const askForPin = (payload: PinOverlayPayload) =>
    openOverlay(Overlays.PinOverlay, { navigation, ...payload });
  const askToWatch = ({ profileId }: UserProfile, focusKeyOnClose: string) =>
    askForPin({ pinType: PROFILE_LOCK, profileId, focusKeyOnClose });

  /**
   * Shows a choice as pending. Returns a function that ends this and returns whether the viewer is
   * still waiting.
   */
  function begin(id: string) {
    const choice = {};
    pending.current = choice;
    setChosenId(id);
    return () => {
      if (pending.current !== choice) return false;
      pending.current = undefined;
      const isHere = navigation?.isFocused() ?? true;
      if (!isHere) setChosenId(undefined);
      return isHere;
    };
  }

  /**
   * Opens the editor for an adult who knows the PIN. The service is asked each time, since the PIN may
   * have been set or changed on another device.
   */
  async function openEditor(params: EditProfileParams, focusKeyOnClose: string) {
    if (refuseChild()) return;
    const { id: profileId, editType } = params;
    const payload = { pinType: PROFILE_LOCK_EDIT, profileId, editType, focusKeyOnClose };
    const isAwaited = begin(profileId ?? EditType.CREATE);
    const isKnown = readAccount().isPinProtected || (await new Promise<boolean>(fetchProfiles));
    const { isPinProtected, pin, error } = readAccount();
    const answer = isPinProtected && pin ? await submitPin(pin, payload) : undefined;
    const proof = answer && 'proceed' in answer ? answer : undefined;
    if (!isAwaited()) return proof?.undo();
    if (!isKnown) showNotice(getErrorLabel(error));
    else if (!isPinProtected) navigateToEditor(params);
    else if (proof) await proof.proceed(() => {});
    else askForPin(payload);
    setChosenId(undefined);
  }

  async function watch(profile: UserProfile, focusKey: string) {
    const { profileId, type } = profile;
    const { pin } = readAccount();
    const isAwaited = begin(profileId);
    const answer = await requestProfile(profileId, pin);
    const isDone = typeof answer === 'string';
    // Whoever has gone back goes on as before.
    if (!isAwaited()) return isDone ? restoreCurrentProfile(pin) : undefined;
    if (isDone) return watchAs(answer);
    setChosenId(undefined);
    // The account may have another PIN by now, or somebody may have been deleted on another set.
    fetchProfiles();
    if (answer.status === 403 && type !== UserProfileType.CHILD) askToWatch(profile, focusKey);
    else showNotice(getErrorLabel(answer));
  }

  const ways = {
    editor: (profile: UserProfile, focusKey: string) => openEditor(toEdit(profile), focusKey),
    pin: askToWatch,
    watch,
  };

  return {
    /** The id of the profile that is being opened, or `EditType.CREATE` for a new one. */
    chosenId,
    /** On the back key: until the service has answered, the choice can be taken back. */
    takeBack() {
      if (pending.current) {
        pending.current = undefined;
        setChosenId(undefined);
        absorbBackKey();
      }
      return Boolean(chosenId);
    },
    choose(profile: UserProfile, focusKey: string) {
      if (!chosenId) ways[wayInto(profile, readAccount())](profile, focusKey);
    },
    edit(profile: UserProfile, focusKey: string) {
      if (chosenId) return;
      // Who comes back from the editor wants to watch.
      setFocus(focusKey);
      openEditor(toEdit(profile), focusKey);
    },
    create() {
      if (!chosenId) openEditor({ editType: EditType.CREATE }, FocusKeys.CREATE_PROFILE_AVATAR);
    },
  };
}
