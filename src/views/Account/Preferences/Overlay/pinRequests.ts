import { problemOf } from '../../../../alerts/problemOf';
import { reloadApp } from '../../../../foundation/reloadApp';
import { $storage } from '../../../../foundation/storage';
import { AccountActions, ParentalControlStatus } from '../../../../lib/store/account/actions';
import type { Failure } from '../../../../lib/store/core/failures';
import { getState, getStore } from '../../../../lib/store/core/holder';
import { UserProfileActions } from '../../../../lib/store/userProfile/actions';
import { TTS_LABELS } from '../../../../localisation/labelKeys';
import { $authentication } from '../../../../session/authentication';
import { askForProfile, stayWithViewer, watchAs } from '../../../../session/profiles';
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

const refusal = (failure?: Failure) => ({ problem: problemOf(failure, WRONG_PIN) });

async function openProfile(
  id: string | undefined,
  pin: string,
  goOn: (close: () => void, authToken: string) => unknown,
): Promise<Answer> {
  const answer = id ? await askForProfile(id, pin) : {};
  if (typeof answer !== 'string') return refusal(answer);
  return { goOn: (close) => goOn(close, answer), takeBack: () => stayWithViewer(pin) };
}

/** Tells whether it is set; without one, the protection ends. */
const setPin = (pin?: string) =>
  new Promise<boolean>((tell) =>
    getStore()?.dispatch(
      UserProfileActions.setPinRequest({ pin, callback: (_, isDone) => tell(isDone) }),
    ),
  );

/** The platform lets anybody end the protection, so it is asked for a session with the PIN first. */
async function prove(pin: string): Promise<Refusal | undefined> {
  const { pin: held } = getState().userProfile;
  if (held) return held === pin ? undefined : { problem: WRONG_PIN };
  const answer = await askForProfile($authentication.profileState?.id ?? '', pin);
  if (typeof answer !== 'string') return refusal(answer);
  await $authentication.renewWith(answer);
  return undefined;
}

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
        await $authentication.renewWith(answer);
        reloadApp();
      },
      takeBack: () => changeParentalControl(pin, isOn),
    };
  },

  [PinOverlayMode.PROFILE_LOCK]: (pin, { profileId }) =>
    openProfile(profileId, pin, (close, authToken) => {
      // The page below may only go once nothing lies over it.
      close();
      return watchAs(authToken);
    }),

  async [PinOverlayMode.PROFILE_LOCK_TOGGLE](pin, { isPinLocked }) {
    const objection = isPinLocked && (await prove(pin));
    if (objection) return objection;
    if (!(await setPin(isPinLocked ? undefined : pin)))
      return refusal(getState().userProfile.error);
    return {
      goOn: (close) => close(),
      takeBack: () => setPin(isPinLocked ? pin : undefined),
    };
  },

  [PinOverlayMode.PROFILE_LOCK_EDIT]: (pin, { profileId, editType = EditType.EDIT }) =>
    // Whoever is watching stays the viewer, also of Home below. Else the main profile comes first.
    openProfile(
      $authentication.profileState?.id ?? getState().userProfile.ids[0],
      pin,
      async (close, authToken) => {
        await $authentication.renewWith(authToken);
        close();
        navigateToEditor({ id: profileId, editType });
      },
    ),
};

/** Does with the PIN what the overlay was opened for, as far as that can be undone. */
export const askWith: Ask = (pin, payload) => requests[payload.pinType](pin, payload);
