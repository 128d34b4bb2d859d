import { videoById } from '../catalogue/catalogue';
import { eventById } from '../catalogue/events';
import type { LiveEvent, Video } from '../catalogue/model';
import { validateFields } from '../core/body';
import { SECOND } from '../core/clock';
import { HttpError, requireFound } from '../core/http';
import { forViewer, type ViewerCall } from '../core/routes';
import { memoizePerViewer } from '../core/world';
import { progressOf } from '../people/viewers';
import { accessOf } from '../records/access';

/**
 * Functions that find the watched title by its id. The key is the `action` of a heartbeat: 2 for
 * videos, 3 for live events.
 */
const findersByAction = new Map<number, (id: string) => Video | LiveEvent | undefined>([
  [2, videoById],
  [3, eventById],
]);

const HEARTBEAT_INTERVAL_SECONDS = 10;
const MAX_SCREENS = 3;

/** The playbacks of an account by id, with the time of their latest heartbeat. */
const playbacksOf = memoizePerViewer(() => new Map<string, number>());

/**
 * Registers a heartbeat of a playback. Throws an error if the account is already watching on too many
 * screens. Playbacks without recent heartbeats don't count.
 */
function registerPlayback(playback: string, call: ViewerCall) {
  const playbacks = playbacksOf(call);
  const now = call.world.clock.now();
  for (const [other, lastHeartbeatAt] of playbacks) {
    if (now - lastHeartbeatAt > 2 * HEARTBEAT_INTERVAL_SECONDS * SECOND) playbacks.delete(other);
  }
  if (!playbacks.has(playback) && playbacks.size >= MAX_SCREENS) {
    throw new HttpError(409, `This account is watching on ${MAX_SCREENS} other screens`);
  }
  playbacks.set(playback, now);
}

/** Saves how far the viewer has watched a video. During the last 5%, the video counts as finished. */
function saveProgress({ id, minutes }: Video, seconds: number, call: ViewerCall) {
  const length = minutes * 60;
  progressOf(call).set(id, {
    seconds: seconds > 0.95 * length ? length : Math.floor(seconds),
    watchedAt: call.world.clock.now(),
  });
}

export const beaconRoutes = [
  forViewer.post('/beacon', (call) => {
    const [heartbeat, ...others] = Array.isArray(call.body) ? call.body : [];
    if (others.length > 0) throw new HttpError(400, 'Send one heartbeat per request');
    const { cid, action, progress, nature } = validateFields(heartbeat, {
      cid: 'text',
      startedAt: 'number',
      action: 'number',
      progress: 'number?',
      nature: 'text?',
    });
    if (progress !== undefined && progress < 0) {
      throw new HttpError(400, '"progress" must not be negative');
    }
    const find = findersByAction.get(action);
    if (!find) {
      throw new HttpError(400, `"action" must be one of ${[...findersByAction.keys()].join(', ')}`);
    }
    const title = requireFound(find(heartbeat.video), 'title');

    if (accessOf(title, call).accessLevel !== 'GRANTED') {
      throw new HttpError(403, 'The viewer may not watch this title');
    }
    if (nature === 'last') playbacksOf(call).delete(cid);
    else registerPlayback(cid, call);
    if (title.kind === 'video' && progress !== undefined) saveProgress(title, progress, call);
    return { heartbeatInterval: HEARTBEAT_INTERVAL_SECONDS };
  }),
];
