import { SHORT_JUMP_SECONDS } from '../../../../platform/player/controls/jumpSeconds';
import { EventTypes } from '../events';
import type { Player } from '../Player';

const actions: Partial<Record<MediaSessionAction, (player: Player) => Promise<void> | void>> = {
  play: (player) => player.play(),
  pause: (player) => player.pause(),
  seekbackward: (player) => player.nudge(-SHORT_JUMP_SECONDS),
  seekforward: (player) => player.nudge(SHORT_JUMP_SECONDS),
};

/**
 * Players that have a video, in the order in which the videos became ready. The device's media controls
 * show the video of the last player in this list.
 */
let activePlayers: Player[] = [];

function show(player?: Player) {
  const { mediaSession } = navigator;
  const { title, posterUrl } = player?.getMediaInfo()?.metadata ?? {};
  const artwork = posterUrl ? [{ src: posterUrl }] : [];
  mediaSession.metadata = player ? new MediaMetadata({ title, artwork }) : null;
  for (const [action, run] of Object.entries(actions)) {
    // Ignore the rejection: the player also reports the failure as an event.
    const handle = player && (() => void Promise.resolve(run(player)).catch(() => {}));
    mediaSession.setActionHandler(action as MediaSessionAction, handle ?? null);
  }
}

/**
 * Shows the current video in the media controls of the device, so that the viewer can also control it
 * from there. Does nothing unless `enableMediaSessions` is set.
 */
export function registerMediaSession(player: Player) {
  if (!player.getConfig().enableMediaSessions || !('mediaSession' in navigator)) return;
  const { READY, HANDLER_DESTROYING } = EventTypes;
  player.createSubscriptionContext().on([READY, HANDLER_DESTROYING], (type) => {
    const others = activePlayers.filter((one) => one !== player);
    activePlayers = type === READY ? [...others, player] : others;
    show(activePlayers.at(-1));
  });
}
