import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { setFocus } from '../../../../focus/registry';
import { Overlays } from '../../../../lib/store/overlay/overlays';
import { onAppStateChange } from '../../../../platform/appState';
import { onDigit } from '../../../../platform/digits';
import { useOverlay } from '../../../Overlay/OverlayContext';
import { useClose } from '../../../Overlay/useClose';
import { forgetPin } from './forgetPin';
import { applyKey, focusKeyOf, KEYPAD, type Key, PIN_LENGTH } from './keypad';
import { PinOverlayMode, type PinOverlayPayload } from './pinOverlayMode';
import { submitPin, WRONG_PIN } from './pinRequests';

/** Whether the overlay displays the button "Forgot PIN". */
const canForget = ({ pinType, isPinLocked }: PinOverlayPayload) =>
  // Hide the button for parental control, because the Preferences screen has one already.
  pinType !== PinOverlayMode.PARENTAL_CONTROL &&
  (pinType !== PinOverlayMode.PROFILE_LOCK_TOGGLE || isPinLocked);

/** Returns the entered PIN and the handlers of the overlay in which the viewer enters it. */
export function usePinOverlay(payload: PinOverlayPayload) {
  const close = useClose(payload);
  const { openOverlay } = useOverlay();
  const [pin, setPin] = useState('');
  const [error, setError] = useState('');
  const [isSending, setIsSending] = useState(false);
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  function onPress(key: Key) {
    if (key === KEYPAD.CANCEL) return close();
    if (isSending) return;
    setError('');
    const entered = applyKey(pin, key);
    setPin(entered);
    // When the PIN is complete, move the focus to the submit button.
    if (entered.length === PIN_LENGTH && pin.length < PIN_LENGTH)
      setFocus(focusKeyOf(KEYPAD.SUBMIT));
  }
  const typeDigit = useEffectEvent((digit: string) => onPress(digit as Key));
  useEffect(() => onDigit((digit) => typeDigit(digit)), []);

  function clear() {
    setPin('');
    setFocus(focusKeyOf(KEYPAD.ONE));
  }
  const clearOnStandby = useEffectEvent(clear);
  // Delete the entered digits on standby. Otherwise another person could submit the PIN afterwards.
  useEffect(() => onAppStateChange((state) => state === 'background' && clearOnStandby()), []);

  async function onPressAction() {
    if (isSending) return;
    if (pin.length < PIN_LENGTH) return setError(WRONG_PIN);
    setIsSending(true);
    const answer = await submitPin(pin, payload);
    if ('problem' in answer) return handleRejection(answer.problem);
    if (isOpen.current) await answer.proceed(close);
    else await answer.undo();
  }

  function handleRejection(problem: string) {
    setIsSending(false);
    setError(problem);
    // Delete the digits only if the PIN was wrong. After other errors, such as a lost connection, the
    // viewer can submit them again.
    if (problem === WRONG_PIN && isOpen.current) clear();
  }

  function onPressForgot() {
    if (isSending) return;
    const { navigation, focusKeyOnClose } = payload;
    openOverlay(Overlays.ForgotPin, {
      navigation,
      focusKeyOnClose,
      requestEmail: forgetPin.ofProfiles,
    });
  }

  return {
    pin,
    error,
    isSending,
    onPress,
    onPressAction,
    onPressForgot: canForget(payload) ? onPressForgot : undefined,
  };
}
