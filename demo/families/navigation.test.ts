/*
 * Checks the menus and the texts that can be requested by key. Two of the tests follow the links
 * that the server returns, so they find entries without an icon and sections that no viewer could
 * reach. The others compare translations, including the fallback to English for a language without
 * texts.
 */
import { expect, test } from 'vitest';
import { sectionNames } from '../catalogue/sections';
import { locales } from '../catalogue/texts';
import { demoForTest } from '../testing';

interface MenuItem {
  data: { section?: string; view?: string };
  style: { iconUrl: string };
}

interface Row {
  contentList: { sectionName?: string }[];
}

test('all menu entries have an icon, and their pages exist', async () => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const { body } = await client.get('/navigation/menu/TV');
  const [main, more] = body.menus;
  expect(main).toMatchObject({ type: 'PRIMARY', layout: 'SIDEBAR' });
  expect(more).toMatchObject({ type: 'SECONDARY', layout: 'TOP_RIGHT' });

  const items: MenuItem[] = [...main.items, ...more.items];
  for (const { data, style } of items) {
    // The second argument appears in the message of a failure and tells which icon is missing.
    expect((await client.get(style.iconUrl)).status, style.iconUrl).toBe(200);
    if (data.section) expect((await client.get(`v4/content/${data.section}`)).status).toBe(200);
  }
  expect((await client.get('/navigation/menu/TOASTER')).status).toBe(404);
});

test('every page can be reached from the menu', async () => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const { body } = await client.get('/navigation/menu/TV');
  const main: MenuItem[] = body.menus[0].items;
  // Entries that open a view have no section, and the empty list makes `flatMap` drop them.
  const reached = new Set(main.flatMap(({ data }) => data.section ?? []));
  // The loop also visits the sections that it adds to `reached`.
  for (const name of reached) {
    // The large page sizes are meant to get all rows and titles at once, because the loop doesn't
    // request further pages and would miss links there.
    const { heroes, buckets } = (await client.get(`v4/content/${name}?bpp=50&rpp=50`)).body;
    for (const { secondaryButton } of heroes) {
      if (secondaryButton) reached.add(secondaryButton.link.name);
    }
    for (const { sectionName } of buckets.flatMap((row: Row) => row.contentList)) {
      if (sectionName) reached.add(sectionName);
    }
  }
  // No page links to this section, which is only used for measuring the client's speed.
  reached.add('wall');
  // Both directions are compared: a section without a link fails, and so does a link to an unknown
  // section.
  expect([...reached].sort()).toEqual(sectionNames.toSorted());
});

test.each([
  ['en-US', 'Search'],
  ['de-AT', 'Suche'],
  ['ja-JP', '検索'],
  ['nl-NL', 'Search'],
])('menus are translated for %s', async (language, title) => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const headers = { 'Accept-Language': language };
  const { body } = await client.get('/navigation/menu/TV', { headers });
  expect(body.menus[0].items[0].title).toBe(title);
  const { body: legacy } = await client.get('/menu-items', { headers });
  expect(legacy[0]).toMatchObject({ title, externalDataTable: { title: 'search' } });
  // Exactly one entry may be featured, and it must be the one for Home.
  const [featured, ...others] = legacy.filter((item: { featured: boolean }) => item.featured);
  expect(featured.externalDataTable.section).toBe('home');
  expect(others).toEqual([]);
});

test('texts can be requested by key in all languages without signing in', async () => {
  const client = await demoForTest();
  // The keys are in a property that is itself called `body`. The last request of this test sends
  // the list without it and is rejected.
  const body = { body: ['cookieBannerText', 'nothing'] };
  const { body: labels } = await client.post('/texts', { body });
  expect(labels.defaultLocale).toEqual({ language: 'en', region: 'US' });
  expect(Object.keys(labels.translations)).toHaveLength(locales.length);
  for (const texts of Object.values(labels.translations)) {
    // The unknown key "nothing" is left out of the translations and causes no error.
    expect(texts).toEqual({ cookieBannerText: expect.any(String) });
  }
  expect((await client.post('/texts', { body: ['cookieBannerText'] })).status).toBe(400);
});
