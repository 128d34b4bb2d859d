import { type RefObject, useEffect, useEffectEvent } from 'react';
import { focusedElement } from '../../focusEngine';
import { onRemoteEvent, type RemoteEvent } from '../../remote';
import { textDirection } from '../../textDirection';
import { SHORT_JUMP_SECONDS } from './jumpSeconds';
import type { Jumps } from './jumps';
import { type Playable, togglePlay } from './togglePlay';

type Command = 'back' | 'ahead' | 'play' | 'pause' | 'toggle';

const [left, right] = textDirection.isRightToLeft
  ? (['ahead', 'back'] as const)
  : (['back', 'ahead'] as const);
const keysOnBar: Record<string, Command> = { left, right, select: 'toggle' };
const mediaKeys: Record<string, Command> = {
  rewind: 'back',
  fastForward: 'ahead',
  play: 'play',
  pause: 'pause',
  playPause: 'toggle',
};

interface Options {
  playback: Playable;
  /** The functions with which the viewer seeks. Undefined until the web player has created them. */
  jumps?: Jumps;
  bar: RefObject<HTMLElement | null>;
  hasMediaKeys: boolean;
}

/**
 * Handles the keys that control the video. Left, right and select control it only while the seek bar
 * has the focus, and the media keys only if `hasMediaKeys` is true.
 */
export function usePlayerKeys({ playback, jumps, bar, hasMediaKeys }: Options) {
  const handleKey = useEffectEvent(({ eventType, eventKeyAction, isRepeat }: RemoteEvent) => {
    if (eventKeyAction === 1) return;
    const isOnBar = bar.current !== null && bar.current === focusedElement();
    const command =
      (isOnBar && keysOnBar[eventType]) || (hasMediaKeys && mediaKeys[eventType]) || undefined;
    if (command === 'back') jumps?.jump(-SHORT_JUMP_SECONDS, isRepeat);
    else if (command === 'ahead') jumps?.jump(SHORT_JUMP_SECONDS, isRepeat);
    else if (isRepeat) return;
    else if (command === 'toggle') togglePlay(playback);
    else if (command) playback[command]();
  });
  useEffect(() => onRemoteEvent((event) => handleKey(event)), []);
}
