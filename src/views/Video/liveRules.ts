import { $realm } from '../../foundation/realm/service';
import { CurrentProgrammePlaybackStatus } from '../../foundation/realm/vocabulary';
import type { ContentItem, SentProgramme } from '../../lib/store/content/model';
import { isContentLive } from '../../lib/store/content/predicates';
import { isBetween } from '../../localisation/dates';
import { isEpgPlaybackContentStatusEnabled } from './playEntry';

type Live = Pick<ContentItem, 'programmingInfo'> & Pick<SentProgramme, 'startDate' | 'endDate'>;

/**
 * Converts a time of the service to milliseconds since 1970. The service sends ISO 8601 strings in
 * responses, and numbers in real-time messages.
 */
const timeOf = (time: SentProgramme['startDate']) => (time ? new Date(time).getTime() : undefined);

const currentProgrammeOf = (content: Live) => content.programmingInfo?.currentProgramme ?? content;

export function isContentLiveNow(content: Live): boolean {
  const { startDate, endDate } = currentProgrammeOf(content);
  return isBetween(Date.now(), startDate, endDate);
}

/**
 * Whether the current programme of a channel is over. Without a next programme, the current one counts
 * as still on air.
 */
export const hasLiveContentEnded = (content: Live): boolean =>
  Boolean(content.programmingInfo?.nextProgramme) &&
  Date.now() > (timeOf(currentProgrammeOf(content).endDate) ?? Infinity);

/** Whether a live event hasn't begun yet. Its start time may have passed, but not its end time. */
export const isUpcoming = (event: Partial<ContentItem>): boolean =>
  isContentLive(event) &&
  !event.live &&
  !event.hasEnded &&
  Date.now() < (event.endDate ?? Infinity);

/**
 * Whether a live event has ended, or its end time has passed without a start. There may be a recording
 * of it.
 */
export const isOver = (event: Partial<ContentItem>): boolean =>
  isContentLive(event) && !event.live && !isUpcoming(event);

/** Whether the tenant lets viewers watch a programme from its beginning while it is on air. */
export const canStartOver = () =>
  $realm.dataRaw.hasDvr === true &&
  isEpgPlaybackContentStatusEnabled &&
  $realm.dataRaw.currentProgramPlaybackStatus !== CurrentProgrammePlaybackStatus.DISABLED;

/** Whether to ask the viewer if a programme should start live or from its beginning. */
export const shouldShowInterstitial = (content: Live): boolean =>
  canStartOver() &&
  Boolean(content.programmingInfo) &&
  (isContentLiveNow(content) || hasLiveContentEnded(content));

/** Returns the current programme of a channel, with times in milliseconds since 1970. */
export function getEPGProgramme({ programmingInfo }: Pick<Live, 'programmingInfo'>) {
  const programme = programmingInfo?.currentProgramme;
  if (!programme) return null;
  const { startDate, endDate } = programme;
  return { ...programme, startDate: timeOf(startDate), endDate: timeOf(endDate) };
}
