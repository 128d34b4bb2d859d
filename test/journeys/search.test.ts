import { expect, test } from 'vitest';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

const QUERIES = '/search/1/indexes/*/queries';

async function openSearch() {
  const device = await turnOn();
  const { page, press, focus } = device;
  await page.waitForSelector('text=New films');
  await page.waitForSelector('[data-focus-key]:focus');
  await press('ArrowLeft', ...Array(12).fill('ArrowUp'));
  while ((await focus()) !== 'SIDE_NAV_BAR-SEARCH') await press('ArrowDown');
  await press('Enter');
  await expect.poll(focus).toBe('SEARCH_INPUT');
  await page.waitForSelector('text=Popular Videos');
  return device;
}

/** Returns the search texts of all requests. There is one request for each row of results. */
const getSearchTexts = ({ demo }: Television) =>
  demo.world.log.requestsTo(QUERIES).map(({ body }) => {
    const { requests } = body as { requests: { query: string }[] };
    return requests[0]?.query;
  });

const isTyping = ({ page }: Television) =>
  page.evaluate(() => document.activeElement instanceof HTMLInputElement);

test('the viewer searches for a word, opens a title, and returns to its card in the results', async () => {
  const device = await openSearch();
  const { page, press, focus } = device;
  await press(...'night');
  await page.waitForSelector('text=Night Crossing');
  expect(getSearchTexts(device)).toEqual(Array(5).fill('night'));
  expect(await isTyping(device)).toBe(true);

  await press('ArrowDown', 'ArrowRight', 'ArrowRight');
  const card = await focus();
  expect(card).toMatch(/^VIDEO_LIST-search-VOD-bucket-.*-2$/);
  await press('Enter');
  await expect.poll(focus).toMatch(/-play$/);
  await press('Escape');
  await expect.poll(focus).toBe(card);
  await press('ArrowUp', 'ArrowRight');
  expect(await focus()).toBe('SEARCH_INPUT');
});

test('a failed search can be retried, and late results of an earlier search are ignored', async () => {
  const device = await openSearch();
  const { page, press, focus, demo } = device;
  demo.world.faults.add({ path: QUERIES, status: 503, times: 5 });
  await press(...'night', 'Enter');
  await page.waitForSelector('text=Sorry, something went wrong');
  await press('ArrowDown');
  expect(await focus()).toBe('ERROR_BUTTON');

  demo.world.faults.add({ path: QUERIES, delay: 2000, times: 5 });
  const late = page.waitForResponse((response) =>
    Boolean(response.request().postData()?.includes('"night"')),
  );
  await press('Enter');
  await expect.poll(() => getSearchTexts(device).length).toBe(10);
  // The focus must return to the search field, so that another press doesn't open a result.
  expect(await focus()).toBe('SEARCH_INPUT');
  await press(...' train', 'Enter');
  await page.waitForSelector('text=Night Train to Veldermere');
  await late;
  await press('ArrowDown');
  expect(await focus()).toMatch(/^VIDEO_LIST-search-VOD-bucket/);
  expect(await page.getByText('Night Crossing').count()).toBe(0);
});
