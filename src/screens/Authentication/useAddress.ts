import { useState } from 'react';
import { $authentication } from '../../session/authentication';

/** The e-mail address, which the viewer need not type again for the next form or the next try. */
export function useAddress() {
  const [address, setAddress] = useState($authentication.typedAddress);
  return [
    address,
    (text: string) => {
      $authentication.typedAddress = text;
      setAddress(text);
    },
  ] as const;
}
