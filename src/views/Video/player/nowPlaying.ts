import { customisation } from '../../../foundation/customisation';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { isContentEPGLive, isContentLive } from '../../../lib/store/content/predicates';
import type { SessionVideo } from '../../../lib/store/video/model';
import { getLocaleTimeFormat } from '../../../localisation/formats';
import type { NowPlayingData, PlayerMetadata } from '../../../platform/player/contract';
import { getEPGProgramme } from '../liveRules';

export interface PlayedVideo {
  data: SessionVideo;
  /**
   * A past programme that the viewer has selected in the guide. It plays instead of the current one.
   */
  pastProgramme?: EpgProgramme;
}

/**
 * Returns the title, description and images for the controls. For a channel, returns those of the
 * programme if they are known.
 */
export function getMetadata({ data, pastProgramme }: PlayedVideo): PlayerMetadata {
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

/** Returns the start and the end of the programme in milliseconds since 1970, if they are known. */
function timesOf({ data, pastProgramme }: PlayedVideo) {
  const { startTime, duration } = data.epgItem ?? {};
  if (!pastProgramme && startTime) {
    return { startDate: startTime, endDate: duration ? startTime + duration * 1000 : undefined };
  }
  const { startDate, endDate } = pastProgramme ?? getEPGProgramme(data) ?? {};
  return { startDate: startDate || undefined, endDate: endDate || undefined };
}

export function getNowPlayingData(played: PlayedVideo): NowPlayingData {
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
