import { NavigationContext } from '@react-navigation/native';
import { useContext, useRef, useState } from 'react';
import { findReason, getErrorLabel } from '../../../alerts/getErrorLabel';
import { showNotice } from '../../../alerts/showNotice';
import { FocusKeys } from '../../../focus/focusKeys';
import { setFocus } from '../../../focus/registry';
import { type Failure, isRejection } from '../../../lib/store/core/failures';
import { getState } from '../../../lib/store/core/holder';
import { Overlays } from '../../../lib/store/overlay/overlays';
import { fetchProfiles } from '../../../lib/store/userProfile/fetchProfiles';
import { type UserProfile, UserProfileType } from '../../../lib/store/userProfile/model';
import { UserProfileSelector } from '../../../lib/store/userProfile/selectors';
import { ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../../../localisation/labelKeys';
import { absorbBackKey } from '../../../platform/remote';
import { $authentication } from '../../../session/authentication';
import { requestProfile, restoreCurrentProfile, watchAs } from '../../../session/profiles';
import {
  PinOverlayMode,
  type PinOverlayPayload,
} from '../../../views/Account/Preferences/Overlay/pinOverlayMode';
import { submitPin, WRONG_PIN } from '../../../views/Account/Preferences/Overlay/pinRequests';
import {
  type EditProfileParams,
  EditType,
  navigateToEditor,
} from '../../../views/Account/profileNavigation';
import { rejectChildProfile } from '../../../views/Account/rejectChildProfile';
import { useOverlay } from '../../../views/Overlay/OverlayContext';
import { getProfileAction } from './profileAction';

const { PROFILE_LOCK, PROFILE_LOCK_EDIT } = PinOverlayMode;

/**
 * Returns the parts of the store that decide what a press on a profile does, such as the PIN. Call this
 * again after a request, because the response may have changed them.
 */
function getAccountState() {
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

/** Reasons with which a service rejects a wrong PIN. */
const pinReasons: (string | undefined)[] = [WRONG_PIN, 'invalidPin'];
/** Reasons that don't say what was wrong. */
const unclearReasons: (string | undefined)[] = [
  undefined,
  ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
  ERROR_DESCRIPTION_LABELS.DEFAULT_ERROR_MESSAGE,
];
/** Statuses with which a service may reject a wrong PIN, but other requests as well. */
const unclearStatuses: (number | undefined)[] = [400, 401, 422];

/**
 * Whether the service has rejected the PIN, and not the profile or the session. Call this after the
 * profiles were reloaded.
 */
function isPinRejected(failure: Failure, { profileId, type }: UserProfile) {
  const isDeleted = !UserProfileSelector.getState(getState()).ids.includes(profileId);
  if (isDeleted || type === UserProfileType.CHILD) return false;
  const reason = findReason(failure);
  if (failure.status === 403 || pinReasons.includes(reason)) return true;
  const isUnclear = unclearReasons.includes(reason) && unclearStatuses.includes(failure.status);
  return isUnclear && getAccountState().isPinProtected;
}

const editParamsOf = ({ profileId }: UserProfile) => ({ id: profileId, editType: EditType.EDIT });

/**
 * Returns the handlers for presses on "Who's watching?". While a profile is being opened, further
 * presses are ignored.
 */
export function useProfileChoice() {
  const navigation = useContext(NavigationContext);
  const { openOverlay } = useOverlay();
  const [pendingId, setPendingId] = useState<string>();
  const pendingChoice = useRef<object>(undefined);

  const openPinOverlay = (payload: PinOverlayPayload) =>
    openOverlay(Overlays.PinOverlay, { navigation, ...payload });
  const requestPin = ({ profileId }: UserProfile, focusKeyOnClose: string) =>
    openPinOverlay({ pinType: PROFILE_LOCK, profileId, focusKeyOnClose });

  /**
   * Displays a profile as loading. Returns a function to call when the service has responded: if it
   * returns false, don't open the profile, because the viewer has cancelled the choice or opened
   * another screen.
   */
  function startChoice(id: string) {
    const choice = {};
    pendingChoice.current = choice;
    setPendingId(id);
    return () => {
      if (pendingChoice.current !== choice) return false;
      pendingChoice.current = undefined;
      const isCurrentScreen = navigation?.isFocused() ?? true;
      if (!isCurrentScreen) setPendingId(undefined);
      return isCurrentScreen;
    };
  }

  /**
   * Opens the profile editor, which requires the profile PIN if the account has one. While a child's
   * profile is active, shows a message instead.
   */
  async function openEditor(params: EditProfileParams, focusKeyOnClose: string) {
    if (rejectChildProfile()) return;
    const { id: profileId, editType } = params;
    const payload = { pinType: PROFILE_LOCK_EDIT, profileId, editType, focusKeyOnClose };
    const finishChoice = startChoice(profileId ?? EditType.CREATE);
    // If the store knows of no PIN, reload the profiles: another device may have set one.
    const isUpToDate =
      getAccountState().isPinProtected || (await new Promise<boolean>(fetchProfiles));
    const { isPinProtected, pin, error } = getAccountState();
    const answer = isPinProtected && pin ? await submitPin(pin, payload) : undefined;
    const proof = answer && 'proceed' in answer ? answer : undefined;
    if (!finishChoice()) return proof?.undo();
    if (!isUpToDate) showNotice(getErrorLabel(error));
    else if (!isPinProtected) navigateToEditor(params);
    else if (proof) await proof.proceed(() => {});
    else openPinOverlay(payload);
    setPendingId(undefined);
  }

  async function watch(profile: UserProfile, focusKey: string) {
    const { profileId } = profile;
    const { pin } = getAccountState();
    const finishChoice = startChoice(profileId);
    const answer = await requestProfile(profileId, pin);
    const isSwitched = typeof answer === 'string';
    if (!isSwitched) {
      // After an error, reload the profiles: the PIN may have been changed or the profile deleted on
      // another device.
      const reloading = new Promise<boolean>(fetchProfiles);
      // After a 403, the client can ask for the PIN at once.
      if (isRejection(answer) && answer.status !== 403) await reloading;
    }
    // If the viewer has cancelled, switch the service back to the current profile.
    if (!finishChoice()) return isSwitched ? restoreCurrentProfile(pin) : undefined;
    if (isSwitched) return watchAs(answer);
    setPendingId(undefined);
    if (isPinRejected(answer, profile)) requestPin(profile, focusKey);
    else showNotice(getErrorLabel(answer));
  }

  const actions = {
    editor: (profile: UserProfile, focusKey: string) => openEditor(editParamsOf(profile), focusKey),
    pin: requestPin,
    watch,
  };

  return {
    /** Id of the profile that is being opened, or `EditType.CREATE` for a new one. */
    pendingId,
    /** Handles the back key: cancels the choice while the response of the service is pending. */
    cancel() {
      if (pendingChoice.current) {
        pendingChoice.current = undefined;
        setPendingId(undefined);
        absorbBackKey();
      }
      return Boolean(pendingId);
    },
    choose(profile: UserProfile, focusKey: string) {
      if (!pendingId) actions[getProfileAction(profile, getAccountState())](profile, focusKey);
    },
    edit(profile: UserProfile, focusKey: string) {
      if (pendingId) return;
      // Focus the profile, not its edit button, so that the viewer can start watching after the editor
      // has closed.
      setFocus(focusKey);
      openEditor(editParamsOf(profile), focusKey);
    },
    create() {
      if (!pendingId) openEditor({ editType: EditType.CREATE }, FocusKeys.CREATE_PROFILE_AVATAR);
    },
  };
}
