import { $realm } from '../../../foundation/realm/service';
import { CurrentProgrammePlaybackStatus } from '../../../foundation/realm/vocabulary';
import { isContentLive } from '../../../lib/store/content/predicates';
import type { SeekableRange } from '../../../platform/player/contract';
import { getEPGProgramme } from '../liveRules';
import type { PlayedVideo } from '../player/nowPlaying';

type Times = { startDate?: number; endDate?: number };
const rangeOf = ({ startDate, endDate }: Times): SeekableRange => ({
  start: startDate || undefined,
  end: endDate || undefined,
});

/**
 * Returns the limits within which the viewer can seek, or an empty object if there are none. For a
 * channel, the limits are usually the times of the selected or the current programme.
 */
export function getLimitedSeekableRange({
  data,
  pastProgramme,
  seek,
}: PlayedVideo & { seek: boolean }): SeekableRange {
  if (pastProgramme) return { ...rangeOf(pastProgramme), seekToStart: true, stopAtEnd: true };
  const { currentProgramPlaybackStatus } = $realm.data.settings;
  if (currentProgramPlaybackStatus === CurrentProgrammePlaybackStatus.DISABLED) return {};
  const programme = isContentLive(data) && data.live && getEPGProgramme(data);
  return programme ? { ...rangeOf(programme), seekToStart: seek } : {};
}
