import { useCallback, useEffect, useRef, useState } from 'react';
import { fetchRow, fetchSection, type SectionPage, type TitleRow } from './section';

const joined = (held: TitleRow, next: TitleRow): TitleRow => {
  const known = new Set(held.contentList.map(({ type, id }) => `${type}.${id}`));
  const added = next.contentList.filter(({ type, id }) => !known.has(`${type}.${id}`));
  return { ...held, contentList: [...held.contentList, ...added], paging: next.paging };
};

/** A section's rows, and the ways to get more of them. What is there stays when more fails. */
export function useSection(name: string) {
  const [page, setPage] = useState<SectionPage>();
  const [hasFailed, setHasFailed] = useState(false);
  const asked = useRef(new Set<string>());

  /**
   * Asks for each page once. One that has arrived stays in the list: until it is drawn, the place
   * at the end still wants it. Only one that failed may be asked for again.
   */
  const once = useCallback(async (pageKey: string, request: () => Promise<void>) => {
    if (asked.current.has(pageKey)) return;
    asked.current.add(pageKey);
    try {
      await request();
      setHasFailed(false);
    } catch (error) {
      console.warn('Home could not be loaded', error);
      asked.current.delete(pageKey);
      setHasFailed(true);
    }
  }, []);

  const fetchRows = useCallback(
    (held?: SectionPage) =>
      once(`section ${held?.paging.lastSeen}`, async () => {
        const next = await fetchSection(name, held?.paging);
        setPage((current) => ({
          buckets: [...(current?.buckets ?? []), ...next.buckets],
          paging: next.paging,
        }));
      }),
    [name, once],
  );

  const fetchTitles = useCallback(
    (row: TitleRow) =>
      once(`${row.exid} ${row.paging.lastSeen}`, async () => {
        const next = await fetchRow(name, row);
        setPage(
          (current) =>
            current && {
              ...current,
              buckets: current.buckets.map((held) =>
                held.exid === row.exid ? joined(held, next) : held,
              ),
            },
        );
      }),
    [name, once],
  );

  useEffect(() => {
    fetchRows();
  }, [fetchRows]);

  return { page, hasFailed, fetchRows, fetchTitles };
}
