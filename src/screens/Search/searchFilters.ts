import { $realm } from '../../foundation/realm/service';
import type { Row } from '../../lib/store/content/selectors';
import type { SearchFilter } from '../../lib/store/search/actions';
import { BUTTON_LABELS, TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { $authentication } from '../../session/authentication';

interface Kind {
  /** Names the row in the store. */
  label: string;
  /** The key of its title. */
  title: string;
  /** What belongs to it, in the words of the hosted search. */
  content: () => string;
}

/** The rows of results, from top to bottom. */
const kinds: Kind[] = [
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

type Named = Pick<Row, 'bucketId'>;

// The row's name is what the viewer reads, in any language.
const kindOf = ({ bucketId }: Named) =>
  kinds.find(({ label }) => bucketId === `search-${label}-bucket`);

const filterOf = ({ label, content }: Kind): SearchFilter => ({ label, content: content() });

/** What is asked for with each text. What is upcoming counts from this moment. */
export const getSearchFilters = () => kinds.map(filterOf);

/** What a row of results was asked for with. */
export function getSearchFilter(row: Named): SearchFilter | undefined {
  const kind = kindOf(row);
  return kind && filterOf(kind);
}

/** The key of a row's title. */
export const getSearchTitle = (row: Named) => kindOf(row)?.title ?? '';

/** Whether nothing in a row leads anywhere: playlists without videos, series without seasons. */
export function isEmptySearchBucket({ bucketId, contentList }: Row): boolean {
  const label = kindOf({ bucketId })?.label;
  if (label === 'PLAYLIST') return !contentList.some(({ vodCount }) => vodCount);
  if (label === TRANSLATION_LABELS.SERIES) return !contentList.some((one) => one.seasonsCount);
  return contentList.length === 0;
}

/** Leaves out what the realm holds back from children and from viewers with parental control. */
export async function getRealmFacetFilters(): Promise<string[]> {
  const isRestricted =
    $authentication.isKidsProfile || (await $authentication.hasParentalControls());
  return (isRestricted && $realm.dataRaw.parentalRestrictionFacets) || [];
}
