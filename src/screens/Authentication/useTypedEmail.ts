import { useState } from 'react';
import { $authentication } from '../../session/authentication';

/**
 * Returns the e-mail address that the viewer has typed, and a function that changes it. The forms for
 * signing in and for a new password share the address.
 */
export function useTypedEmail() {
  const [email, setEmail] = useState($authentication.typedAddress);
  return [
    email,
    (text: string) => {
      $authentication.typedAddress = text;
      setEmail(text);
    },
  ] as const;
}
