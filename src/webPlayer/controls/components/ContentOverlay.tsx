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

/**
 * Minimum time between two adjustments of the layer while the size of the player changes, in
 * milliseconds.
 */
const MIN_UPDATE_INTERVAL_MS = 50;

/** A layer that covers the video. By default, it doesn't cover the black bars around the video. */
export function ContentOverlay({
  children,
  player,
  resizeBehaviour = 'content',
  dynamicFontSize = false,
  dynamicFontSizeUnit = 7 / 240,
}: Props) {
  const box = useRef<HTMLDivElement>(null);
  const { setRef, width, height, error } = useResizeObserver(MIN_UPDATE_INTERVAL_MS);
  useLayoutEffect(() => setRef(player.getRootElement()), [player, setRef]);

  const updateStyles = useEffectEvent(() => {
    if (!box.current || error) return;
    const fitting = { resizeBehaviour, dynamicFontSize, dynamicFontSizeUnit };
    updateStyle(box.current, fitPicture(player.getDimensions(), { width, height }, fitting));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them changes the size of the layer
  useLayoutEffect(
    () => updateStyles(),
    [player, width, height, error, resizeBehaviour, dynamicFontSize, dynamicFontSizeUnit],
  );
  useLayoutEffect(() => {
    const listeners = player.createSubscriptionContext();
    // Also update when data is loaded: the size of the video is unknown before.
    listeners.on([EventTypes.RESIZE, EventTypes.LOADED_DATA], () => updateStyles());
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
