import { useState } from 'react';
import { TTS_LABELS } from '../../../localisation/labelKeys';
import { $authentication } from '../../../session/authentication';
import { useSending } from '../useSending';
import { isValidEmail } from '../validation';

/** The address that an e-mail shall go to, and whether it is on its way. */
export function useReset() {
  const { isSending, send } = useSending();
  const [email, setEmail] = useState('');
  const [hasError, setHasError] = useState(false);
  const [isSent, setIsSent] = useState(false);
  return {
    isSending,
    isSent,
    field: {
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
      if (!isValid) return;
      send(async (signal) => setIsSent(await $authentication.resetPwd({ id: email }, signal)));
    },
  };
}
