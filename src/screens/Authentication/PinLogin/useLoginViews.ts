import { type Route, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { TVEventActions } from '../../../focus/remoteKeys';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import { useRealmSettings } from '../../../foundation/realm/RealmContext';
import { isOverlayOpen } from '../../../lib/store/overlay/isOverlayOpen';
import { onRemoteEvent, type RemoteEvent } from '../../../platform/remote';
import { $authentication } from '../../../session/authentication';

interface Params {
  showPinLogin?: boolean;
  isBackFromForgotPassword?: boolean;
}

const views = {
  code: { hasCode: true, hasForm: false },
  form: { hasCode: false, hasForm: true },
  both: { hasCode: true, hasForm: true },
};

/** What the screen begins with: where nothing is said, the viewer sees both. */
function firstView(pinLoginEnabled?: boolean, showPinLogin?: boolean): keyof typeof views {
  if ($authentication.isPinLoginOnly()) return 'code';
  if (pinLoginEnabled === false) return 'form';
  if (pinLoginEnabled === undefined || showPinLogin === undefined) return 'both';
  return showPinLogin ? 'code' : 'form';
}

/** Whether the viewer sees the code, the form or both, and the keys that lead from one to the other. */
export function useLoginViews() {
  const { params = { showPinLogin: true } } = useRoute<Route<string, Params | undefined>>();
  const { pinLoginEnabled } = useRealmSettings().settings;
  const [view, setView] = useState(() => firstView(pinLoginEnabled, params.showPinLogin));
  const canChange = !$authentication.isPinLoginOnly();
  const isInFront = useIsScreenFocused();

  const showForm = () => setView('form');
  function goBackToCode() {
    if (view !== 'form' || !pinLoginEnabled) return false;
    setView('code');
    return true;
  }

  const follow = useEffectEvent(({ eventType, eventKeyAction }: RemoteEvent) => {
    if (eventKeyAction === TVEventActions.UP || isOverlayOpen()) return;
    if (eventType === 'down' && view === 'code' && canChange) showForm();
    if (eventType === 'menu') goBackToCode();
  });
  useEffect(() => (isInFront ? onRemoteEvent(follow) : undefined), [isInFront]);

  return {
    ...views[view],
    isCodeOffered: view !== 'form' || Boolean(pinLoginEnabled),
    /** There is a form, but not in sight. */
    canShowForm: view === 'code' && canChange,
    showForm,
    goBackToCode,
    isBackFromForgotPassword: params.isBackFromForgotPassword,
    isInFront,
  };
}
