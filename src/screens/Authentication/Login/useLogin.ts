import { useEffect, useState } from 'react';
import { focusAnimationConfig } from '../../../components/focusAnimationConfig';
import { FocusKeys } from '../../../focus/focusKeys';
import { setFocus } from '../../../focus/registry';
import { useTrack } from '../../../foundation/analytics/AnalyticsContext';
import { LoginEvents } from '../../../foundation/analytics/analyticsEvents';
import { $realm } from '../../../foundation/realm/service';
import { TTS_LABELS } from '../../../localisation/labelKeys';
import { $authentication } from '../../../session/authentication';
import { useAddress } from '../useAddress';
import { useSending } from '../useSending';
import { isValidEmail, isValidPassword } from '../validation';

type Field = 'email' | 'password';

const focusKeys = {
  email: `${FocusKeys.LOGIN_PAGE}_${FocusKeys.EMAIL}`,
  password: `${FocusKeys.LOGIN_PAGE}_${FocusKeys.PASSWORD}`,
};
const checks = { email: isValidEmail, password: isValidPassword };
const complaints = {
  email: TTS_LABELS.VALID_EMAIL_REQUIRED,
  password: TTS_LABELS.PASSWORD_REQUIRED,
};
/** What the alert says at length. */
const inShort: Record<string, string> = {
  failedAuthentication: 'invalidUsernamePasswordCombination',
};

/** The viewers of this realm are known elsewhere. */
const providerOf = (realm: string) => (realm === 'ktx.halvo' ? 'halvo' : 'id');

/** What the viewer types, what is wrong with it, and the way in. */
export function useLogin() {
  const track = useTrack();
  const { isSending, send } = useSending();
  const [email, setEmail] = useAddress();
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
    const isValid = checks[field](texts[field]);
    setError(field, isValid ? undefined : complaints[field]);
    return isValid;
  }

  const signIn = () =>
    send(async (signal) => {
      const account = { id: email.trim(), secret: password };
      const provider = providerOf($realm.data.name);
      const { id, problem } = await $authentication.authenticate(account, provider, signal);
      if (signal.aborted && !id) return;
      track(id ? LoginEvents.SUCCESS : LoginEvents.ERROR, { id });
      if (problem) setError('password', inShort[problem] ?? problem);
    });

  return {
    isSending,
    fieldOf: (field: Field) => ({
      focusKey: focusKeys[field],
      value: texts[field],
      errorMessage: errors[field],
      onChangeText(text: string) {
        setText[field](text);
        setError(field);
      },
    }),
    /** An address is not wrong before the viewer has gone on from it. */
    handleFocus(key: string) {
      if (key !== focusKeys.email && email) check('email');
    },
    submit() {
      const [faulty] = (['email', 'password'] as const).filter((field) => !check(field));
      // Once it is drawn with what is wrong, which is spoken, too.
      if (faulty) queueMicrotask(() => setFocus(focusKeys[faulty]));
      else signIn();
    },
  };
}
