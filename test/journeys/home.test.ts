import { expect, test } from 'vitest';
import { turnOn, withTelevision } from '../television';

withTelevision();

test('back asks before it leaves; Cancel stays on the same card, OK goes to the home screen', async () => {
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

test('Home needs nothing but the address that it came from', async () => {
  const elsewhere: string[] = [];
  const { page } = await turnOn({
    before: ({ context, demo }) =>
      context.route('**', (route) => {
        if (route.request().url().startsWith(demo.address)) return route.continue();
        elsewhere.push(route.request().url());
        return route.abort();
      }),
  });
  await page.waitForSelector('[data-focus-key]:focus');
  await page.waitForFunction(
    () => document.images.length > 10 && [...document.images].every(({ complete }) => complete),
  );
  const missing = await page.evaluate(() => ({
    pictures: [...document.images].filter(({ naturalWidth }) => naturalWidth === 0).length,
    fonts: [...document.fonts].filter(({ status }) => status === 'error').length,
  }));
  expect(missing).toEqual({ pictures: 0, fonts: 0 });
  expect(elsewhere).toEqual([]);
});

test('the start asks for Home once, by the size of the screen', async () => {
  const { page, demo } = await turnOn();
  await page.waitForSelector('text=New films');
  // Long enough for a second request to be seen.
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

test('a service that lets nobody in leaves a message, a way on and the way to sign in', async () => {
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

test('going along a row never loses the focus and brings the whole row, each page once', async () => {
  const { page, press, focus, demo } = await turnOn();
  await page.waitForSelector('text=New films');
  const goDown = async () => {
    await press('ArrowDown');
    return focus();
  };
  await expect.poll(goDown, { interval: 250 }).toContain('VIDEO_LIST-home-new');

  const cards = new Set<string | undefined>();
  const goOn = async () => {
    await press('ArrowRight');
    return cards.add(await focus()).size;
  };
  // The row begins with eight cards.
  await expect.poll(goOn).toBeGreaterThan(12);
  expect(cards).not.toContain(undefined);

  const path = '/api/v4/content/home/bucket/';
  const pages = demo.world.log.entries.filter((entry) => entry.path.startsWith(path));
  const asked = pages.map((entry) => `${entry.path} ${entry.query.lastSeen}`);
  expect(asked.length).toBeGreaterThan(0);
  expect(new Set(asked).size).toBe(asked.length);
});
