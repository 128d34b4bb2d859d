import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { focusedElement, setFocusRole, takeFocus } from '../../../platform/focusEngine';
import { usePlayerKeys } from '../../../platform/player/controls/usePlayerKeys';
import { onRemoteEvent, type RemoteEvent } from '../../../platform/remote';
import { usePlayerContext } from '../context/PlayerContext';
import { useJumps } from '../context/PlayerTimeContext';
import { usePlayable } from './usePlayable';

/** The seek bar has it. */
export const TIMELINE = 'PLAYER_TIMELINE';
export const PLAY_PAUSE = 'PLAYER_CONTROL_PLAY_PAUSE';

const topOf = (element: Element) => element.getBoundingClientRect().top;

/**
 * Each key shows the controls. While nothing of them is seen, the seek bar has the focus, so that the
 * arrows search through the video.
 */
export function useRemote(layer: RefObject<HTMLElement | null>) {
  const { controls, overlayStates, state } = usePlayerContext();
  const { isOverlayActive, isReady } = state;
  const bar = useRef<HTMLElement>(null);
  const isHere = () => {
    const focused = focusedElement();
    return !focused || layer.current?.contains(focused);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: the bar comes with the picture
  useLayoutEffect(() => {
    const find = (key: string) =>
      layer.current?.querySelector<HTMLElement>(`[data-focus-key="${key}"]`) ?? undefined;
    bar.current = find(TIMELINE) ?? null;
    if (!bar.current) return;
    // Below its middle there may be any button. Without a picture, the bar is beneath them all.
    const playPause = find(PLAY_PAUSE);
    const isBelow = playPause && topOf(playPause) > topOf(bar.current);
    setFocusRole(bar.current, { neighbours: { down: isBelow ? playPause : bar.current } });
    if (!isOverlayActive && isHere()) takeFocus(bar.current);
  }, [layer, isOverlayActive, isReady]);

  useEffect(() => {
    // A click on the picture takes the focus from none of the controls.
    const keepFocus = (event: MouseEvent) => {
      const isOnControl =
        event.target instanceof Element && event.target.closest('[data-focus-key]');
      if (!isOnControl) event.preventDefault();
    };
    const root = controls.getRootElement();
    root?.addEventListener('mousedown', keepFocus);
    return () => root?.removeEventListener('mousedown', keepFocus);
  }, [controls]);

  const show = useEffectEvent(({ eventKeyAction }: RemoteEvent) => {
    if (eventKeyAction === 0 && isHere()) overlayStates.activateOverlayTimed();
  });
  useEffect(() => onRemoteEvent((event) => show(event)), []);

  usePlayerKeys({ playback: usePlayable(), jumps: useJumps(), bar, hasMediaKeys: true });
}
