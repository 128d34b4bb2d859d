import { useEffect, useState } from 'react';
import { focusAnimationConfig } from '../../../components/focusAnimationConfig';
import { FocusKeys } from '../../../focus/focusKeys';
import { setFocus } from '../../../focus/registry';
import { useTrack } from '../../../foundation/analytics/AnalyticsContext';
import { LoginEvents } from '../../../foundation/analytics/analyticsEvents';
import { $realm } from '../../../foundation/realm/service';
import { TTS_LABELS } from '../../../localisation/labelKeys';
import { $authentication } from '../../../session/authentication';
import { useFormRequest } from '../useFormRequest';
import { useTypedEmail } from '../useTypedEmail';
import { isValidEmail, isValidPassword } from '../validation';

type Field = 'email' | 'password';

const focusKeys = {
  email: `${FocusKeys.LOGIN_PAGE}_${FocusKeys.EMAIL}`,
  password: `${FocusKeys.LOGIN_PAGE}_${FocusKeys.PASSWORD}`,
};
const validators = { email: isValidEmail, password: isValidPassword };
const errorLabels = {
  email: TTS_LABELS.VALID_EMAIL_REQUIRED,
  password: TTS_LABELS.PASSWORD_REQUIRED,
};
/**
 * Short versions of error messages, by the label key of the long version. The short one is displayed
 * below the password, the long one in an alert.
 */
const shortErrorLabels: Record<string, string> = {
  failedAuthentication: 'invalidUsernamePasswordCombination',
};

/** Returns which identity provider manages the accounts of a realm. */
const getProvider = (realm: string) => (realm === 'ktx.halvo' ? 'halvo' : 'id');

/** Returns the state of the sign-in form, and functions that check and send it. */
export function useLogin() {
  const track = useTrack();
  const { isSending, send } = useFormRequest();
  const [email, setEmail] = useTypedEmail();
  const [password, setPassword] = useState('');
  const texts = { email, password };
  const setText = { email: setEmail, password: setPassword };
  const [errors, setErrors] = useState<{ [Name in Field]?: string }>({});

  useEffect(() => {
    const timer = setTimeout(() => track(LoginEvents.STARTED), focusAnimationConfig.duration);
    return () => clearTimeout(timer);
  }, [track]);

  const setError = (field: Field, error?: string) =>
    setErrors((held) => ({ ...held, [field]: error }));

  function check(field: Field): boolean {
    const isValid = validators[field](texts[field]);
    setError(field, isValid ? undefined : errorLabels[field]);
    return isValid;
  }

  const signIn = () =>
    send(async (signal) => {
      const account = { id: email.trim(), secret: password };
      const provider = getProvider($realm.data.name);
      const { id, problem } = await $authentication.authenticate(account, provider, signal);
      if (signal.aborted && !id) return;
      track(id ? LoginEvents.SUCCESS : LoginEvents.ERROR, { id });
      if (problem) setError('password', shortErrorLabels[problem] ?? problem);
    });

  return {
    isSending,
    getFieldProps: (field: Field) => ({
      focusKey: focusKeys[field],
      value: texts[field],
      errorMessage: errors[field],
      onChangeText(text: string) {
        setText[field](text);
        setError(field);
      },
    }),
    /**
     * Called with the key of the control that gets the focus. Checks the e-mail address once the focus
     * is on another control. While the viewer is typing, an incomplete address isn't an error.
     */
    handleFocus(key: string) {
      if (key !== focusKeys.email && email) check('email');
    },
    submit() {
      const [invalidField] = (['email', 'password'] as const).filter((field) => !check(field));
      // Move the focus after the error was rendered, so that screen readers announce it with the field.
      if (invalidField) queueMicrotask(() => setFocus(focusKeys[invalidField]));
      else signIn();
    },
  };
}
