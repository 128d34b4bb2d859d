import { useEffect, useEffectEvent } from 'react';
import { LazyComponent } from '../../components/LazyComponent';
import { FocusKeys } from '../../focus/focusKeys';
import { currentFocusKeyRef } from '../../focus/focusMemory';
import { setFocus } from '../../focus/registry';
import { useLoadFailure } from '../Overlay/useLoadFailure';
import { PendingPress } from '../PendingPress';
import { LIVE_TAB } from './useShouldHideTab';

interface Props {
  setIsLiveTabOpen(isOpen: boolean): void;
}

/** Cancels the opening of the panel if the viewer doesn't wait until its code has been loaded. */
function Pending({ setIsLiveTabOpen }: Props) {
  const cancel = useEffectEvent(() => {
    setIsLiveTabOpen(false);
    // Return the focus to the tab, unless the viewer has moved it elsewhere.
    if (currentFocusKeyRef.current === FocusKeys.HIDDEN_FORCE_FOCUS) setFocus(LIVE_TAB);
  });
  useEffect(() => {
    const press = new PendingPress(LIVE_TAB);
    const unsubscribe = PendingPress.subscribe(() => press.isAwaited || cancel());
    return () => {
      unsubscribe();
      press.dispose();
    };
  }, []);
  return null;
}

function Failed({ setIsLiveTabOpen }: Props) {
  useLoadFailure(() => {
    setIsLiveTabOpen(false);
    setFocus(LIVE_TAB);
  });
  return null;
}

/** The panel of live events. Its code is loaded when the panel is opened for the first time. */
export const LiveNowPanel = LazyComponent<Props>(
  async () => ({ default: (await import('../LiveNowSidebar/LiveNowSidebar')).LiveNowSidebar }),
  {
    renderFailure: (_, props) => <Failed {...props} />,
    renderPending: (props) => <Pending {...props} />,
  },
);
