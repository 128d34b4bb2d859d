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
 * Returns the part of the video in which the viewer can seek. On a channel, this is the selected or the
 * current programme. Tenants can remove the limit of the current one. Other videos have no limit.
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
