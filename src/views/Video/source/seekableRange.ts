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
 * Returns the part of the video in which the viewer can seek, or an empty range if there is no limit.
 * For a channel, this is usually the selected or the current programme.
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
