import { useState } from 'react';
import { weakMapMemoize } from 'reselect';
import { epgChannelTransform, isBucketEPGType } from '../../../lib/store/content/loadProps';
import type { HeroItem } from '../../../lib/store/content/model';
import { ContentSelectors, type Row } from '../../../lib/store/content/selectors';
import type { AppState } from '../../../lib/store/slices';
import { useStore } from '../../../lib/store/useStore';

/** One channel of the guide, drawn as a row of its own. */
export type EpgChannelRow = ReturnType<typeof epgChannelTransform>[number];
export type SectionRow = Row | EpgChannelRow;

export const isChannelRow = (row: SectionRow): row is EpgChannelRow => 'epgChannelNumber' in row;

const isSameList = (one: readonly unknown[], other: readonly unknown[]) =>
  one.length === other.length && one.every((entry, index) => entry === other[index]);

function isSameRow(one: Row, other: Row): boolean {
  const { contentList, ...held } = one;
  const { contentList: items, ...rest } = other;
  return isSameList(contentList, items) && isSameList(Object.values(held), Object.values(rest));
}

/** Makes a selector whose rows stay the very same as long as nothing in them changes. */
function makeGetRows() {
  const getRows = ContentSelectors.makeGetSectionBucketsDenormalized();
  let seen: Row[] = [];
  let rows: Row[] = [];
  return (state: AppState, sectionId: string): Row[] => {
    const fresh = getRows(state, sectionId, true);
    if (fresh === seen) return rows;
    seen = fresh;
    const held = new Map(rows.map((row) => [row.bucketId, row]));
    const next = fresh.map((row) => {
      const before = held.get(row.bucketId);
      return before && isSameRow(before, row) ? before : row;
    });
    if (!isSameList(rows, next)) rows = next;
    return rows;
  };
}

const channelRowsOf = weakMapMemoize(epgChannelTransform);

/** Each guide row gives way to the rows of its channels. */
const withChannelRows = weakMapMemoize((rows: Row[]): SectionRow[] =>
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
    heroes: heroes ?? NO_HEROES,
    isFetching,
    isFetchingNext,
    lastSeen: paging.lastSeen,
    moreDataAvailable: paging.moreDataAvailable,
    section,
  };
}
