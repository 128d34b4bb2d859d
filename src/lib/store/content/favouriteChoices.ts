import type { ContentBucket, ContentItem, ContentKey, ContentState, FavouriteFlags } from './model';
import { isContentVod } from './predicates';
import { OriginalBucketType } from './vocabulary';

/** Id of the only row on the favourites page. */
export const FAVOURITES = 'VOD.favourite';

/**
 * Time for which the viewer's choice of a favourite overrides responses of the service, in
 * milliseconds. Responses may be older than the choice.
 */
const LIFETIME_MS = 60_000;

/**
 * Stores the viewer's choice to add an item to the favourites or to remove it. If `flags` is undefined,
 * the stored choice is deleted.
 */
export function storeChoice(
  { favouriteChoices, ...state }: ContentState,
  key: ContentKey,
  flags: FavouriteFlags | undefined,
): ContentState {
  // Remove the previous choice first, so that the new one is added at the end: choices are sorted by
  // time.
  const { [key]: _, ...others } = favouriteChoices ?? {};
  if (!flags) return { ...state, favouriteChoices: others };
  const choice = { flags, expiresAt: performance.now() + LIFETIME_MS };
  return { ...state, favouriteChoices: { ...others, [key]: choice } };
}

const recentChoices = ({ favouriteChoices = {} }: ContentState) =>
  Object.entries(favouriteChoices).filter(([, { expiresAt }]) => performance.now() < expiresAt);

/**
 * Applies the viewer's recent choices of favourites to the items of a response, which may be older than
 * these choices.
 */
export function withChoices(
  state: ContentState,
  items: Record<ContentKey, ContentItem>,
): Record<ContentKey, ContentItem> {
  const chosen = recentChoices(state).flatMap(([key, { flags }]) =>
    items[key] ? [[key, { ...items[key], ...flags }]] : [],
  );
  return chosen.length > 0 ? { ...items, ...Object.fromEntries(chosen) } : items;
}

export const listsFavourites = (row?: ContentBucket) =>
  row?.bucketId === FAVOURITES || row?.originalType === OriginalBucketType.VOD_FAVOURITES;

/**
 * Applies the viewer's recent choices to a row of favourites: adds new favourites at the start and
 * removes titles that are no longer favourites.
 */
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
