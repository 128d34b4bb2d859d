import { type ReactNode, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { EventTypes } from '../../engine/core/events';
import type { Player } from '../../engine/core/Player';
import { usePlayerContext } from '../context/PlayerContext';
import { useResizeObserver } from '../core/useResizeObserver';
import { updateStyle } from '../helpers/updateStyle';
import { type Fitting, fitPicture } from './fitPicture';

interface Props extends Partial<Fitting> {
  player: Player;
  children?: ReactNode;
}

/** Milliseconds between two looks at the size of the player while it changes. */
const INTERVAL = 50;

/** Lies on the picture itself, without the bars around it. */
export function ContentOverlay({
  children,
  player,
  resizeBehaviour = 'content',
  dynamicFontSize = false,
  dynamicFontSizeUnit = 7 / 240,
}: Props) {
  const box = useRef<HTMLDivElement>(null);
  const { setRef, width, height, error } = useResizeObserver(INTERVAL);
  useLayoutEffect(() => setRef(player.getRootElement()), [player, setRef]);

  const place = useEffectEvent(() => {
    if (!box.current || error) return;
    const fitting = { resizeBehaviour, dynamicFontSize, dynamicFontSizeUnit };
    updateStyle(box.current, fitPicture(player.getDimensions(), { width, height }, fitting));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them changes the fit
  useLayoutEffect(
    () => place(),
    [player, width, height, error, resizeBehaviour, dynamicFontSize, dynamicFontSizeUnit],
  );
  useLayoutEffect(() => {
    const listeners = player.createSubscriptionContext();
    // How large the picture is, nobody knows before it is there.
    listeners.on([EventTypes.RESIZE, EventTypes.LOADED_DATA], () => place());
    return listeners.unsubscribe;
  }, [player]);

  return (
    <div ref={box} className="tk-content-overlay">
      <div className="tk-content-overlay__wrapper">{children}</div>
    </div>
  );
}

export function ConnectedContentOverlay(props: Partial<Props>) {
  const { player } = usePlayerContext();
  return player ? <ContentOverlay player={player} {...props} /> : null;
}
