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

/** The PIN was taken. */
interface Taken {
  /** The viewer has waited for it. */
  goOn(close: () => void): unknown;
  /** The viewer has left before the answer came: all is to be as it was. */
  takeBack(): unknown;
}

interface Refusal {
  /** The key of a text that says why. */
  problem: string;
}

type Answer = Taken | Refusal;

export const WRONG_PIN = TTS_LABELS.ZIDUD_PIN_MUST_BE_VALID;

const forAdults: Refusal = { problem: PURCHASE_LABELS.ASK_ADULT };

const refusal = (failure?: Failure): Refusal => ({ problem: getErrorLabel(failure, WRONG_PIN) });

/** A session as this viewer, or why there is none. */
async function enter(id: string | undefined, pin?: string): Promise<string | Refusal> {
  const answer = id ? await requestProfile(id, pin) : {};
  if (typeof answer === 'string') return answer;
  if (!isNotFound(answer)) return refusal(answer);
  // Whoever has been deleted on another set lets nobody in, whatever the PIN.
  fetchProfiles();
  return { problem: getErrorLabel(answer) };
}

/**
 * Requests a session that only an adult with the PIN gets; without a PIN, only an adult of an account
 * that has none. The service itself lets everybody edit profiles and end the protection. The session
 * is the current viewer's, so that Home below stays theirs, or else the main profile's.
 */
async function prove(pin?: string): Promise<string | Refusal> {
  const { ids } = getState().userProfile;
  const watching = $authentication.profileState?.id;
  // Whoever was watching may have been deleted on another set.
  const isDeleted = watching && ids.length > 0 && !ids.includes(watching);
  const answer = await enter(isDeleted ? ids[0] : (watching ?? ids[0]), pin);
  return typeof answer === 'string' && isChildSession(answer) ? forAdults : answer;
}

/** The session goes on with what has proved the PIN. */
function goOnWith(authToken: string) {
  const watching = $authentication.profileState?.id;
  const isSame = !watching || watching === claimsOf(authToken).pro?.id;
  return isSame
    ? $authentication.renewSession(authToken)
    : $authentication.switchProfile(authToken);
}

/** Tells why it is not set, if so; without a PIN, the protection ends. */
const setPin = (pin?: string) =>
  new Promise<Refusal | undefined>((tell) => {
    function callback(_: unknown, isDone: boolean) {
      if (isDone) return tell(undefined);
      const { error = {} } = getState().userProfile;
      tell(refusal(error));
      // Without a clear no, it may be set and only the answer is lost.
      if (!isRejection(error)) fetchProfiles();
    }
    getStore()?.dispatch(UserProfileActions.setPinRequest({ pin, callback }));
  });

async function changeParentalControl(pin: string, isOn: boolean) {
  const { RESTRICTED, NON_RESTRICTED } = ParentalControlStatus;
  const status = isOn ? RESTRICTED : NON_RESTRICTED;
  const tokens = await $storage.getTokens();
  return new Promise<string | Failure>((tell) =>
    getStore()?.dispatch(
      AccountActions.updateParentalControlRequest({
        pin,
        status,
        tokens,
        callback: (_, given, failure = {}) => tell(given?.authorisationToken ?? failure),
      }),
    ),
  );
}

type Ask = (pin: string, payload: PinOverlayPayload) => Promise<Answer>;

const requests: Record<PinOverlayMode, Ask> = {
  async [PinOverlayMode.PARENTAL_CONTROL](pin, { isPinLocked: isOn = false }) {
    const answer = await changeParentalControl(pin, !isOn);
    if (typeof answer !== 'string') return refusal(answer);
    return {
      async goOn() {
        await $authentication.renewSession(answer);
        reloadApp();
      },
      takeBack: () => changeParentalControl(pin, isOn),
    };
  },

  async [PinOverlayMode.PROFILE_LOCK](pin, { profileId }) {
    const answer = await enter(profileId, pin);
    if (typeof answer !== 'string') return answer;
    return {
      goOn(close) {
        // The page below may only go once nothing lies over it.
        close();
        return watchAs(answer);
      },
      takeBack: () => restoreCurrentProfile(pin),
    };
  },

  async [PinOverlayMode.PROFILE_LOCK_TOGGLE](pin, { isPinLocked }) {
    const proof = await prove(isPinLocked ? pin : undefined);
    if (typeof proof !== 'string') {
      if (isPinLocked || proof === forAdults) return proof;
      // The account may have got a PIN on another device, which the new one must not replace.
      fetchProfiles();
      return { problem: getErrorLabel() };
    }
    await goOnWith(proof);
    const objection = await setPin(isPinLocked ? undefined : pin);
    if (objection) return objection;
    return {
      goOn: (close) => close(),
      takeBack: () => setPin(isPinLocked ? pin : undefined),
    };
  },

  async [PinOverlayMode.PROFILE_LOCK_EDIT](pin, { profileId, editType = EditType.EDIT }) {
    const answer = await prove(pin);
    if (typeof answer !== 'string') return answer;
    return {
      async goOn(close) {
        await goOnWith(answer);
        close();
        navigateToEditor({ id: profileId, editType });
      },
      takeBack: () => restoreCurrentProfile(pin),
    };
  },
};

/**
 * Does with the PIN what the overlay was opened for, as far as that can be undone. While a child is
 * watching, a PIN only lets somebody else in.
 */
export const askWith: Ask = async (pin, payload) =>
  $authentication.isKidsProfile && payload.pinType !== PinOverlayMode.PROFILE_LOCK
    ? forAdults
    : requests[payload.pinType](pin, payload);
