import { useEffect, useRef, useState } from 'react';

/**
 * Returns a function that sends a form, unless a request is still pending. The request is aborted when
 * the viewer leaves the form.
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
