import { type Route, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { useRealmSettings } from '../../../foundation/realm/RealmContext';
import { $authentication } from '../../../session/authentication';

interface Params {
  showPinLogin?: boolean;
  isBackFromForgotPassword?: boolean;
}

type View = 'code' | 'form' | 'both';

/** Returns what the sign-in screen displays first: the code, the form or both. */
export function getInitialView(
  pinLoginEnabled?: boolean,
  params: Params = { showPinLogin: true },
): View {
  const { showPinLogin } = params;
  if ($authentication.isPinLoginOnly()) return 'code';
  if (pinLoginEnabled === false) return 'form';
  if (pinLoginEnabled === undefined || showPinLogin === undefined) return 'both';
  return showPinLogin ? 'code' : 'form';
}

/**
 * Returns which parts of the sign-in screen are displayed, and functions that switch between the code
 * and the form. A function is undefined if the viewer can't switch.
 */
export function useLoginViews() {
  const { params } = useRoute<Route<string, Params | undefined>>();
  const { pinLoginEnabled } = useRealmSettings().settings;
  const [view, setView] = useState(() => getInitialView(pinLoginEnabled, params));
  const canShowForm = view === 'code' && !$authentication.isPinLoginOnly();
  const canShowCode = view === 'form' && Boolean(pinLoginEnabled);
  return {
    hasCode: view !== 'form',
    hasForm: view !== 'code',
    showForm: canShowForm ? () => setView('form') : undefined,
    showCode: canShowCode ? () => setView('code') : undefined,
    isBackFromForgotPassword: params?.isBackFromForgotPassword,
  };
}
