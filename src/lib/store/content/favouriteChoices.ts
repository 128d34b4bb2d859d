import type { ContentBucket, ContentKey, ContentState } from './model';
import { OriginalBucketType } from './vocabulary';

/** The id of the row that the page of favourites consists of. */
export const FAVOURITES = 'VOD.favourite';

/**
 * Time in milliseconds for which a choice of the viewer outranks the answers of the service. They may have
 * been requested before the choice, and no request takes longer.
 */
const LIFETIME_MS = 60_000;

/** Notes whether a title was chosen as a favourite, or forgets the choice. */
export function noteChoice(
  { favouriteChoices, ...state }: ContentState,
  key: ContentKey,
  favourite: boolean | undefined,
): ContentState {
  // The newest choice comes last.
  const { [key]: _, ...others } = favouriteChoices ?? {};
  if (favourite === undefined) return { ...state, favouriteChoices: others };
  const choice = { favourite, expiresAt: Date.now() + LIFETIME_MS };
  return { ...state, favouriteChoices: { ...others, [key]: choice } };
}

const recentChoices = ({ favouriteChoices = {} }: ContentState) =>
  Object.entries(favouriteChoices).filter(([, { expiresAt }]) => Date.now() < expiresAt);

/** Puts the recent choices of the viewer into the records of an answer. */
export function withChoices<Items extends Record<ContentKey, { favourite?: boolean }>>(
  state: ContentState,
  items: Items,
): Items {
  const chosen = recentChoices(state).flatMap(([key, { favourite }]) =>
    items[key] ? [[key, { ...items[key], favourite }]] : [],
  );
  return chosen.length > 0 ? { ...items, ...Object.fromEntries(chosen) } : items;
}

/** Whether a row lists the favourites of the viewer. */
export const listsFavourites = (row?: ContentBucket) =>
  row?.bucketId === FAVOURITES || row?.originalType === OriginalBucketType.VOD_FAVOURITES;

/** Puts the recent choices of the viewer into a row of favourites, the newest first. */
export function withChosenKeys(state: ContentState, row: ContentBucket): ContentBucket {
  const choices = recentChoices(state).reverse();
  const keysOf = (isFavourite: boolean) =>
    choices.flatMap(([key, { favourite }]) => (favourite === isFavourite ? key : []));
  const removed = keysOf(false);
  const kept = row.contentList.filter((key) => !removed.includes(key));
  const added = keysOf(true).filter((key) => !kept.includes(key));
  return { ...row, contentList: [...added, ...kept] };
}
