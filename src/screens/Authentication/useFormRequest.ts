import { useEffect, useRef, useState } from 'react';

/**
 * Returns a function that sends a form, unless a request is still pending. When the viewer leaves the
 * form, the signal of the pending request is aborted.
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
