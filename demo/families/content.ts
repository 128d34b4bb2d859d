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
 * A section with the rows that the client wants to see. Guide rows are always among them: clients
 * ask to hide them (`displayEpgBuckets`) and draw them all the same.
 */
function sectionFor({ params, query, viewer, world }: ViewerCall<{ section: string }>) {
  const now = world.clock.now();
  const reader = { zone: timeZoneFrom(query, now), isForChild: isChild(viewer) };
  const section = requireFound(sectionAt(params.section, now, reader), 'section');
  if (isOptionOn(query, 'displaySectionLinkBuckets')) return section;
  return { ...section, rows: section.rows.filter(({ type }) => type !== 'SECTION_LINK') };
}

const filled = (rows: Row[], call: ViewerCall) => rows.filter((row) => isFilled(row, call));

const exidOf = ({ exid }: Row) => exid;

/** The names of all rows; clients order the rows by it. */
function shortcutsTo(rows: Row[], call: ViewerCall, lastSeen: string | null, size: number) {
  const isAll = isOptionOn(call.query, 'displayEmptyBucketShortcuts');
  const { items, paging } = pageAfter(isAll ? rows : filled(rows, call), lastSeen, size, exidOf);
  return {
    items: items.map(({ exid, name, type }) => ({ exid, name: textFor(call, name), type })),
    paging,
  };
}

function rowPage(call: ViewerCall<{ section: string }>, isIt: (row: Row) => boolean) {
  const row = requireFound(sectionFor(call).rows.find(isIt), 'row');
  const bucket = bucketOf(row, call, call.query.get('lastSeen'));
  // Clients look ids up among the plans of a section page and forget those that they do not find.
  // A row's page brings no such list, so its titles bring their plans themselves.
  const contentList = bucket.contentList.map(({ licenceIds, ...title }) => title);
  return { ...bucket, contentList };
}

export const contentRoutes = [
  forViewer.get('/api/v4/content/:section', (call) => {
    const section = sectionFor(call);
    const { name, title, rows } = section;
    const { query } = call;
    const { items, paging } = pageAfter(
      filled(rows, call),
      query.get('lastSeen'),
      pageSizeFrom(query, 'bpp'),
      exidOf,
    );
    const buckets = items.map((row) => bucketOf(row, call, null));
    return {
      section: name,
      title: textFor(call, title),
      // On every page: clients keep the heroes of the latest answer.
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
