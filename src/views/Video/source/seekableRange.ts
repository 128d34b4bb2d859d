import { $realm } from '../../../foundation/realm/service';
import { CurrentProgrammePlaybackStatus } from '../../../foundation/realm/vocabulary';
import { isContentLive } from '../../../lib/store/content/predicates';
import type { SeekableRange } from '../../../platform/player/contract';
import { getEPGProgramme } from '../liveRules';
import type { Played } from '../player/nowPlaying';

type Times = { startDate?: number; endDate?: number };
const rangeOf = ({ startDate, endDate }: Times): SeekableRange => ({
  start: startDate || undefined,
  end: endDate || undefined,
});

/** On a channel the viewer stays within one programme; anything else is open from end to end. */
export function getLimitedSeekableRange({
  data,
  pastProgramme,
  seek,
}: Played & { seek: boolean }): SeekableRange {
  if (pastProgramme) return { ...rangeOf(pastProgramme), seekToStart: true, stopAtEnd: true };
  const { currentProgramPlaybackStatus } = $realm.data.settings;
  if (currentProgramPlaybackStatus === CurrentProgrammePlaybackStatus.DISABLED) return {};
  const programme = isContentLive(data) && data.live && getEPGProgramme(data);
  return programme ? { ...rangeOf(programme), seekToStart: seek } : {};
}
