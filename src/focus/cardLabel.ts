import { getCardMarks, transformBucketToVideoInfo } from '../lib/store/content/cardViews';
import type { ContentItem } from '../lib/store/content/model';
import {
  isContentPlaylist,
  isContentSectionLink,
  isContentVodSeries,
} from '../lib/store/content/predicates';
import { getDateTimeShort } from '../localisation/dates';
import { BUTTON_LABELS, TRANSLATION_LABELS } from '../localisation/labelKeys';
import { formatMinutes, type translate } from '../localisation/service';

/**
 * An item of a list. All fields are optional, because some lists contain items that aren't titles of
 * the service.
 */
type Item = Partial<Omit<ContentItem, 'type'>> & { type?: string };

/**
 * Returns the text that screen readers announce for a card: its title, and what its badges and its
 * progress bar show.
 */
export function cardLabelOf(item: Item, translated: typeof translate): string | undefined {
  if (isContentSectionLink(item)) return item.sectionName;
  // Ignore the access level: playlists and series are open to everybody, even if their videos aren't.
  if (isContentPlaylist(item) || isContentVodSeries(item)) return item.title;
  const video = transformBucketToVideoInfo(item as ContentItem);
  const { isOnAir, startsAt, isLocked, left } = getCardMarks(video);
  const parts = [
    item.title,
    isOnAir && translated(BUTTON_LABELS.LIVE),
    startsAt && getDateTimeShort(startsAt),
    isLocked && translated(TRANSLATION_LABELS.UPGRADE_YOUR_PLAN_TO_WATCH),
    // Don't mention a remaining time of less than a minute: only the credits are left.
    left && left >= 60 && translated('remaining', { duration: formatMinutes(left) }),
  ];
  return parts.filter(Boolean).join(', ') || undefined;
}
