import { $realm } from '../../foundation/realm/service';
import type { Row } from '../../lib/store/content/selectors';
import type { SearchFilter } from '../../lib/store/search/actions';
import { BUTTON_LABELS, TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { $authentication } from '../../session/authentication';

interface ResultType {
  /** Name of the type, such as "VOD" in the row id "search-VOD-bucket". */
  label: string;
  /** Label key of the row's title. */
  title: string;
  /** Returns a filter expression that selects results of this type, such as "type:VOD_VIDEO". */
  content: () => string;
}

/** The types of results. Each has a row, in this order. */
const resultTypes: ResultType[] = [
  { label: 'VOD', title: TRANSLATION_LABELS.VIDEOS, content: () => 'type:VOD_VIDEO' },
  {
    label: 'LIVE_NOW',
    title: BUTTON_LABELS.LIVE_NOW,
    content: () => 'type:LIVE_EVENT AND live:true',
  },
  {
    label: 'LIVE_UPCOMING',
    title: TRANSLATION_LABELS.UPCOMING,
    content: () => `type:LIVE_EVENT AND startDate > ${Date.now()}`,
  },
  { label: 'PLAYLIST', title: TRANSLATION_LABELS.PLAYLISTS, content: () => 'type:VOD_PLAYLIST' },
  {
    label: TRANSLATION_LABELS.SERIES,
    title: TRANSLATION_LABELS.SERIES,
    content: () => 'type:VOD_SERIES',
  },
];

type RowId = Pick<Row, 'bucketId'>;

// Find the type by the id of the row, because the row's title may be translated.
const findResultType = ({ bucketId }: RowId) =>
  resultTypes.find(({ label }) => bucketId === `search-${label}-bucket`);

const createFilter = ({ label, content }: ResultType): SearchFilter => ({
  label,
  content: content(),
});

/**
 * Returns the filters for a new search, one for each row. The filter for upcoming events contains the
 * current time.
 */
export const getSearchFilters = () => resultTypes.map(createFilter);

/** Returns the filter of a row of results, or undefined for other rows. */
export function getSearchFilter(row: RowId): SearchFilter | undefined {
  const resultType = findResultType(row);
  return resultType && createFilter(resultType);
}

/** Returns the label key of a row's title. */
export const getSearchTitle = (row: RowId) => findResultType(row)?.title ?? '';

/**
 * Whether a row contains nothing to watch. Playlists without videos and series without seasons don't
 * count as content.
 */
export function isEmptySearchBucket({ bucketId, contentList }: Row): boolean {
  const label = findResultType({ bucketId })?.label;
  if (label === 'PLAYLIST') return !contentList.some(({ vodCount }) => vodCount);
  if (label === TRANSLATION_LABELS.SERIES) return !contentList.some((one) => one.seasonsCount);
  return contentList.length === 0;
}

/**
 * Returns the realm's filters that hide titles from children. They apply to children's profiles and to
 * viewers with parental control; for others, the list is empty.
 */
export async function getRealmFacetFilters(): Promise<string[]> {
  const isRestricted =
    $authentication.isKidsProfile || (await $authentication.hasParentalControls());
  return (isRestricted && $realm.dataRaw.parentalRestrictionFacets) || [];
}
