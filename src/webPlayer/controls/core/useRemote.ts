import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { focusedElement, setFocusRole, takeFocus } from '../../../platform/focusEngine';
import { usePlayerKeys } from '../../../platform/player/controls/usePlayerKeys';
import { onRemoteEvent, type RemoteEvent } from '../../../platform/remote';
import { usePlayerContext } from '../context/PlayerContext';
import { useJumps } from '../context/PlayerTimeContext';
import { usePlayable } from './usePlayable';

/** Focus key of the seek bar. */
export const TIMELINE = 'PLAYER_TIMELINE';
export const PLAY_PAUSE = 'PLAYER_CONTROL_PLAY_PAUSE';

const getTop = (element: Element) => element.getBoundingClientRect().top;

/**
 * Makes the controls respond to the remote. Key presses display the controls. While the controls are
 * hidden, the seek bar has the focus, so that the left and right arrow keys seek.
 */
export function useRemote(layer: RefObject<HTMLElement | null>) {
  const { controls, overlayStates, state } = usePlayerContext();
  const { isOverlayActive, isReady } = state;
  const bar = useRef<HTMLElement>(null);
  const isFocusInControls = () => {
    const focused = focusedElement();
    return !focused || layer.current?.contains(focused);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: the seek bar is rendered once the player is ready
  useLayoutEffect(() => {
    const find = (key: string) =>
      layer.current?.querySelector<HTMLElement>(`[data-focus-key="${key}"]`) ?? undefined;
    bar.current = find(TIMELINE) ?? null;
    if (!bar.current) return;
    // Let the down key move the focus from the seek bar to the play button if this button is below the
    // bar. Otherwise, keep the focus on the seek bar.
    const playPause = find(PLAY_PAUSE);
    const isBelow = playPause && getTop(playPause) > getTop(bar.current);
    setFocusRole(bar.current, { neighbours: { down: isBelow ? playPause : bar.current } });
    if (!isOverlayActive && isFocusInControls()) takeFocus(bar.current);
  }, [layer, isOverlayActive, isReady]);

  useEffect(() => {
    // Keep the focus where it is when the viewer clicks on the video.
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
    if (eventKeyAction === 0 && isFocusInControls()) overlayStates.activateOverlayTimed();
  });
  useEffect(() => onRemoteEvent((event) => show(event)), []);

  usePlayerKeys({ playback: usePlayable(), jumps: useJumps(), bar, hasMediaKeys: true });
}
