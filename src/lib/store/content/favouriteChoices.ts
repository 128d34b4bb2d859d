import type { ContentBucket, ContentItem, ContentKey, ContentState, FavouriteFlags } from './model';
import { isContentVod } from './predicates';
import { OriginalBucketType } from './vocabulary';

/** The id of the row that the page of favourites consists of. */
export const FAVOURITES = 'VOD.favourite';

/**
 * Time in milliseconds for which a choice of the viewer outranks the answers of the service. They may have
 * been requested before the choice, and no request takes longer.
 */
const LIFETIME_MS = 60_000;

/** Notes what the viewer has chosen for an item, or forgets the choice. */
export function noteChoice(
  { favouriteChoices, ...state }: ContentState,
  key: ContentKey,
  flags: FavouriteFlags | undefined,
): ContentState {
  // The newest choice comes last.
  const { [key]: _, ...others } = favouriteChoices ?? {};
  if (!flags) return { ...state, favouriteChoices: others };
  const choice = { flags, expiresAt: performance.now() + LIFETIME_MS };
  return { ...state, favouriteChoices: { ...others, [key]: choice } };
}

const recentChoices = ({ favouriteChoices = {} }: ContentState) =>
  Object.entries(favouriteChoices).filter(([, { expiresAt }]) => performance.now() < expiresAt);

/** Puts the recent choices of the viewer into the records of an answer. */
export function withChoices(
  state: ContentState,
  items: Record<ContentKey, ContentItem>,
): Record<ContentKey, ContentItem> {
  const chosen = recentChoices(state).flatMap(([key, { flags }]) =>
    items[key] ? [[key, { ...items[key], ...flags }]] : [],
  );
  return chosen.length > 0 ? { ...items, ...Object.fromEntries(chosen) } : items;
}

/** Whether a row lists the favourites of the viewer. */
export const listsFavourites = (row?: ContentBucket) =>
  row?.bucketId === FAVOURITES || row?.originalType === OriginalBucketType.VOD_FAVOURITES;

/** Puts the recent choices of the viewer into a row of favourites, the newest first. */
export function withChosenKeys(state: ContentState, row: ContentBucket): ContentBucket {
  const choices = recentChoices(state)
    .filter(([key]) => isContentVod(state.contents.get(key)))
    .reverse();
  const keysOf = (isFavourite: boolean) =>
    choices.flatMap(([key, { flags }]) => (flags.favourite === isFavourite ? key : []));
  const removed = keysOf(false);
  const kept = row.contentList.filter((key) => !removed.includes(key));
  const added = keysOf(true).filter((key) => !kept.includes(key));
  return { ...row, contentList: [...added, ...kept] };
}
