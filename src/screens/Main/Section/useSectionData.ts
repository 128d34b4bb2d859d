import { useState } from 'react';
import { weakMapMemoize } from 'reselect';
import { epgChannelTransform, isBucketEPGType } from '../../../lib/store/content/loadProps';
import type { HeroItem } from '../../../lib/store/content/model';
import { hasCards } from '../../../lib/store/content/predicates';
import { ContentSelectors, type Row } from '../../../lib/store/content/selectors';
import type { AppState } from '../../../lib/store/slices';
import { useStore } from '../../../lib/store/useStore';
import { filterVisibleHeroes } from '../../../views/Hero/heroImages';

/** A channel of the guide, which is displayed as a row. */
export type EpgChannelRow = ReturnType<typeof epgChannelTransform>[number];
export type SectionRow = Row | EpgChannelRow;

export const isChannelRow = (row: SectionRow): row is EpgChannelRow => 'epgChannelNumber' in row;

const isSameList = (one: readonly unknown[], other: readonly unknown[]) =>
  one.length === other.length && one.every((entry, index) => entry === other[index]);

/**
 * Returns the previous row if nothing in it has changed. If only the titles are the same, returns the
 * new row with the previous list of titles, so that the cards aren't rendered again.
 */
function reuseUnchanged(previous: Row | undefined, row: Row): Row {
  if (!previous || !isSameList(previous.contentList, row.contentList)) return row;
  const next = { ...row, contentList: previous.contentList };
  return isSameList(Object.values(previous), Object.values(next)) ? previous : next;
}

/**
 * Creates a selector for the rows of a section. Leaves out rows without cards, such as rows of playlists
 * without videos. A row remains the same object until something in it changes, such as its loading state.
 */
export function makeGetRows() {
  const getRows = ContentSelectors.makeGetSectionBucketsDenormalized();
  let lastInput: Row[] = [];
  let rows: Row[] = [];
  return (state: AppState, sectionId: string): Row[] => {
    const input = getRows(state, sectionId, true);
    if (input === lastInput) return rows;
    lastInput = input;
    const previous = new Map(rows.map((row) => [row.bucketId, row]));
    const next = input
      .filter(hasCards)
      .map((row) => reuseUnchanged(previous.get(row.bucketId), row));
    if (!isSameList(rows, next)) rows = next;
    return rows;
  };
}

const createChannelRows = weakMapMemoize(epgChannelTransform);

/** Replaces each guide with one row for each of its channels. */
export const withChannelRows = weakMapMemoize((rows: Row[]): SectionRow[] =>
  rows.some(isBucketEPGType)
    ? rows.flatMap((row): SectionRow[] => (isBucketEPGType(row) ? createChannelRows(row) : [row]))
    : rows,
);

const NO_HEROES: HeroItem[] = [];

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
