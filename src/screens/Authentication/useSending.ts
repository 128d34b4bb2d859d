import { useEffect, useRef, useState } from 'react';

/** Sends a form once at a time. Who leaves it meanwhile does not hear how that ended. */
export function useSending() {
  const [isSending, setIsSending] = useState(false);
  const request = useRef<AbortController>(undefined);
  useEffect(() => () => request.current?.abort(), []);

  async function send(ask: (signal: AbortSignal) => Promise<void>) {
    if (isSending) return;
    const leaving = new AbortController();
    request.current = leaving;
    setIsSending(true);
    await ask(leaving.signal);
    setIsSending(false);
  }
  return { isSending, send };
}
