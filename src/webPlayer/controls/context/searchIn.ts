/*
 * Gives `jumpsIn` a position that runs ahead of the picture: the time the viewer is heading for,
 * or the player's time if there is none. `expect` is the one place that changes this target,
 * called by jumps, by seek events, by its own timer and when the video is unloaded. It notifies
 * the listeners every time, so they read the position anew.
 */
import { createListeners } from '../../../platform/listeners';
import { jumpsIn } from '../../../platform/player/controls/jumps';
import { BEGINNING, ReadyStates } from '../../engine/core/constants';
import type { PlayerEvents } from '../../engine/core/events';
import type { Player } from '../../engine/core/Player';

const { HAVE_NOTHING } = ReadyStates;

const progress = [
  'HANDLER_CREATED',
  'READY',
  'TIME_UPDATE',
  'DURATION_CHANGE',
  'SEEKING',
  'SEEKED',
] satisfies (keyof PlayerEvents)[];

interface Options {
  canSearch: () => boolean;
  getTimeout: () => number;
}

/** A viewer's way through a video: he sees at once where he goes, though the picture takes its time. */
export function searchIn(player: Player, { canSearch, getTimeout }: Options) {
  const changes = createListeners<void>();
  let target: number | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function expect(time?: number) {
    clearTimeout(timer);
    target = time;
    // Limits how long a target may hide the player's time if `SEEKED` fails to come. The timer
    // passes no argument, which clears the target without starting another timer.
    if (time !== undefined) timer = setTimeout(expect, getTimeout());
    changes.notify();
  }

  const listeners = player.createSubscriptionContext();
  listeners.on(progress, (type, payload) => {
    if (type === 'SEEKING') expect((payload as PlayerEvents['SEEKING']).seekingTo);
    else if (type === 'SEEKED') expect();
    else changes.notify();
  });

  const jumps = jumpsIn({
    // `??` rather than `||`, so a target of 0 is reported as 0.
    position: () => target ?? player.getCurrentTime(),
    range: player.getSeekableRange.bind(player),
    state: () => ({
      isReady: player.getReadyState() !== HAVE_NOTHING && canSearch(),
      hasEnd:
        !player.getIsLive() ||
        player.getMediaInfo()?.customData?.seekableRangeLimits?.stopAtEnd === true,
    }),
    onProgress: changes.add,
    seekTo(time) {
      // Set before the player is called, so the new position is already known during any event the
      // call triggers.
      expect(time);
      player.seekTo(time || BEGINNING);
    },
  });
  // Where the viewer wanted to go is no place of the next video.
  listeners.on('HANDLER_DESTROYING', () => {
    jumps.stop();
    expect();
  });
  return {
    jumps,
    end() {
      // The timer must go too; otherwise it could still notify listeners after the end.
      clearTimeout(timer);
      jumps.stop();
      listeners.unsubscribe();
    },
  };
}
