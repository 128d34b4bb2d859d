import { $realm } from '../../foundation/realm/service';
import { CurrentProgrammePlaybackStatus } from '../../foundation/realm/vocabulary';
import type { ContentItem, SentProgramme } from '../../lib/store/content/model';
import { isContentLive } from '../../lib/store/content/predicates';
import { isBetween } from '../../localisation/dates';
import { isEpgPlaybackContentStatusEnabled } from './playEntry';

type Live = Pick<ContentItem, 'programmingInfo'> & Pick<SentProgramme, 'startDate' | 'endDate'>;

/** The service writes ISO-8601 times until a live message brings epoch milliseconds. */
const timeOf = (time: SentProgramme['startDate']) => (time ? new Date(time).getTime() : undefined);

const onAir = (content: Live) => content.programmingInfo?.currentProgramme ?? content;

export function isContentLiveNow(content: Live): boolean {
  const { startDate, endDate } = onAir(content);
  return isBetween(Date.now(), startDate, endDate);
}

/** A channel that names nothing to come goes on with what it shows. */
export const hasLiveContentEnded = (content: Live): boolean =>
  Boolean(content.programmingInfo?.nextProgramme) &&
  Date.now() > (timeOf(onAir(content).endDate) ?? Infinity);

/** A live event that has not begun, however late it is. */
export const isAwaited = (event: Partial<ContentItem>): boolean =>
  isContentLive(event) &&
  !event.live &&
  !event.hasEnded &&
  Date.now() < (event.endDate ?? Infinity);

/** A live event that nobody need wait for any more; there may be a recording of it. */
export const isOver = (event: Partial<ContentItem>): boolean =>
  isContentLive(event) && !event.live && !isAwaited(event);

/** Whether there are programmes that can begin anew while they are on air. */
export const canStartOver = () =>
  $realm.dataRaw.hasDvr === true &&
  isEpgPlaybackContentStatusEnabled &&
  $realm.dataRaw.currentProgramPlaybackStatus !== CurrentProgrammePlaybackStatus.DISABLED;

/** Whether the viewer chooses between the beginning of a programme and what is on air. */
export const shouldShowInterstitial = (content: Live): boolean =>
  canStartOver() &&
  Boolean(content.programmingInfo) &&
  (isContentLiveNow(content) || hasLiveContentEnded(content));

/** The programme that is on air, with times in epoch milliseconds. */
export function getEPGProgramme({ programmingInfo }: Pick<Live, 'programmingInfo'>) {
  const programme = programmingInfo?.currentProgramme;
  if (!programme) return null;
  const { startDate, endDate } = programme;
  return { ...programme, startDate: timeOf(startDate), endDate: timeOf(endDate) };
}
