import { useState } from 'react';
import { weakMapMemoize } from 'reselect';
import { epgChannelTransform, isBucketEPGType } from '../../../lib/store/content/loadProps';
import type { HeroItem } from '../../../lib/store/content/model';
import { ContentSelectors, type Row } from '../../../lib/store/content/selectors';
import type { AppState } from '../../../lib/store/slices';
import { useStore } from '../../../lib/store/useStore';
import { filterVisibleHeroes } from '../../../views/Hero/heroImages';

/** One channel of the guide, drawn as a row of its own. */
export type EpgChannelRow = ReturnType<typeof epgChannelTransform>[number];
export type SectionRow = Row | EpgChannelRow;

export const isChannelRow = (row: SectionRow): row is EpgChannelRow => 'epgChannelNumber' in row;

const isSameList = (one: readonly unknown[], other: readonly unknown[]) =>
  one.length === other.length && one.every((entry, index) => entry === other[index]);

/** The row as it is now, with what has not changed: its cards need not know that more are on the way. */
function unchangedOf(held: Row | undefined, row: Row): Row {
  if (!held || !isSameList(held.contentList, row.contentList)) return row;
  const next = { ...row, contentList: held.contentList };
  return isSameList(Object.values(held), Object.values(next)) ? held : next;
}

/** Makes a selector whose rows stay the very same as long as nothing in them changes. */
export function makeGetRows() {
  const getRows = ContentSelectors.makeGetSectionBucketsDenormalized();
  let seen: Row[] = [];
  let rows: Row[] = [];
  return (state: AppState, sectionId: string): Row[] => {
    const fresh = getRows(state, sectionId, true);
    if (fresh === seen) return rows;
    seen = fresh;
    const held = new Map(rows.map((row) => [row.bucketId, row]));
    const next = fresh.map((row) => unchangedOf(held.get(row.bucketId), row));
    if (!isSameList(rows, next)) rows = next;
    return rows;
  };
}

const channelRowsOf = weakMapMemoize(epgChannelTransform);

/** Each guide row gives way to the rows of its channels. */
export const withChannelRows = weakMapMemoize((rows: Row[]): SectionRow[] =>
  rows.some(isBucketEPGType)
    ? rows.flatMap((row): SectionRow[] => (isBucketEPGType(row) ? channelRowsOf(row) : [row]))
    : rows,
);

const NO_HEROES: HeroItem[] = [];

/** What everything on the page of a section draws from. */
export function useSectionDataHook({ sectionId }: { sectionId: string }) {
  const section = useStore((state) => ContentSelectors.getSection(state, sectionId));
  const [getRows] = useState(makeGetRows);
  const buckets = useStore((state) => getRows(state, sectionId));
  const { isFetching, isFetchingNext, paging, heroes } = section;
  return {
    buckets,
    combinedBuckets: withChannelRows(buckets),
    heroes: filterVisibleHeroes(heroes ?? NO_HEROES),
    isFetching,
    isFetchingNext,
    lastSeen: paging.lastSeen,
    moreDataAvailable: paging.moreDataAvailable,
    section,
  };
}
