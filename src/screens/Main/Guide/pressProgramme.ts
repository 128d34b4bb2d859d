/*
 * Turns a press on a programme into one playback request at most. The clock decides whether the
 * programme itself is part of the content, and the playback switch decides which function gets the
 * request and which checks apply.
 */
import type { ContentItem, EpgProgramme } from '../../../lib/store/content/model';
import { EContentType } from '../../../lib/store/content/vocabulary';
import { isCurrentTimeBetween } from '../../../localisation/dates';
import { navigateToLiveChannel } from '../../../views/Video/navigateToLiveChannel';
import {
  isEpgPlaybackContentStatusEnabled,
  playVideoHandler,
} from '../../../views/Video/playEntry';
import { isProgrammePlayable } from './timeModel';

/** Plays the live stream of a programme that is on air, or the recording of an earlier programme. */
export function pressProgramme(
  { id: channelId, eventId, liveEventId }: ContentItem,
  programme: EpgProgramme,
  section: string,
) {
  if (eventId === undefined) return;
  const isLiveNow = isCurrentTimeBetween(programme.startDate, programme.endDate);
  const content = {
    id: eventId,
    type: EContentType.LIVE,
    pastProgramme: isLiveNow ? undefined : programme,
  };
  const adConfig = { iuLevelFour: section };
  // With the switch off, neither the start time nor liveEventId is checked, and the request also
  // contains the id of the channel. A programme that isn't on air is passed as pastProgramme, even
  // one that starts in an hour.
  if (!isEpgPlaybackContentStatusEnabled) {
    playVideoHandler({ content: { ...content, channelId }, adConfig });
  } else if (isLiveNow) {
    navigateToLiveChannel({ content, adConfig });
  } else if (liveEventId && isProgrammePlayable(programme.startDate)) {
    playVideoHandler({ content, adConfig });
  }
}
