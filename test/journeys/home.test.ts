import { expect, test } from 'vitest';
import { turnOn, withTelevision } from '../television';

withTelevision();

test('the back key asks whether to exit: Cancel returns to the card, OK to the home screen of the device', async () => {
  const { page, press, focus } = await turnOn();
  await page.waitForSelector('[data-focus-key]:focus');
  await press('ArrowRight');
  const card = await focus();

  await press('Escape');
  expect(await page.textContent('dialog')).toBe('Are you sure you want to exit?OKCancel');
  await press('ArrowRight', 'Enter');
  expect(await focus()).toBe(card);

  await press('Escape', 'Enter');
  await page.waitForURL('**/home-screen.html');
  await page.waitForSelector('a:focus');
  await press('Enter');
  await page.waitForSelector('[data-focus-key]:focus');
});

test('Home loads everything from its own server', async () => {
  const otherServers: string[] = [];
  const { page } = await turnOn({
    before: ({ context, demo }) =>
      context.route('**', (route) => {
        if (route.request().url().startsWith(demo.address)) return route.continue();
        otherServers.push(route.request().url());
        return route.abort();
      }),
  });
  await page.waitForSelector('[data-focus-key]:focus');
  await page.waitForFunction(
    () => document.images.length > 10 && [...document.images].every(({ complete }) => complete),
  );
  const missing = await page.evaluate(() => ({
    images: [...document.images].filter(({ naturalWidth }) => naturalWidth === 0).length,
    fonts: [...document.fonts].filter(({ status }) => status === 'error').length,
  }));
  expect(missing).toEqual({ images: 0, fonts: 0 });
  expect(otherServers).toEqual([]);
});

test('Home is requested once, with the numbers of rows and cards that fit on the screen', async () => {
  const { page, demo } = await turnOn();
  await page.waitForSelector('text=New films');
  // Wait long enough for a second request.
  await page.waitForTimeout(1500);
  const first = demo.world.log
    .requestsTo('/api/v4/content/home')
    .filter(({ query }) => !query.lastSeen);
  expect(first.map(({ query }) => query)).toEqual([
    {
      bpp: '4',
      rpp: '8',
      bspp: '20',
      displaySectionLinkBuckets: 'SHOW',
      displayEpgBuckets: 'HIDE',
      displayEmptyBucketShortcuts: 'SHOW',
      displayGeoblocked: 'SHOW',
    },
  ]);
});

test('if the service is unavailable, the viewer can retry or sign in', async () => {
  const { page, press, focus, demo } = await turnOn({
    before: ({ demo }) => demo.world.faults.add({ path: '/api/*', status: 503 }),
  });
  await expect.poll(focus).toBe('ERROR_BUTTON-tryAgain-home');
  await press('ArrowRight');
  expect(await focus()).toBe('ERROR_BUTTON-signIn-home');

  demo.world.faults.clear();
  await press('ArrowLeft', 'Enter');
  await page.waitForSelector('text=New films');
});

test('moving along a row never loses the focus, and loads each page of the row once', async () => {
  const { page, press, focus, demo } = await turnOn();
  await page.waitForSelector('text=New films');
  const goDown = async () => {
    await press('ArrowDown');
    return focus();
  };
  await expect.poll(goDown, { interval: 250 }).toContain('VIDEO_LIST-home-new');

  const cards = new Set<string | undefined>();
  const moveRight = async () => {
    await press('ArrowRight');
    return cards.add(await focus()).size;
  };
  // Move beyond the first eight cards, which are loaded with Home.
  await expect.poll(moveRight).toBeGreaterThan(12);
  expect(cards).not.toContain(undefined);

  const path = '/api/v4/content/home/bucket/';
  const pages = demo.world.log.entries.filter((entry) => entry.path.startsWith(path));
  const requests = pages.map((entry) => `${entry.path} ${entry.query.lastSeen}`);
  expect(requests.length).toBeGreaterThan(0);
  expect(new Set(requests).size).toBe(requests.length);
});
