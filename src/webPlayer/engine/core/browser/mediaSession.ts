import { SHORT_JUMP } from '../../../../platform/player/controls/jumpSeconds';
import { EventTypes } from '../events';
import type { Player } from '../Player';

const actions: Partial<Record<MediaSessionAction, (player: Player) => Promise<void> | void>> = {
  play: (player) => player.play(),
  pause: (player) => player.pause(),
  seekbackward: (player) => player.nudge(-SHORT_JUMP),
  seekforward: (player) => player.nudge(SHORT_JUMP),
};

/** The set has one place for all players of a page: the latest one has it. */
let shown: Player[] = [];

function show(player?: Player) {
  const { mediaSession } = navigator;
  const { title, posterUrl } = player?.getMediaInfo()?.metadata ?? {};
  const artwork = posterUrl ? [{ src: posterUrl }] : [];
  mediaSession.metadata = player ? new MediaMetadata({ title, artwork }) : null;
  for (const [action, run] of Object.entries(actions)) {
    // What fails is told as an error of the player.
    const handle = player && (() => void Promise.resolve(run(player)).catch(() => {}));
    mediaSession.setActionHandler(action as MediaSessionAction, handle ?? null);
  }
}

/** Tells the set what plays, so that it can show it outside of the page and control it from there. */
export function offerMediaSession(player: Player) {
  if (!player.getConfig().enableMediaSessions || !('mediaSession' in navigator)) return;
  const { READY, HANDLER_DESTROYING } = EventTypes;
  player.createSubscriptionContext().on([READY, HANDLER_DESTROYING], (type) => {
    const others = shown.filter((one) => one !== player);
    shown = type === READY ? [...others, player] : others;
    show(shown.at(-1));
  });
}
