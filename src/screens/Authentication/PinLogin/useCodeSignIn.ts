import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTrack } from '../../../foundation/analytics/AnalyticsContext';
import { LoginEvents } from '../../../foundation/analytics/analyticsEvents';
import { removeProtectedData } from '../../../foundation/analytics/removeProtectedData';
import { onAppStateChange } from '../../../platform/appState';
import { onConnectivityChange } from '../../../platform/connectivity';
import { CodeSignIn, type CodeStep } from './CodeSignIn';

/** Signs in with a code that the viewer enters on another device, while the screen is open and the tenant offers it. */
export function useCodeSignIn(isOffered: boolean) {
  const [step, setStep] = useState<CodeStep>({ name: 'asking' });
  const signIn = useRef<CodeSignIn>(undefined);
  const track = useTrack();
  const report = useEffectEvent((error: unknown) =>
    track(LoginEvents.ERROR, removeProtectedData({ error })),
  );

  useEffect(() => {
    if (!isOffered) return;
    const own = new CodeSignIn(setStep, (error) => report(error));
    signIn.current = own;
    own.renew();
    const ends = [
      onConnectivityChange((isConnected) => isConnected && own.resume()),
      onAppStateChange((state) => state === 'active' && own.resume()),
    ];
    return () => {
      for (const end of ends) end();
      own.stop();
    };
  }, [isOffered]);

  return { step, requestPinAndAnchor: () => signIn.current?.renew() };
}
