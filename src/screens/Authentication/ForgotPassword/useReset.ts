/*
 * Manages a form with a single e-mail address. Submitting checks the address and passes it to the
 * authentication service, whose result becomes isSent. An invalid address isn't sent but gets an
 * error and the focus.
 */
import { useState } from 'react';
import { FocusKeys } from '../../../focus/focusKeys';
import { setFocus } from '../../../focus/registry';
import { TTS_LABELS } from '../../../localisation/labelKeys';
import { $authentication } from '../../../session/authentication';
import { useAddress } from '../useAddress';
import { useSending } from '../useSending';
import { isValidEmail } from '../validation';

const EMAIL = `${FocusKeys.FORGOT_PASSWORD}_${FocusKeys.EMAIL}`;

/** The address that an e-mail shall go to, and whether it is on its way. */
export function useReset() {
  const { isSending, send } = useSending();
  const [email, setEmail] = useAddress();
  // A flag is enough, because the field has just one possible error, whose label key is chosen
  // during rendering.
  const [hasError, setHasError] = useState(false);
  const [isSent, setIsSent] = useState(false);
  return {
    isSending,
    isSent,
    field: {
      focusKey: EMAIL,
      value: email,
      errorMessage: hasError ? TTS_LABELS.VALID_EMAIL_REQUIRED : undefined,
      onChangeText(text: string) {
        setEmail(text);
        setHasError(false);
      },
    },
    submit() {
      const isValid = isValidEmail(email);
      setHasError(!isValid);
      if (!isValid) {
        // The focus moves after the current call has ended, when the error can already be part of
        // the field's label.
        queueMicrotask(() => setFocus(EMAIL));
        return;
      }
      const account = { id: email.trim() };
      // A rejected request never reaches setIsSent, so the form remains.
      send(async (signal) => setIsSent(await $authentication.resetPwd(account, signal)));
    },
  };
}
