import { videoById } from '../catalogue/catalogue';
import { eventsStarting, liveEventsAt } from '../catalogue/events';
import type { Item, Row, Section } from '../catalogue/model';
import { sectionAt } from '../catalogue/sections';
import { found } from '../core/answer';
import { DAY } from '../core/clock';
import { numberFrom, pageAfter } from '../core/paging';
import { type Call, forViewer } from '../core/routes';
import type { Claims } from '../core/tokens';
import { pictureOf, recordOf } from '../records';
import { favouritesOf, progressOf } from '../viewers';

type Asking = Call<unknown, Claims>;

const isFound = <T>(value: T | undefined): value is T => value !== undefined;

function itemsOf(row: Row, asking: Asking): Item[] {
  const now = asking.world.clock.now();
  switch (row.items) {
    case 'live':
      return liveEventsAt(now);
    case 'upcoming':
      return eventsStarting(now, now + DAY);
    case 'favourites':
      return [...favouritesOf(asking)].map(videoById).filter(isFound);
    case 'resume':
      return [...progressOf(asking).keys()].map(videoById).filter(isFound);
    default:
      return row.items;
  }
}

function bucketOf(row: Row, asking: Asking, lastSeen: string | null = null) {
  const size = numberFrom(asking.query, 'rpp', 5);
  const { items, paging } = pageAfter(itemsOf(row, asking), lastSeen, size);
  return {
    exid: row.exid,
    name: row.name,
    type: row.type,
    rowTypeData: { rowType: 'BASIC', title: row.name, ...row.display },
    contentList: items.map((item) => recordOf(item, asking)),
    paging,
  };
}

function heroesOf(section: Section, { origin }: Asking) {
  return section.heroes.map(({ item, callToAction, more }, index) => ({
    heroId: `${section.name}-${index}`,
    enabled: true,
    title: item.title,
    description: item.description,
    background: {
      imageUrl: pictureOf(origin, `${item.kind}/${item.id}/background.svg`),
      gradientLeft: true,
      gradientBottom: true,
      gradientTop: false,
      gradientRight: false,
    },
    alignmentHorizontal: 'LEFT',
    heroComponentsDisplay: {
      showTitle: 'ENABLED',
      showDescription: 'ENABLED',
      showPrimaryCta: 'ENABLED',
    },
    primaryButton: { ctaText: callToAction, link: { event: { id: item.id, type: 'VOD' } } },
    ...(more && {
      secondaryButton: {
        ctaText: more.text,
        link: { type: 'SectionNameLink', name: more.section },
      },
    }),
  }));
}

const sectionFor = ({ params, world }: Call<{ section: string }, Claims>) =>
  found(sectionAt(params.section, world.clock.now()), 'section');

export const contentRoutes = [
  forViewer.get('/api/v4/content/:section', (call) => {
    const section = sectionFor(call);
    const rows = section.rows.filter((row) => itemsOf(row, call).length > 0);
    const lastSeen = call.query.get('lastSeen');
    const { items, paging } = pageAfter(rows, lastSeen, numberFrom(call.query, 'bpp', 5));
    return {
      section: section.name,
      title: section.title,
      heroes: lastSeen ? [] : heroesOf(section, call),
      buckets: items.map((row) => bucketOf(row, call)),
      paging,
    };
  }),

  forViewer.get('/api/v4/content/:section/bucket/:exid', (call) => {
    const { exid } = call.params;
    const row = sectionFor(call).rows.find((candidate) => candidate.exid === exid);
    return bucketOf(found(row, 'row'), call, call.query.get('lastSeen'));
  }),
];
