import {
  boxPage,
  cardWalk,
  chapterWalk,
  compareKeyTimes,
  glidingBoxPage,
  gridWalk,
  guideWalk,
  recordKeyTimes,
  rowWalk,
  stepsAlong,
  timeKeys,
  timeScript,
  titleWalk,
} from './benchKeys.mjs';
import { timePlayers } from './benchPlayers.mjs';
import { measureScripts } from './benchScripts.mjs';
import { timeReducer } from './benchStore.mjs';
import { findChromium, televisionArguments } from './chromium.mjs';
import { provideChromium } from './provideChromium.mjs';

provideChromium();

const { buildClient } = await import('./build.mjs');
await buildClient();
const { runnerImport } = await import('vite');
const { startDemo, signInWithFavourites, createStreamUrls } = (
  await runnerImport('./scripts/benchViewer.ts')
).module;
const { chromium } = await import('playwright-core');

/** Factor by which the processor is slowed down to simulate a cheap television. */
const SLOWDOWN = 6;

/** Time that the client displays its splash screen on purpose, in milliseconds. */
const SPLASH_DURATION_MS = 3000;

const realm = {
  // The page of favourites only exists while watchlists are disabled.
  watchlistsEnabled: false,
  // Skip the choice of a profile: a signed-in viewer gets to Home at once.
  profileConfiguration: { status: 'NONE' },
};
const demo = await startDemo({ realm });
const browser = await chromium.launch({
  executablePath: findChromium(),
  args: televisionArguments,
});

const percentile = (values, share) =>
  [...values].sort((a, b) => a - b)[Math.ceil(values.length * share) - 1];
const format = (value) => value.toFixed(value < 10 ? 1 : 0).padStart(6);
const print = (name, value, unit, aim) =>
  console.log(`${name.padEnd(58)}${format(value)} ${unit}${aim && `   aim ${aim}`}`);

async function openPage(address) {
  const context = await browser.newContext({ viewport: { width: 1920, height: 1080 } });
  await context.addInitScript(recordKeyTimes);
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  const slowDown = (rate) => session.send('Emulation.setCPUThrottlingRate', { rate });
  return { page, session, slowDown, go: () => page.goto(address), close: () => context.close() };
}

/** Opens Home. With `section`, Home displays the rows of another page, which may have no menu entry. */
async function open(slowdown, section = 'home', address = demo.address) {
  const { page, slowDown, go, ...rest } = await openPage(address);
  // Replace `fetch` rather than use a Playwright route, which would disable the browser's cache of
  // images.
  await page.addInitScript((section) => {
    const { fetch } = globalThis;
    globalThis.fetch = (address, options) =>
      fetch(address.replace('/content/home', `/content/${section}`), options);
  }, section);
  await slowDown(slowdown);
  const started = performance.now();
  await go();
  await page.waitForSelector('[data-focus-key]:focus');
  const start = performance.now() - started - SPLASH_DURATION_MS;
  await page.waitForTimeout(2000);
  return { page, slowDown, start, ...rest };
}

/** Moves the focus down by a number of rows. Presses again while the next row is still loading. */
async function goDown(page, rows) {
  const focused = () => page.evaluate(() => document.activeElement?.dataset.focusKey);
  for (let row = 0, presses = 0; row < rows; presses++) {
    if (presses > 10 * rows) throw new Error(`No row came after ${await focused()}`);
    const before = await focused();
    await page.keyboard.press('ArrowDown', { delay: 50 });
    if ((await focused()) !== before) row++;
  }
}

async function walkAround(page) {
  for (let round = 0; round < 8; round++) await timeKeys(page, cardWalk);
}

/** Opens the page of the focused title. */
async function openCard(page) {
  await page.keyboard.press('Enter');
  await page.waitForSelector('[data-focus-key$=play]:focus');
}

/** Opens the page of the first title in the given row of Home. */
async function openFirst(row, page) {
  const focused = (part) =>
    page.evaluate((part) => document.activeElement?.dataset.focusKey?.includes(part), part);
  while (!(await focused(`-home-${row}-`))) await goDown(page, 1);
  await openCard(page);
}

/** Starts a film and opens its list of chapters. */
async function openChapters(page) {
  await openFirst('new', page);
  await page.keyboard.press('Enter');
  await page.waitForSelector('[data-focus-key=PLAYER_CONTROL_ANNOTATION]', { state: 'attached' });
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowRight', 'ArrowRight', 'ArrowRight']) {
    await page.keyboard.press(key, { delay: 50 });
  }
  await page.keyboard.press('Enter');
  await page.waitForSelector('[data-focus-key^=ANNOTATION_CARD]:focus');
  await page.waitForTimeout(2000);
}

/** Signs in a viewer with 200 favourites and moves the focus to the middle of them. */
async function openFavourites() {
  const opened = await openPage(demo.address);
  const { page } = opened;
  await page.addInitScript(
    ({ authorisationToken, refreshToken }) =>
      Object.assign(localStorage, { authToken: authorisationToken, refresh: refreshToken }),
    signInWithFavourites(demo.world, 200),
  );
  await opened.go();
  const goTo = async (key, arrow) => {
    await page.waitForSelector('[data-focus-key]:focus');
    while (!(await page.$(`[data-focus-key^=${key}]:focus`))) {
      await page.keyboard.press(arrow, { delay: 50 });
    }
  };
  await goTo('SIDE_NAV_BAR', 'ArrowLeft');
  await goTo('SIDE_NAV_BAR-ACCOUNT', 'ArrowDown');
  await page.keyboard.press('Enter');
  // The account page first displays the viewing history. Wait for its cards: they may take the focus.
  await page.waitForSelector('[data-focus-key^=HISTORY_VIDEO_CARD]');
  await page.waitForTimeout(500);
  await goTo('SIDE_NAV_BAR', 'ArrowLeft');
  await goTo('SIDE_NAV_BAR-FAVOURITE', 'ArrowDown');
  await page.keyboard.press('Enter');
  await goTo('FAVOURITE_VIDEO_CARD', 'ArrowRight');
  const rows = Math.ceil(200 / 3);
  await goDown(page, rows - 1);
  for (let row = 0; row < rows / 2; row++) await page.keyboard.press('ArrowUp', { delay: 50 });
  await page.waitForTimeout(2000);
  return opened;
}

const directions = ['Down', 'Up', 'Right', 'Left'];

/** Prints how fast each page answers the arrow keys, compared with a page that only moves a box. */
async function comparePages(walks, rounds) {
  const boxes = [floor, gliding].map(({ page }) => ({ page, keys: cardWalk }));
  const [least, glide, ...others] = await compareKeyTimes([...boxes, ...walks], rounds);
  const percentilesOf = (times) => [0.5, 0.95].map((share) => percentile(times, share));
  const [floorTimes, glideTimes] = [least, glide].map((times) =>
    percentilesOf(times.map(({ time }) => time)),
  );
  const printTimes = (name, shares, aim = '') =>
    console.log(`${name.padEnd(52)}${shares.map(format).join('')} ms${aim}`);
  printTimes('A page that only moves a box', floorTimes);
  printTimes('A page where the box glides', glideTimes);
  const [median, slowest] = floorTimes;
  const aim = `   aim ${format(1.5 * median).trim()} and ${format(2.5 * slowest).trim()}`;
  for (const [index, { name }] of walks.entries()) {
    for (const direction of directions) {
      const times = others[index].filter(({ key }) => key === `Arrow${direction}`);
      if (times.length === 0) continue;
      printTimes(`${name}, ${direction}`, percentilesOf(times.map(({ time }) => time)), aim);
    }
  }
}

/**
 * Measures the time from the key press that starts a video to its first frame, and from the next key
 * press to the paused frame.
 */
async function timePlayback(page) {
  // Dispatch both events directly: the client only starts the video when the key is released.
  const first = await page.evaluate(async () => {
    const target = document.activeElement;
    const key = { key: 'Enter', bubbles: true, cancelable: true };
    target.dispatchEvent(new KeyboardEvent('keydown', key));
    const pressed = performance.now();
    target.dispatchEvent(new KeyboardEvent('keyup', key));
    // Ignore previews of cards: they are muted.
    const isPlaying = (video) => !video.muted && video.currentTime > 0 && video.videoWidth > 0;
    while (![...document.querySelectorAll('video')].some(isPlaying)) {
      await new Promise(requestAnimationFrame);
    }
    return performance.now() - pressed;
  });
  await page.waitForTimeout(4000);
  const pause = await page.evaluate(async () => {
    const video = [...document.querySelectorAll('video')].find(({ muted }) => !muted);
    const target = document.activeElement ?? document.body;
    const key = { key: 'Enter', bubbles: true, cancelable: true };
    const pressed = performance.now();
    target.dispatchEvent(new KeyboardEvent('keydown', key));
    target.dispatchEvent(new KeyboardEvent('keyup', key));
    while (!video.paused) await new Promise(requestAnimationFrame);
    await new Promise(requestAnimationFrame);
    return performance.now() - pressed;
  });
  return { first, pause };
}

/**
 * Measures how fast films start and pause. Each film is the first one that a new browser session plays.
 */
async function timeFilms(addresses, rounds) {
  const times = addresses.map(() => []);
  for (let round = 0; round < rounds; round++) {
    for (const [index, address] of addresses.entries()) {
      const { page, close } = await open(1, 'home', address);
      await openFirst('new', page);
      // The client ignores a second press right after the one that opened the page.
      await page.waitForTimeout(500);
      times[index].push(await timePlayback(page));
      await close();
    }
  }
  return times.map((films) => {
    const median = (name) =>
      percentile(
        films.map((film) => film[name]),
        0.5,
      );
    return { first: median('first'), pause: median('pause') };
  });
}

async function memoryOf({ page, session }) {
  await page.waitForTimeout(500);
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  return usedSize / 2 ** 20;
}

print(
  'A page of 15 cards into a store of 5,000, median',
  percentile(await timeReducer(), 0.5),
  'ms',
  '1',
);
const home = await open(1);
print('Start to a focused card, 3 s of splash aside', home.start, 'ms', '1000');
print(
  'Script before the first screen, compressed',
  await measureScripts(browser, demo.address),
  'KB',
  '250',
);
await walkAround(home.page);
print('Memory after 200 moves', await memoryOf(home), 'MB', '60');
await walkAround(home.page);
print('Memory after 200 more', await memoryOf(home), 'MB', 'no more');
await goDown(home.page, 2);
print('Script of a step from row to row', await timeScript(home, rowWalk), 'ms', '8');
print('Script of a step along a row', await timeScript(home, stepsAlong), 'ms', '5');
await home.close();

process.env.PLATFORM = 'webos';
const webosFolder = 'node_modules/.cache/ktx-tv/bench-webos';
await buildClient(webosFolder);
const otherDemo = await startDemo({ root: webosFolder, realm });
const [native, web] = await timeFilms([demo.address, otherDemo.address], 5);
await otherDemo.close();
print('Key press to the first frame of a film', native.first, 'ms', '1000');
print('… in the web player', web.first, 'ms', format(native.first).trim());
print('Key press to the paused frame', native.pause, 'ms', '33');
print('… in the web player', web.pause, 'ms', '33');

console.log('\nLoad to the first frame in the web player');
for (const { name, inPlayer, alone } of await timePlayers(browser, {
  startDemo,
  createStreamUrls,
})) {
  const [median, least] = [inPlayer, alone].map((times) => percentile(times, 0.5));
  const aim = format(1.1 * least).trim();
  print(`${name}; the engine alone: ${format(least).trim()} ms`, median, 'ms', aim);
}
console.log();

const [floor, gliding] = await Promise.all([boxPage, glidingBoxPage].map(openPage));
for (const box of [floor, gliding]) {
  await box.go();
  await box.slowDown(SLOWDOWN);
}
const slowHome = await open(SLOWDOWN);
print(`Start to a focused card, slowed ${SLOWDOWN}×`, slowHome.start, 'ms', '');
const guide = await open(SLOWDOWN, 'guide');
const title = await open(SLOWDOWN);
await openFirst('series', title.page);
await title.page.waitForTimeout(2000);
console.log(`\nKey press to the screen, slowed ${SLOWDOWN}×: median and 95th percentile`);
await comparePages(
  [
    { name: 'Home', page: slowHome.page, keys: cardWalk },
    { name: 'Guide', page: guide.page, keys: guideWalk },
    { name: 'Title page', page: title.page, keys: titleWalk },
  ],
  8,
);
await slowHome.close();
await guide.close();
await title.close();

// Measure this page alone: playing the film keeps the processor busy.
const film = await open(1);
await openChapters(film.page);
await film.slowDown(SLOWDOWN);
await comparePages([{ name: 'Chapters beside a film', page: film.page, keys: chapterWalk }], 5);
await film.close();

const favourites = await openFavourites();
await favourites.slowDown(SLOWDOWN);
await comparePages([{ name: '200 favourites', page: favourites.page, keys: gridWalk }], 5);
await favourites.close();

// The longest page that is to be expected: 100 rows of 50 cards each.
const wall = await open(1, 'wall');
for (const [row, way] of [
  [3, 2],
  [95, 92],
]) {
  await goDown(wall.page, way);
  await wall.slowDown(SLOWDOWN);
  await comparePages([{ name: `Row ${row} of 100`, page: wall.page, keys: cardWalk }], 3);
  await wall.slowDown(1);
  print(`Row ${row} of 100: memory`, await memoryOf(wall), 'MB', '60');
}
await browser.close();
await demo.close();
process.exit();
