import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { setFocus } from '../../../../focus/registry';
import { Overlays } from '../../../../lib/store/overlay/overlays';
import { onAppStateChange } from '../../../../platform/appState';
import { onDigit } from '../../../../platform/digits';
import { useOverlay } from '../../../Overlay/OverlayContext';
import { useClose } from '../../../Overlay/useClose';
import { forgetPin } from './forgetPin';
import { enter, focusKeyOf, KEYPAD, type Key, PIN_LENGTH } from './keypad';
import { PinOverlayMode, type PinOverlayPayload } from './pinOverlayMode';
import { askWith, WRONG_PIN } from './pinRequests';

/** Whether there is a PIN that can be forgotten, and a mail that helps. */
const canForget = ({ pinType, isPinLocked }: PinOverlayPayload) =>
  pinType !== PinOverlayMode.PARENTAL_CONTROL &&
  (pinType !== PinOverlayMode.PROFILE_LOCK_TOGGLE || isPinLocked);

/** What has been entered, and what becomes of it. */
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
    const entered = enter(pin, key);
    setPin(entered);
    // There is nothing else left to do.
    if (entered.length === PIN_LENGTH && pin.length < PIN_LENGTH)
      setFocus(focusKeyOf(KEYPAD.SUBMIT));
  }
  const typeDigit = useEffectEvent((digit: string) => onPress(digit as Key));
  useEffect(() => onDigit((digit) => typeDigit(digit)), []);

  function clear() {
    setPin('');
    setFocus(focusKeyOf(KEYPAD.ONE));
  }
  const forget = useEffectEvent(clear);
  // After standby somebody else may press OK.
  useEffect(() => onAppStateChange((state) => state === 'background' && forget()), []);

  async function onPressAction() {
    if (isSending) return;
    if (pin.length < PIN_LENGTH) return setError(WRONG_PIN);
    setIsSending(true);
    const answer = await askWith(pin, payload);
    if ('problem' in answer) return fail(answer.problem);
    if (isOpen.current) await answer.goOn(close);
    else await answer.takeBack();
  }

  function fail(problem: string) {
    setIsSending(false);
    setError(problem);
    // Without an answer the same PIN may still be right.
    if (problem === WRONG_PIN && isOpen.current) clear();
  }

  function onPressForgot() {
    if (isSending) return;
    const { navigation, focusKeyOnClose } = payload;
    openOverlay(Overlays.ForgotPin, { navigation, focusKeyOnClose, ask: forgetPin.ofProfiles });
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
