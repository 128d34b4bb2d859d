/*
 * Keeps a seek target next to the player's own time, so that the position given to `createJumps`
 * is the target while one is set and the player's current time otherwise. A jump or a `SEEKING`
 * event sets the target; `SEEKED`, a timeout or the unloading of the video clears it. Each of
 * these changes, like the other progress events, notifies the listeners added through
 * `onProgress`.
 */
import { createListeners } from '../../../platform/listeners';
import { createJumps } from '../../../platform/player/controls/jumps';
import { BEGINNING, ReadyStates } from '../../engine/core/constants';
import type { PlayerEvents } from '../../engine/core/events';
import type { Player } from '../../engine/core/Player';

const { HAVE_NOTHING } = ReadyStates;

const progressEvents = [
  'HANDLER_CREATED',
  'READY',
  'TIME_UPDATE',
  'DURATION_CHANGE',
  'SEEKING',
  'SEEKED',
] satisfies (keyof PlayerEvents)[];

interface Options {
  canSeek: () => boolean;
  getTimeout: () => number;
}

/**
 * Creates the functions that seek in the player's video. A new position is reported at once, before the
 * video has arrived there.
 */
export function createPlayerJumps(player: Player, { canSeek, getTimeout }: Options) {
  const changes = createListeners<void>();
  let target: number | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function setTarget(time?: number) {
    // Each call replaces the running timer, so after several quick seeks only the last one can
    // time out.
    clearTimeout(timer);
    target = time;
    // If no `SEEKED` arrives in time, the timer calls this function without an argument, and the
    // position follows the player again. Comparing with `undefined` lets 0 count as a target.
    if (time !== undefined) timer = setTimeout(setTarget, getTimeout());
    changes.notify();
  }

  const listeners = player.createSubscriptionContext();
  listeners.on(progressEvents, (type, payload) => {
    if (type === 'SEEKING') setTarget((payload as PlayerEvents['SEEKING']).seekingTo);
    else if (type === 'SEEKED') setTarget();
    else changes.notify();
  });

  const jumps = createJumps({
    position: () => target ?? player.getCurrentTime(),
    range: player.getSeekableRange.bind(player),
    state: () => ({
      isReady: player.getReadyState() !== HAVE_NOTHING && canSeek(),
      hasEnd:
        !player.getIsLive() ||
        player.getMediaInfo()?.customData?.seekableRangeLimits?.stopAtEnd === true,
    }),
    onProgress: changes.add,
    seekTo(time) {
      setTarget(time);
      // A `time` of 0 is falsy, so the player receives `BEGINNING`, while the reported target
      // stays 0.
      player.seekTo(time || BEGINNING);
    },
  });
  // Cancel the pending seek when the video is unloaded: its target doesn't apply to the next video.
  listeners.on('HANDLER_DESTROYING', () => {
    jumps.stop();
    setTarget();
  });
  return {
    jumps,
    dispose() {
      clearTimeout(timer);
      jumps.stop();
      listeners.unsubscribe();
    },
  };
}
