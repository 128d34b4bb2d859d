import type { Row } from '../catalogue/model';
import { sectionAt } from '../catalogue/sections';
import { textFor } from '../catalogue/texts';
import { requireFound } from '../core/http';
import { pageAfter } from '../core/paging';
import { forViewer, type ViewerCall } from '../core/routes';
import { isChild } from '../records/access';
import { heroesOf } from '../records/heroes';
import { licencesIn } from '../records/licences';
import { bucketOf, isFilled } from '../records/rows';
import { isOptionOn, pageSizeFrom } from '../records/visibility';
import { timeZoneFrom } from '../records/zones';

/**
 * Returns a section with the rows that the client requests. Rows of the guide are always included:
 * clients display them, although their query hides them (`displayEpgBuckets`).
 */
function sectionFor({ params, query, viewer, world }: ViewerCall<{ section: string }>) {
  const now = world.clock.now();
  const reader = { zone: timeZoneFrom(query, now), isForChild: isChild(viewer) };
  const section = requireFound(sectionAt(params.section, now, reader), 'section');
  if (isOptionOn(query, 'displaySectionLinkBuckets')) return section;
  return { ...section, rows: section.rows.filter(({ type }) => type !== 'SECTION_LINK') };
}

const filledRows = (rows: Row[], call: ViewerCall) => rows.filter((row) => isFilled(row, call));

const exidOf = ({ exid }: Row) => exid;

/** Returns the names of a section's rows. Clients sort the rows by this list. */
function shortcutsTo(rows: Row[], call: ViewerCall, lastSeen: string | null, size: number) {
  const isAll = isOptionOn(call.query, 'displayEmptyBucketShortcuts');
  const { items, paging } = pageAfter(
    isAll ? rows : filledRows(rows, call),
    lastSeen,
    size,
    exidOf,
  );
  return {
    items: items.map(({ exid, name, type }) => ({ exid, name: textFor(call, name), type })),
    paging,
  };
}

function rowPage(call: ViewerCall<{ section: string }>, matches: (row: Row) => boolean) {
  const row = requireFound(sectionFor(call).rows.find(matches), 'row');
  const bucket = bucketOf(row, call, call.query.get('lastSeen'));
  // Remove the ids of the plans, so that clients use the plans in `availablePurchases`. Clients would
  // look the ids up in the section's list of plans, which the response for a single row doesn't have.
  const contentList = bucket.contentList.map(({ licenceIds, ...title }) => title);
  return { ...bucket, contentList };
}

export const contentRoutes = [
  forViewer.get('/api/v4/content/:section', (call) => {
    const section = sectionFor(call);
    const { name, title, rows } = section;
    const { query } = call;
    const { items, paging } = pageAfter(
      filledRows(rows, call),
      query.get('lastSeen'),
      pageSizeFrom(query, 'bpp'),
      exidOf,
    );
    const buckets = items.map((row) => bucketOf(row, call, null));
    return {
      section: name,
      title: textFor(call, title),
      // Send the heroes with each page: clients replace theirs with those of the latest response.
      heroes: heroesOf(section, call),
      bucketShortcuts: shortcutsTo(rows, call, null, pageSizeFrom(query, 'bspp', 20)),
      buckets,
      licences: licencesIn(
        buckets.flatMap(({ contentList }) => contentList),
        call,
      ),
      paging,
    };
  }),

  forViewer.get('/api/v4/content/:section/bucket-shortcuts', (call) => {
    const { query } = call;
    const { rows } = sectionFor(call);
    return shortcutsTo(rows, call, query.get('lastSeen'), pageSizeFrom(query, 'rpp', 20));
  }),

  forViewer.get('/api/v4/content/:section/bucket/:exid', (call) =>
    rowPage(call, ({ exid }) => exid === call.params.exid),
  ),

  forViewer.get('/api/v4/content/:section/:name', (call) =>
    rowPage(call, ({ name }) => textFor(call, name) === call.params.name),
  ),
];
