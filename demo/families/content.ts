import type { Row } from '../catalogue/model';
import { sectionAt } from '../catalogue/sections';
import { found } from '../core/answer';
import { pageAfter } from '../core/paging';
import { type Call, forViewer } from '../core/routes';
import type { Claims } from '../core/tokens';
import { heroesOf } from '../heroes';
import { licencesIn } from '../licences';
import { bucketOf, sizeFrom, titlesOf } from '../rows';
import { isShown } from '../switches';
import { zoneFrom } from '../zones';

type Asking = Call<{ section: string }, Claims>;

function sectionFor({ params, query, world }: Asking) {
  const now = world.clock.now();
  return found(sectionAt(params.section, now, zoneFrom(query, now)), 'section');
}

/**
 * The rows that a client wants to see. Guide rows are always among them: clients ask to hide them
 * (`displayEpgBuckets`) and draw them all the same.
 */
function rowsFor(call: Asking): Row[] {
  const { rows } = sectionFor(call);
  return isShown(call.query, 'displaySectionLinkBuckets')
    ? rows
    : rows.filter(({ type }) => type !== 'SECTION_LINK');
}

/** A list of all rows, by which clients order them. */
function shortcutsOf(call: Asking, lastSeen: string | null, size: number) {
  const rows = isShown(call.query, 'displayEmptyBucketShortcuts')
    ? rowsFor(call)
    : rowsFor(call).filter((row) => titlesOf(row, call).length > 0);
  const { items, paging } = pageAfter(rows, lastSeen, size, ({ exid }) => exid);
  return { items: items.map(({ exid, name, type }) => ({ exid, name, type })), paging };
}

function rowPage(call: Asking, isIt: (row: Row) => boolean) {
  const row = found(sectionFor(call).rows.find(isIt), 'row');
  const bucket = bucketOf(row, call, call.query.get('lastSeen'));
  // Only a section page brings the plans that ids stand for; here the titles bring their own.
  const contentList = bucket.contentList.map(({ licenceIds, ...title }) => title);
  return { ...bucket, contentList };
}

export const contentRoutes = [
  forViewer.get('/api/v4/content/:section', (call) => {
    const section = sectionFor(call);
    const { query } = call;
    const { items, paging } = pageAfter(
      rowsFor(call).filter((row) => titlesOf(row, call).length > 0),
      query.get('lastSeen'),
      sizeFrom(query, 'bpp'),
      ({ exid }) => exid,
    );
    const buckets = items.map((row) => bucketOf(row, call));
    return {
      section: section.name,
      title: section.title,
      // On every page: clients take the heroes of the latest answer.
      heroes: heroesOf(section, call),
      bucketShortcuts: shortcutsOf(call, null, sizeFrom(query, 'bspp', 20)),
      buckets,
      licences: licencesIn(buckets.flatMap(({ contentList }) => contentList)),
      paging,
    };
  }),

  forViewer.get('/api/v4/content/:section/bucket-shortcuts', (call) =>
    shortcutsOf(call, call.query.get('lastSeen'), sizeFrom(call.query, 'rpp', 20)),
  ),

  forViewer.get('/api/v4/content/:section/bucket/:exid', (call) =>
    rowPage(call, ({ exid }) => exid === call.params.exid),
  ),

  forViewer.get('/api/v4/content/:section/:name', (call) =>
    rowPage(call, ({ name }) => name === call.params.name),
  ),
];
