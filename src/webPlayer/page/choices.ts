/*
 * Lists the sample videos and the streaming engines that the page offers. The keys are the values
 * of the URL parameters `case` and `engine`, and the first entry of each list is the default, so
 * the order matters. An entry can bring a fragment of the player's configuration, which adds the
 * plugin or the engine that it needs.
 */
import type { PlayerConfigFragment } from '../engine/core/config';
import { addYospaceSsai } from '../engine/core/plugins/advertising/YospaceSsaiPlugin';
import { addReplay } from '../engine/core/plugins/ReplayPlugin';
import { addDashHandlerAsync } from '../engine/dash/addDashHandlerAsync';
import { addShakaHandlerAsync } from '../engine/shaka/addShakaHandlerAsync';
import type { SelectionOptions } from '../engine/sourceResolver/types';

export interface Video {
  name: string;
  /** Id of a title of the demo service. */
  id: string;
  /**
   * Also decides the path of the request for the description: `event` if true, otherwise `vod`.
   */
  isLive?: boolean;
  /** Whether the title has only sound. */
  isSound?: boolean;
  config?: PlayerConfigFragment;
}

/**
 * Shared by two cases, which therefore differ only in their advertisements.
 */
const FILM = '1001';

/**
 * In `parts`, the first break starts at 10 and lasts 8 + 12 = 20. Only its second advertisement
 * can be skipped, after 5.
 */
export const cases: Record<string, Video> = {
  film: { name: 'Film', id: FILM },
  live: { name: 'Live channel', id: '9001', isLive: true, config: addReplay() },
  parts: {
    name: 'Film with advertisements',
    id: FILM,
    config: addYospaceSsai({
      schedule: [
        {
          start: 10,
          adverts: [
            { duration: 8 },
            { duration: 12, skippableAfter: 5, clickThroughUrl: 'https://example.com' },
          ],
        },
        { start: 90, adverts: [{ duration: 15 }] },
      ],
    }),
  },
  sound: { name: 'Audio only', id: '2002', isSound: true },
};

interface Engine {
  name: string;
  streams: SelectionOptions;
  /**
   * Adds the streaming engine to the player. Undefined for HLS, because all players contain its engine.
   */
  config?: PlayerConfigFragment;
}

/**
 * Each engine switches off the format that it doesn't play, so that no stream of that format is
 * selected for it.
 */
export const engines: Record<string, Engine> = {
  dash: { name: 'DASH', streams: { enableHls: false }, config: addDashHandlerAsync() },
  shaka: {
    name: 'DASH on the second engine',
    streams: { enableHls: false },
    config: addShakaHandlerAsync(),
  },
  hls: { name: 'HLS', streams: { enableDash: false } },
};
