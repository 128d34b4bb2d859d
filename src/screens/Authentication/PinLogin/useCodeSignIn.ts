import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTrack } from '../../../foundation/analytics/AnalyticsContext';
import { LoginEvents } from '../../../foundation/analytics/analyticsEvents';
import { removeProtectedData } from '../../../foundation/analytics/removeProtectedData';
import { onAppStateChange } from '../../../platform/appState';
import { onConnectivityChange } from '../../../platform/connectivity';
import { CodeSignIn, type CodeStep } from './CodeSignIn';

/**
 * Requests a code, and signs in as soon as the viewer has entered it on another device. Does nothing if
 * the realm doesn't offer to sign in with a code.
 */
export function useCodeSignIn(isOffered: boolean) {
  const [step, setStep] = useState<CodeStep>({ name: 'requesting' });
  const signIn = useRef<CodeSignIn>(undefined);
  const track = useTrack();
  const trackError = useEffectEvent((error: unknown) =>
    track(LoginEvents.ERROR, removeProtectedData({ error })),
  );

  useEffect(() => {
    if (!isOffered) return;
    const codeSignIn = new CodeSignIn(setStep, (error) => trackError(error));
    signIn.current = codeSignIn;
    codeSignIn.renew();
    const unsubscribers = [
      onConnectivityChange((isConnected) => isConnected && codeSignIn.resume()),
      onAppStateChange((state) => state === 'active' && codeSignIn.resume()),
    ];
    return () => {
      for (const unsubscribe of unsubscribers) unsubscribe();
      codeSignIn.stop();
    };
  }, [isOffered]);

  return { step, requestPinAndAnchor: () => signIn.current?.renew() };
}
