/*
 * Exercises the content endpoints through a test client: whole sections, single rows and the
 * shortcuts to rows. A test typically signs in, requests a section, and then follows
 * `paging.lastSeen` or a link from the response to a second request whose result has to agree with
 * the first. The expected values come from the same catalogue that the service uses, so the tests
 * compare relations such as order, uniqueness and access rather than fixed lists of titles. The
 * last tests cover time zones, the levels of access of different viewers, and rejected queries.
 */
import { expect, test } from 'vitest';
import { plans } from '../catalogue/plans';
import { sectionAt, sectionNames } from '../catalogue/sections';
import { films } from '../catalogue/titles';
import { DAY, HOUR } from '../core/clock';
import { demoForTest, readPages } from '../testing';

/**
 * `licenceIds` is optional because a response for a single row leaves it out.
 */
interface Title {
  type: string;
  id: number;
  licenceIds?: number[];
  availablePurchases: { id: number }[];
}
/**
 * Shortcuts are read with this type too, although their items have just `exid`, `name` and `type`.
 */
interface Bucket {
  exid: string;
  name: string;
  type: string;
  contentList: Title[];
  paging: { lastSeen: string; moreDataAvailable: boolean };
}

async function guest() {
  const client = await demoForTest();
  await client.signInAsGuest();
  return client;
}

/**
 * Combines type and id, as in `VOD.7`, so that titles of different types that share an id don't
 * count as duplicates.
 */
const keysOf = (titles: Title[]) => titles.map(({ type, id }) => `${type}.${id}`);
const bucketsOf = (pages: { buckets: Bucket[] }[]) => pages.flatMap(({ buckets }) => buckets);

test('the home page has heroes, rows and their plans', async () => {
  const client = await guest();
  const { status, body } = await client.get('v4/content/home', {
    query: {
      bpp: '4',
      rpp: '8',
      bspp: '20',
      displaySectionLinkBuckets: 'SHOW',
      displayEpgBuckets: 'HIDE',
      displayEmptyBucketShortcuts: 'SHOW',
      displayGeoblocked: 'SHOW',
    },
  });
  expect(status).toBe(200);
  expect(body.heroes[0].primaryButton.link.event).toMatchObject({ id: expect.any(Number) });
  expect(body.buckets).toHaveLength(4);
  for (const { contentList, paging } of body.buckets as Bucket[]) {
    expect(contentList.length).toBeGreaterThan(0);
    expect(contentList.length).toBeLessThanOrEqual(8);
    expect(paging.lastSeen).toEqual(expect.any(String));
  }
  // Several titles can need the same plan, so this list can repeat ids. Titles without
  // `licenceIds` add nothing.
  const named = (body.buckets as Bucket[])
    .flatMap(({ contentList }) => contentList)
    .flatMap(({ licenceIds }) => licenceIds ?? []);
  // Just the expected side is deduplicated: a plan that the response lists twice fails the test.
  // `toSorted` compares numbers as text (10 before 9), which does no harm because both sides use
  // it.
  expect(body.licences.map(({ id }: { id: number }) => id).toSorted()).toEqual(
    [...new Set(named)].toSorted(),
  );
});

test('the buttons of heroes link to titles and existing pages', async () => {
  const client = await guest();
  // Collects the types over all sections, because a single section needn't link to each type. The
  // comparison at the end fails for a missing type as well as for an additional one.
  const opened = new Set<string>();
  for (const name of sectionNames) {
    const { body } = await client.get(`v4/content/${name}`);
    for (const { primaryButton, secondaryButton } of body.heroes) {
      opened.add(primaryButton.link.event.type);
      if (!secondaryButton) continue;
      expect(secondaryButton.link.type).toBe('SectionNameLink');
      expect(sectionNames).toContain(secondaryButton.link.name);
    }
  }
  expect(opened).toEqual(new Set(['VOD', 'VOD_SERIES', 'LIVE', 'PLAYLIST']));
});

/**
 * Runs while the tests are being collected, before any client exists, and therefore uses the real
 * time instead of a client's clock. A section that isn't found counts as empty.
 */
const isFilled = (name: string) => Boolean(sectionAt(name, Date.now())?.rows.length);

test.each(sectionNames.filter(isFilled))(
  'the pages of each row of %s contain each title once',
  async (name) => {
    const client = await guest();
    // Small pages force the rows and their titles to be spread over several responses.
    const pages = await readPages(client, `v4/content/${name}`, { bpp: '3', rpp: '6' });
    const buckets = bucketsOf(pages);
    const exids = buckets.map(({ exid }) => exid);
    // A row that is sent on two pages would make the set smaller than the list.
    expect(new Set(exids).size).toBe(exids.length);
    expect(pages.at(-1).heroes).toEqual(pages[0].heroes);

    for (const { exid, contentList, paging } of buckets) {
      // The section has sent the first titles of the row, so reading continues after `lastSeen` at
      // the row's own endpoint. For a row of 20 titles, 6 come with the section and 14 from here.
      // A complete row needs no further request.
      const rest = paging.moreDataAvailable
        ? await readPages(client, `v4/content/${name}/bucket/${encodeURIComponent(exid)}`, {
            rpp: '15',
            lastSeen: paging.lastSeen,
          })
        : [];
      const keys = keysOf([...contentList, ...rest.flatMap((page) => page.contentList)]);
      expect(new Set(keys).size).toBe(keys.length);
    }
  },
);

// A known section without rows is a normal response with status 200, unlike an unknown section,
// which gets 404.
test.each(sectionNames.filter((name) => !isFilled(name)))('%s is empty', async (name) => {
  const client = await guest();
  const { status, body } = await client.get(`v4/content/${name}`);
  expect(status).toBe(200);
  expect(body).toMatchObject({ buckets: [], paging: { lastSeen: null, moreDataAvailable: false } });
});

test('shortcuts have the names of all rows, in the order of the page', async () => {
  const client = await guest();
  const rows = bucketsOf(await readPages(client, 'v4/content/home')).map(({ exid }) => exid);
  const pages = await readPages(client, 'v4/content/home/bucket-shortcuts', { rpp: '3' });
  const exidsOf = (all: { items: Bucket[] }[]) =>
    all.flatMap(({ items }) => items.map(({ exid }) => exid));
  // Shortcuts can include rows without titles, which the pages of the section omit. These are
  // filtered out before the order is compared.
  expect(exidsOf(pages).filter((exid) => rows.includes(exid))).toEqual(rows);

  // With the same size, the shortcuts within the section have to equal the first page of the
  // separate endpoint, including its paging.
  const { body } = await client.get('v4/content/home', { query: { bspp: '3' } });
  expect(body.bucketShortcuts).toEqual(pages[0]);
});

test('a row can be requested by id or name, and its titles have the plans that unlock them', async () => {
  const client = await guest();
  const { body } = await client.get('v4/content/film');
  const exid = 'film-premium';
  const { name, type } = body.buckets.find((bucket: Bucket) => bucket.exid === exid);
  const byExid = await client.get(`v4/content/film/bucket/${exid}`);
  // The name is the displayed text, so it has to be encoded before it can be part of a path.
  const byName = await client.get(`v4/content/film/${encodeURIComponent(name)}`);
  expect(byExid.body).toEqual(byName.body);
  expect(byExid.body.type).toBe(type);
  expect(byExid.body.contentList[0]).toMatchObject({
    accessLevel: 'DENIED',
    availablePurchases: expect.arrayContaining([expect.objectContaining({ id: plans.cinema.id })]),
  });
  expect(byExid.body.contentList[0]).not.toHaveProperty('licenceIds');
});

test('a row that changes between two pages neither skips nor repeats a title', async () => {
  const client = await demoForTest();
  await client.signIn();
  const path = 'v4/content/home/bucket/home-favourites';
  // Reads the row in one large page before it changes, as the reference for the comparison at the
  // end.
  const before: Title[] = (await client.get(path, { query: { rpp: '100' } })).body.contentList;
  const first = await client.get(path, { query: { rpp: '2' } });

  const added = films.find((film) => !before.some(({ id }) => id === film.id));
  // The change has to happen between the two page requests. If pages were counted from the start
  // of the row, a new film in front would move the second title to third place, and the next page
  // would repeat it.
  await client.put(`/favourite/vods/${added?.id}`, { body: {} });
  const { lastSeen } = first.body.paging;
  const rest = await client.get(path, { query: { rpp: '100', lastSeen } });
  // The first page had two titles, so exactly the former titles from the third on must follow,
  // without the added film.
  expect(keysOf(rest.body.contentList)).toEqual(keysOf(before.slice(2)));
});

test('guide rows are sent even if the query hides them, and fill the visible hours', async () => {
  const client = await guest();
  const { body } = await client.get('v4/content/guide', { query: { displayEpgBuckets: 'HIDE' } });
  const [{ type, contentList }] = body.buckets;
  expect(type).toBe('EPG');
  const now = client.world.clock.now();
  // Rounds down to the half hour: at 14:47 this is 14:30, and the programmes of each channel have
  // to cover 14:30 to 16:30.
  const halfHour = now - (now % (HOUR / 2));
  for (const { programmes } of contentList) {
    expect(Date.parse(programmes[0].startDate)).toBeLessThanOrEqual(halfHour);
    expect(Date.parse(programmes.at(-1).endDate)).toBeGreaterThanOrEqual(halfHour + 2 * HOUR);
  }
});

test('rows with links to pages can be hidden', async () => {
  const client = await guest();
  const linksWith = async (displaySectionLinkBuckets: string) => {
    // The large `bpp` puts the rows on one page, so a row with links can't be missed on a later
    // one.
    const query = { bpp: '100', displaySectionLinkBuckets };
    const { body } = await client.get('v4/content/home', { query });
    return body.buckets.filter(({ type }: Bucket) => type === 'SECTION_LINK');
  };
  const [{ contentList }] = await linksWith('SHOW');
  expect(sectionNames).toContain(contentList[0].sectionName);
  expect((await client.get(contentList[0].videoUrl)).status).toBe(200);
  expect(await linksWith('HIDE')).toEqual([]);
});

// The second value is the zone's offset from UTC in hours. It can be a constant because Kiritimati
// has no daylight saving time.
test.each([
  ['Pacific/Kiritimati', 14],
  ['+05:30', 5.5],
  ['-09:30', -9.5],
])('the days of the schedule begin at midnight in %s', async (zo, hours) => {
  const client = await guest();
  const { body } = await client.get('v4/content/schedule', { query: { zo, bpp: '3', rpp: '100' } });
  const days = body.buckets.map(({ rowTypeData }: { rowTypeData: { title: string } }) =>
    Date.parse(rowTypeData.title),
  );
  expect(days).toEqual([days[0], days[0] + DAY, days[0] + 2 * DAY]);
  for (const [index, { contentList }] of body.buckets.entries()) {
    for (const { startDate } of contentList) {
      // Shifts the start by the offset, so that cutting off the time of day gives the local date
      // as midnight UTC, which is how the row's title is parsed. At +14, a start at 11:00 UTC on
      // the 1st becomes 01:00 on the 2nd and belongs to the row of the 2nd.
      const local = startDate + hours * HOUR;
      expect(local - (local % DAY)).toBe(days[index]);
    }
  }
});

test('guests have to sign in for mature titles, and children do not see them', async () => {
  const client = await guest();
  const { world } = client;
  // Leaves out films that need a plan, since a missing plan would also affect their access level.
  const mature = films.filter(({ rating, licenceId }) => Number(rating) >= 16 && !licenceId);
  const levels = async () => {
    const { body } = await client.get('v4/content/film/bucket/film-thrillers?rpp=100');
    return body.contentList
      .filter(({ id }: Title) => mature.some((film) => film.id === id))
      .map(({ accessLevel }: { accessLevel: string }) => accessLevel);
  };
  // Comparing with a set of one level also proves that the row contains at least one mature film:
  // an empty list would fail.
  expect(new Set(await levels())).toEqual(new Set(['GRANTED_ON_SIGN_IN']));

  await client.signIn();
  expect(new Set(await levels())).toEqual(new Set(['GRANTED']));

  // Issues a token for a child's profile directly and replaces the session with it. For this
  // viewer the films are absent from the row, not merely locked.
  const child = { sub: 'somebody', aud: 'ktx.corvane', pro: { id: 'small', tp: 'c' as const } };
  client.signInWith(world.tokens.issue(child).authorisationToken);
  expect(await levels()).toEqual([]);
});

// Unknown sections and rows get 404. A query that can't be understood gets 400, including a
// `lastSeen` that matches no item.
test.each([
  ['v4/content/nowhere', 404],
  ['v4/content/home/bucket/nothing', 404],
  ['v4/content/home/nothing', 404],
  ['v4/content/home?lastSeen=elsewhere', 400],
  ['v4/content/home/bucket/home-new?lastSeen=elsewhere', 400],
  ['v4/content/home?bpp=all', 400],
  ['v4/content/home?displaySectionLinkBuckets=MAYBE', 400],
  ['v4/content/schedule?zo=Atlantis', 400],
])('%s gets status %i', async (path, status) => {
  const client = await guest();
  expect((await client.get(path)).status).toBe(status);
});
