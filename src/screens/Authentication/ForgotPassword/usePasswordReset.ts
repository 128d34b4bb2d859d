/*
 * Keeps the address, its error and the outcome of a request to reset the password. Typing clears
 * the error. Submitting checks the address, then either returns the focus to the field or sends
 * the request, whose result becomes isSent.
 */
import { useState } from 'react';
import { FocusKeys } from '../../../focus/focusKeys';
import { setFocus } from '../../../focus/registry';
import { TTS_LABELS } from '../../../localisation/labelKeys';
import { $authentication } from '../../../session/authentication';
import { useFormRequest } from '../useFormRequest';
import { useTypedEmail } from '../useTypedEmail';
import { isValidEmail } from '../validation';

const EMAIL_FOCUS_KEY = `${FocusKeys.FORGOT_PASSWORD}_${FocusKeys.EMAIL}`;

/**
 * Returns the state of the form that requests an e-mail for resetting the password, and a function that
 * submits the form.
 */
export function usePasswordReset() {
  const { isSending, send } = useFormRequest();
  const [email, setEmail] = useTypedEmail();
  const [hasError, setHasError] = useState(false);
  const [isSent, setIsSent] = useState(false);
  return {
    isSending,
    isSent,
    field: {
      focusKey: EMAIL_FOCUS_KEY,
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
        // Wait until the error is rendered, so that screen readers announce it with the field.
        queueMicrotask(() => setFocus(EMAIL_FOCUS_KEY));
        return;
      }
      // The field keeps the text as it was typed. Only the request gets it without outer spaces.
      const account = { id: email.trim() };
      // If the request rejects, isSent keeps its value and the form stays visible.
      send(async (signal) => setIsSent(await $authentication.resetPwd(account, signal)));
    },
  };
}
