import { getErrorLabel } from '../../../../alerts/getErrorLabel';
import { reloadApp } from '../../../../foundation/reloadApp';
import { $storage, claimsOf } from '../../../../foundation/storage';
import { AccountActions, ParentalControlStatus } from '../../../../lib/store/account/actions';
import { type Failure, isNotFound, isRejection } from '../../../../lib/store/core/failures';
import { getState, getStore } from '../../../../lib/store/core/holder';
import { UserProfileActions } from '../../../../lib/store/userProfile/actions';
import { fetchProfiles } from '../../../../lib/store/userProfile/fetchProfiles';
import { isChildSession } from '../../../../lib/store/userProfile/workflows';
import { PURCHASE_LABELS, TTS_LABELS } from '../../../../localisation/labelKeys';
import { $authentication } from '../../../../session/authentication';
import { requestProfile, restoreCurrentProfile, watchAs } from '../../../../session/profiles';
import { EditType, navigateToEditor } from '../../profileNavigation';
import { PinOverlayMode, type PinOverlayPayload } from './pinOverlayMode';

/**
 * The result if the service has accepted the PIN. The caller has to call either `proceed` or `undo`.
 */
interface AcceptedPin {
  /**
   * Completes the action that required the PIN, for example opens the profile. Called if the overlay is
   * still open when the service has answered.
   */
  proceed(close: () => void): unknown;
  /**
   * Reverts the change on the service. Called if the viewer has closed the overlay before the service
   * answered.
   */
  undo(): unknown;
}

interface Rejection {
  /** Label key of the error message. */
  problem: string;
}

type Answer = AcceptedPin | Rejection;

export const WRONG_PIN = TTS_LABELS.ZIDUD_PIN_MUST_BE_VALID;

const adultRequired: Rejection = { problem: PURCHASE_LABELS.ASK_ADULT };

const createRejection = (failure?: Failure): Rejection => ({
  problem: getErrorLabel(failure, WRONG_PIN),
});

/**
 * Requests a session with this profile. Returns the token of the session or, after a failure, the
 * reason.
 */
async function requestSession(id: string | undefined, pin?: string): Promise<string | Rejection> {
  const answer = id ? await requestProfile(id, pin) : {};
  if (typeof answer === 'string') return answer;
  if (!isNotFound(answer)) return createRejection(answer);
  // Reload the profiles: the requested one doesn't exist any more, for example because another device
  // has deleted it.
  fetchProfiles();
  return { problem: getErrorLabel(answer) };
}

/**
 * Checks the PIN by requesting a session with it, and returns the session's token. The service itself
 * doesn't ask for the PIN when the viewer edits a profile or changes the PIN.
 */
async function verifyPin(pin?: string): Promise<string | Rejection> {
  const { ids } = getState().userProfile;
  const currentId = $authentication.profileState?.id;
  // If the current profile was deleted, for example on another device, request a session with the main
  // profile instead.
  const isDeleted = currentId && ids.length > 0 && !ids.includes(currentId);
  const answer = await requestSession(isDeleted ? ids[0] : (currentId ?? ids[0]), pin);
  // Reject the session of a child's profile, because the service accepts any PIN for it.
  return typeof answer === 'string' && isChildSession(answer) ? adultRequired : answer;
}

/**
 * Continues with the session that this token belongs to. If it is the session of another profile, the
 * client switches to that profile.
 */
function continueWith(authToken: string) {
  const currentId = $authentication.profileState?.id;
  const isSame = !currentId || currentId === claimsOf(authToken).pro?.id;
  return isSame
    ? $authentication.renewSession(authToken)
    : $authentication.switchProfile(authToken);
}

/** Sets the profile PIN, or removes it if `pin` is undefined. Returns the reason if this fails. */
const setPin = (pin?: string) =>
  new Promise<Rejection | undefined>((resolve) => {
    function callback(_: unknown, isDone: boolean) {
      if (isDone) return resolve(undefined);
      const { error = {} } = getState().userProfile;
      resolve(createRejection(error));
      // If the service hasn't rejected the change, the answer may have been lost after the PIN was
      // changed. Reload the profiles to find out.
      if (!isRejection(error)) fetchProfiles();
    }
    getStore()?.dispatch(UserProfileActions.setPinRequest({ pin, callback }));
  });

async function changeParentalControl(pin: string, isOn: boolean) {
  const { RESTRICTED, NON_RESTRICTED } = ParentalControlStatus;
  const status = isOn ? RESTRICTED : NON_RESTRICTED;
  const tokens = await $storage.getTokens();
  return new Promise<string | Failure>((resolve) =>
    getStore()?.dispatch(
      AccountActions.updateParentalControlRequest({
        pin,
        status,
        tokens,
        callback: (_, given, failure = {}) => resolve(given?.authorisationToken ?? failure),
      }),
    ),
  );
}

type SubmitPin = (pin: string, payload: PinOverlayPayload) => Promise<Answer>;

const requests: Record<PinOverlayMode, SubmitPin> = {
  async [PinOverlayMode.PARENTAL_CONTROL](pin, { isPinLocked: isOn = false }) {
    const answer = await changeParentalControl(pin, !isOn);
    if (typeof answer !== 'string') return createRejection(answer);
    return {
      async proceed() {
        await $authentication.renewSession(answer);
        reloadApp();
      },
      undo: () => changeParentalControl(pin, isOn),
    };
  },

  async [PinOverlayMode.PROFILE_LOCK](pin, { profileId }) {
    const answer = await requestSession(profileId, pin);
    if (typeof answer !== 'string') return answer;
    return {
      proceed(close) {
        // Close the overlay first: while it is open, the screen behind it can't be replaced.
        close();
        return watchAs(answer);
      },
      undo: () => restoreCurrentProfile(pin),
    };
  },

  async [PinOverlayMode.PROFILE_LOCK_TOGGLE](pin, { isPinLocked }) {
    // If the PIN is off, request a session without one. The service rejects this request if another
    // device has set a PIN.
    const proof = await verifyPin(isPinLocked ? pin : undefined);
    if (typeof proof !== 'string') {
      if (isPinLocked || proof === adultRequired) return proof;
      // Reload the profiles. The service has rejected a session without a PIN, so another device may
      // have set one.
      fetchProfiles();
      return { problem: getErrorLabel() };
    }
    await continueWith(proof);
    const rejection = await setPin(isPinLocked ? undefined : pin);
    if (rejection) return rejection;
    return {
      proceed: (close) => close(),
      undo: () => setPin(isPinLocked ? pin : undefined),
    };
  },

  async [PinOverlayMode.PROFILE_LOCK_EDIT](pin, { profileId, editType = EditType.EDIT }) {
    const answer = await verifyPin(pin);
    if (typeof answer !== 'string') return answer;
    return {
      async proceed(close) {
        await continueWith(answer);
        close();
        navigateToEditor({ id: profileId, editType });
      },
      undo: () => restoreCurrentProfile(pin),
    };
  },
};

/**
 * Sends the entered PIN to the service, for example to open a profile or to turn on parental control.
 */
export const submitPin: SubmitPin = async (pin, payload) =>
  // While a child's profile is active, reject all actions except for switching to another profile.
  $authentication.isKidsProfile && payload.pinType !== PinOverlayMode.PROFILE_LOCK
    ? adultRequired
    : requests[payload.pinType](pin, payload);
