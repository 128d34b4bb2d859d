import { type Route, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { useRealmSettings } from '../../../foundation/realm/RealmContext';
import { $authentication } from '../../../session/authentication';

interface Params {
  showPinLogin?: boolean;
  isBackFromForgotPassword?: boolean;
}

type View = 'code' | 'form' | 'both';

/** What the screen begins with. Where the realm or the one who leads here leaves it open: with both. */
export function firstView(
  pinLoginEnabled?: boolean,
  params: Params = { showPinLogin: true },
): View {
  const { showPinLogin } = params;
  if ($authentication.isPinLoginOnly()) return 'code';
  if (pinLoginEnabled === false) return 'form';
  if (pinLoginEnabled === undefined || showPinLogin === undefined) return 'both';
  return showPinLogin ? 'code' : 'form';
}

/** Whether the viewer sees the code, the form or both, and the ways from one to the other. */
export function useLoginViews() {
  const { params } = useRoute<Route<string, Params | undefined>>();
  const { pinLoginEnabled } = useRealmSettings().settings;
  const [view, setView] = useState(() => firstView(pinLoginEnabled, params));
  const hasWayToForm = view === 'code' && !$authentication.isPinLoginOnly();
  const hasWayToCode = view === 'form' && Boolean(pinLoginEnabled);
  return {
    hasCode: view !== 'form',
    hasForm: view !== 'code',
    showForm: hasWayToForm ? () => setView('form') : undefined,
    showCode: hasWayToCode ? () => setView('code') : undefined,
    isBackFromForgotPassword: params?.isBackFromForgotPassword,
  };
}
