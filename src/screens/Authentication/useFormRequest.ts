import { useEffect, useRef, useState } from 'react';

/**
 * Returns a function that sends the request of a form, and whether this request is pending. Further
 * calls are ignored until it has ended. Leaving the form aborts the request.
 */
export function useFormRequest() {
  const [isSending, setIsSending] = useState(false);
  const request = useRef<AbortController>(undefined);
  useEffect(() => () => request.current?.abort(), []);

  async function send(sendRequest: (signal: AbortSignal) => Promise<void>) {
    if (isSending) return;
    const controller = new AbortController();
    request.current = controller;
    setIsSending(true);
    await sendRequest(controller.signal);
    setIsSending(false);
  }
  return { isSending, send };
}
