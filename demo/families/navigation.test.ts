import { expect, test } from 'vitest';
import { locales } from '../catalogue/texts';
import { demoForTest } from '../testing';

interface MenuItem {
  data: { section?: string; view?: string };
  style: { iconUrl: string };
}

test("every entry of a television's menus has a picture, and a page if it names one", async () => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const { body } = await client.get('/navigation/menu/TV');
  const [main, more] = body.menus;
  expect(main).toMatchObject({ type: 'PRIMARY', layout: 'SIDEBAR' });
  expect(more).toMatchObject({ type: 'SECONDARY', layout: 'TOP_RIGHT' });

  const items: MenuItem[] = [...main.items, ...more.items];
  expect(items.flatMap(({ data }) => data.view ?? [])).toEqual(['LiveNow', 'search', 'account']);
  for (const { data, style } of items) {
    expect((await client.get(style.iconUrl)).status, style.iconUrl).toBe(200);
    if (data.section) expect((await client.get(`v4/content/${data.section}`)).status).toBe(200);
  }
  expect((await client.get('/navigation/menu/TOASTER')).status).toBe(404);
});

test.each([
  ['en-US', 'Search'],
  ['de-AT', 'Suche'],
  ['ja-JP', '検索'],
  ['nl-NL', 'Search'],
])('menus speak to a viewer of %s', async (language, title) => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const headers = { 'Accept-Language': language };
  const { body } = await client.get('/navigation/menu/TV', { headers });
  expect(body.menus[0].items.at(-1).title).toBe(title);
  const { body: legacy } = await client.get('/menu-items', { headers });
  expect(legacy.at(-1)).toMatchObject({ title, externalDataTable: { title: 'search' } });
});

test('texts are given by key in every language, before anybody has signed in', async () => {
  const client = await demoForTest();
  const body = { body: ['cookieBannerText', 'nothing'] };
  const { body: answer } = await client.post('/texts', { body });
  expect(answer.defaultLocale).toEqual({ language: 'en', region: 'US' });
  expect(Object.keys(answer.translations)).toHaveLength(locales.length);
  for (const texts of Object.values(answer.translations)) {
    expect(texts).toEqual({ cookieBannerText: expect.any(String) });
  }
  expect((await client.post('/texts', { body: ['cookieBannerText'] })).status).toBe(400);
});
