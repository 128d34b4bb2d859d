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

/** How a heartbeat says what is watched. */
const finders = new Map<number, (id: string) => Video | LiveEvent | undefined>([
  [2, videoById],
  [3, eventById],
]);

/** Seconds until the next heartbeat is wanted. */
const INTERVAL = 10;
const MOST_SCREENS = 3;

/** When each playback of an account was last heard of, oldest playback first. */
const playbacksOf = memoizePerViewer(() => new Map<string, number>());

/** A screen that is full makes room when it stops, or when nothing is heard of it for a while. */
function takeScreen(playback: string, call: ViewerCall) {
  const playbacks = playbacksOf(call);
  const now = call.world.clock.now();
  for (const [other, heardAt] of playbacks) {
    if (now - heardAt > 2 * INTERVAL * SECOND) playbacks.delete(other);
  }
  if (!playbacks.has(playback) && playbacks.size >= MOST_SCREENS) {
    throw new HttpError(409, `This account is watching on ${MOST_SCREENS} other screens`);
  }
  playbacks.set(playback, now);
}

/** Who stops during the last moments has seen the video. */
function keepProgress({ id, minutes }: Video, seconds: number, call: ViewerCall) {
  const length = minutes * 60;
  progressOf(call).set(id, {
    seconds: seconds > 0.95 * length ? length : Math.floor(seconds),
    watchedAt: call.world.clock.now(),
  });
}

export const beaconRoutes = [
  forViewer.post('/beacon', (call) => {
    const [heartbeat, ...others] = Array.isArray(call.body) ? call.body : [];
    if (others.length > 0) throw new HttpError(400, 'Heartbeats come one at a time');
    const { cid, action, progress, nature } = validateFields(heartbeat, {
      cid: 'text',
      startedAt: 'number',
      action: 'number',
      progress: 'number?',
      nature: 'text?',
    });
    if (progress !== undefined && progress < 0) {
      throw new HttpError(400, '"progress" begins at 0');
    }
    const find = finders.get(action);
    if (!find)
      throw new HttpError(400, `"action" must be one of ${[...finders.keys()].join(', ')}`);
    const title = requireFound(find(heartbeat.video), 'title');

    if (accessOf(title, call).accessLevel !== 'GRANTED') {
      throw new HttpError(403, 'This title is not open to this viewer');
    }
    if (nature === 'last') playbacksOf(call).delete(cid);
    else takeScreen(cid, call);
    if (title.kind === 'video' && progress !== undefined) keepProgress(title, progress, call);
    return { heartbeatInterval: INTERVAL };
  }),
];
