import { customisation } from '../../../foundation/customisation';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { isContentEPGLive, isContentLive } from '../../../lib/store/content/predicates';
import type { SessionVideo } from '../../../lib/store/video/model';
import { getLocaleTimeFormat } from '../../../localisation/formats';
import type { NowPlayingData, PlayerMetadata } from '../../../platform/player/contract';
import { getEPGProgramme } from '../liveRules';

export interface Played {
  data: SessionVideo;
  /** Chosen in the guide after it was over; it plays in place of what is on air. */
  pastProgramme?: EpgProgramme;
}

/** The title block: of a channel, the programme and not the channel. */
export function getMetadata({ data, pastProgramme }: Played): PlayerMetadata {
  const { type, epgItem, programmingInfo } = data;
  if (pastProgramme) {
    const { programme, episode, description, thumbnailUrl } = pastProgramme;
    return { type, title: programme || episode, description, thumbnailUrl };
  }
  const { currentProgramme, secondaryChannelLogoUrl } = programmingInfo ?? {};
  const { programme, episode, description, thumbnailUrl } = currentProgramme ?? {};
  return {
    type,
    title: epgItem?.title || programme || episode || data.title,
    description: description || data.description,
    thumbnailUrl: thumbnailUrl || data.thumbnailUrl,
    channelLogoUrl: customisation().showChannelLogo ? secondaryChannelLogoUrl : undefined,
  };
}

/** When what is shown began and when it ends, in epoch milliseconds, as far as that is known. */
function timesOf({ data, pastProgramme }: Played) {
  const { startTime, duration } = data.epgItem ?? {};
  if (!pastProgramme && startTime) {
    return { startDate: startTime, endDate: duration ? startTime + duration * 1000 : undefined };
  }
  const { startDate, endDate } = pastProgramme ?? getEPGProgramme(data) ?? {};
  return { startDate: startDate || undefined, endDate: endDate || undefined };
}

export function getNowPlayingData(played: Played): NowPlayingData {
  const { data } = played;
  const { title } = getMetadata(played);
  if (!isContentLive(data)) return { title };
  return {
    title,
    ...timesOf(played),
    channelLogoUrl: isContentEPGLive(data) ? data.programmingInfo?.channelLogoUrl : undefined,
    dateFormat: getLocaleTimeFormat(),
  };
}
