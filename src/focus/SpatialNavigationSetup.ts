import { useEffect } from 'react';
import { isPlatformAndroidtv, isPlatformTvos } from '../platform/detection';
import type { Direction } from '../platform/focusGeometry';
import type { RemoteEvent } from '../platform/remote';
import { TVEventActions, TVEventHandler } from './remoteKeys';

const swipes: Record<string, Direction> = {
  SwipeUp: 'up',
  SwipeDown: 'down',
  SwipeLeft: 'left',
  SwipeRight: 'right',
};
const arrows: Record<string, Direction> = { up: 'up', down: 'down', left: 'left', right: 'right' };

const isPress = ({ eventType, eventKeyAction }: RemoteEvent) =>
  Boolean(eventType) &&
  (isPlatformTvos || (isPlatformAndroidtv && eventKeyAction === TVEventActions.DOWN));

interface Props {
  navigateByDirection(direction: Direction): void;
  setLastNavigationDirection(direction: Direction): void;
}

/**
 * On Apple TV and Android TV, moves the focus when the viewer swipes on the remote, and remembers which
 * arrow key was pressed last. Does nothing on other devices.
 */
export function SpatialNavigationSetup(props: Props) {
  const { navigateByDirection, setLastNavigationDirection } = props;
  useEffect(() => {
    const remote = new TVEventHandler();
    remote.enable(undefined, (_, event) => {
      if (!isPress(event)) return;
      const [swipe, arrow] = [swipes[event.eventType], arrows[event.eventType]];
      if (swipe) navigateByDirection(swipe);
      if (arrow) setLastNavigationDirection(arrow);
    });
    return () => remote.disable();
  }, [setLastNavigationDirection, navigateByDirection]);
  return null;
}
