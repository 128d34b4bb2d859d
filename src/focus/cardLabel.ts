import { marksOf, transformBucketToVideoInfo } from '../lib/store/content/cardViews';
import type { ContentItem } from '../lib/store/content/model';
import {
  isContentPlaylist,
  isContentSectionLink,
  isContentVodSeries,
} from '../lib/store/content/predicates';
import { getDateTimeShort } from '../localisation/dates';
import { BUTTON_LABELS, TRANSLATION_LABELS } from '../localisation/labelKeys';
import { minutesInWords, type translate } from '../localisation/service';

/** Not all lists hold content. */
type Item = Partial<Omit<ContentItem, 'type'>> & { type?: string };

/** What is heard of a card: its title, and what its marks say to those who see them. */
export function cardLabelOf(item: Item, translated: typeof translate): string | undefined {
  if (isContentSectionLink(item)) return item.sectionName;
  // They are open to all; what is in them may not be.
  if (isContentPlaylist(item) || isContentVodSeries(item)) return item.title;
  const video = transformBucketToVideoInfo(item as ContentItem);
  const { isOnAir, startsAt, isLocked, left } = marksOf(video);
  const heard = [
    item.title,
    isOnAir && translated(BUTTON_LABELS.LIVE),
    startsAt && getDateTimeShort(startsAt),
    isLocked && translated(TRANSLATION_LABELS.UPGRADE_YOUR_PLAN_TO_WATCH),
    // A title that was watched to its end has only its credits left, or nothing.
    left && left >= 60 && translated('remaining', { duration: minutesInWords(left) }),
  ];
  return heard.filter(Boolean).join(', ') || undefined;
}
