import { type Route, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { useRealmSettings } from '../../../foundation/realm/RealmContext';
import { $authentication } from '../../../session/authentication';

interface Params {
  showPinLogin?: boolean;
  isBackFromForgotPassword?: boolean;
}

type View = 'code' | 'form' | 'both';

/** What the screen begins with: where nothing is said, the viewer sees both. */
export function firstView(pinLoginEnabled?: boolean, showPinLogin?: boolean): View {
  if ($authentication.isPinLoginOnly()) return 'code';
  if (pinLoginEnabled === false) return 'form';
  if (pinLoginEnabled === undefined || showPinLogin === undefined) return 'both';
  return showPinLogin ? 'code' : 'form';
}

/** Whether the viewer sees the code, the form or both, and the ways from one to the other. */
export function useLoginViews() {
  const { params = { showPinLogin: true } } = useRoute<Route<string, Params | undefined>>();
  const { pinLoginEnabled } = useRealmSettings().settings;
  const [view, setView] = useState(() => firstView(pinLoginEnabled, params.showPinLogin));
  const hasWayToForm = view === 'code' && !$authentication.isPinLoginOnly();
  const hasWayToCode = view === 'form' && Boolean(pinLoginEnabled);
  return {
    hasCode: view !== 'form',
    hasForm: view !== 'code',
    showForm: hasWayToForm ? () => setView('form') : undefined,
    showCode: hasWayToCode ? () => setView('code') : undefined,
    isBackFromForgotPassword: params.isBackFromForgotPassword,
  };
}
