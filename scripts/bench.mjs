import { gzipSync } from 'node:zlib';
import { timeFolds } from './benchStore.mjs';
import { findChromium, missingChromium } from './chromium.mjs';
import { stop } from './ready.mjs';

const executablePath = findChromium();
if (!executablePath) stop(missingChromium);

const { buildClient } = await import('./build.mjs');
await buildClient();
const { runnerImport } = await import('vite');
const { startDemo } = (await runnerImport('./demo/server.ts')).module;
const { chromium } = await import('playwright-core');

const MOVES = 200;
/**
 * Along a row and back, and on to the next: what a viewer does who looks around. Not as far as the
 * cards that are asked for only when the viewer rests.
 */
const walk = Array.from({ length: MOVES }, (_, index) => {
  const step = index % 21;
  if (step === 20) return index % 84 < 42 ? 'ArrowDown' : 'ArrowUp';
  return step % 10 < 5 ? 'ArrowRight' : 'ArrowLeft';
});
/** The part of it that ends where it began. */
const round = walk.slice(0, 84);

/** How long the client shows its splash on purpose. */
const WAITS = 3000;

const demo = await startDemo();
const browser = await chromium.launch({
  executablePath,
  args: ['--autoplay-policy=no-user-gesture-required'],
});

const atShare = (values, share) =>
  [...values].sort((a, b) => a - b)[Math.ceil(values.length * share) - 1];
const print = (name, value, unit, aim) =>
  console.log(
    `${name.padEnd(58)}${value.toFixed(value < 10 ? 1 : 0).padStart(6)} ${unit}${aim && `   aim ${aim}`}`,
  );

/** Home, or in its place a page that no menu leads to. */
async function open(slowdown, section = 'home') {
  const context = await browser.newContext({ viewport: { width: 1920, height: 1080 } });
  // Not by a route of Playwright's: the browser would then load every picture anew.
  await context.addInitScript((section) => {
    const { fetch } = globalThis;
    globalThis.fetch = (address, options) =>
      fetch(address.replace('/content/home', `/content/${section}`), options);
  }, section);
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  const slowDown = (rate) => session.send('Emulation.setCPUThrottlingRate', { rate });
  await slowDown(slowdown);
  const started = performance.now();
  await page.goto(demo.address);
  await page.waitForSelector('[data-focus-key]:focus');
  const start = performance.now() - started - WAITS;
  const scripts = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .map(({ name }) => name)
      .filter((name) => name.endsWith('.js')),
  );
  // The first row is short: the walk begins below it.
  for (let row = 0; row < 2; row++) await page.keyboard.press('ArrowDown');
  await page.waitForTimeout(2000);
  return { page, session, slowDown, start, scripts, close: () => context.close() };
}

/** Milliseconds from each key press to the frame that shows it. */
const timeMoves = (page, moves = walk) =>
  page.evaluate(async (keys) => {
    const times = [];
    const channel = new MessageChannel();
    const nextFrame = () =>
      new Promise((resolve) =>
        requestAnimationFrame(() => {
          // A message that is sent while a frame is made arrives after that frame.
          channel.port1.onmessage = resolve;
          channel.port2.postMessage(0);
        }),
      );
    for (const key of keys) {
      const pressed = performance.now();
      const target = document.activeElement ?? document.body;
      target.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));
      await nextFrame();
      times.push(performance.now() - pressed);
      target.dispatchEvent(new KeyboardEvent('keyup', { key, bubbles: true }));
      await new Promise((resolve) => setTimeout(resolve, 60));
    }
    return times;
  }, moves);

/** Down so many rows, of which the last may still have to come. */
async function goDown(page, rows) {
  const focused = () => page.evaluate(() => document.activeElement?.dataset.focusKey);
  for (let row = 0, presses = 0; row < rows; presses++) {
    if (presses > 10 * rows) throw new Error(`No row came after ${await focused()}`);
    const before = await focused();
    await page.keyboard.press('ArrowDown', { delay: 50 });
    if ((await focused()) !== before) row++;
  }
}

/** From the press on a card to the video's first picture, and from a press while it plays to its rest. */
async function timePlayback(page) {
  // The key is let go before the press counts.
  const first = await page.evaluate(async () => {
    const target = document.activeElement;
    const key = { key: 'Enter', bubbles: true, cancelable: true };
    target.dispatchEvent(new KeyboardEvent('keydown', key));
    const pressed = performance.now();
    target.dispatchEvent(new KeyboardEvent('keyup', key));
    // Pictures of other rows may move, too, but without a sound.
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

async function memoryOf({ page, session }) {
  await page.waitForTimeout(500);
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  return usedSize / 2 ** 20;
}

print(
  'A page of 15 cards into a store of 5,000, median',
  atShare(await timeFolds(), 0.5),
  'ms',
  '1',
);
for (const slowdown of [1, 6]) {
  const home = await open(slowdown);
  const speed = slowdown === 1 ? 'full speed' : `slowed ${slowdown}×`;
  const times = await timeMoves(home.page);
  print(`Key press to the next frame, ${speed}, median`, atShare(times, 0.5), 'ms', '');
  print(
    `Key press to the next frame, ${speed}, 95th percentile`,
    atShare(times, 0.95),
    'ms',
    slowdown === 1 ? '' : '33',
  );
  print(
    `Start to a focused card, 3 s of splash aside, ${speed}`,
    home.start,
    'ms',
    slowdown === 1 ? '1000' : '',
  );
  if (slowdown === 1) {
    print(`Memory after ${MOVES} moves`, await memoryOf(home), 'MB', '60');
    await timeMoves(home.page);
    print(`Memory after ${MOVES} more`, await memoryOf(home), 'MB', 'no more');
    const sizes = await Promise.all(
      home.scripts.map(async (address) => gzipSync(await (await fetch(address)).text()).length),
    );
    print(
      'Script before the first screen, compressed',
      sizes.reduce((a, b) => a + b, 0) / 1024,
      'KB',
      '250',
    );
  }
  await home.close();
}

const playing = await open(1);
const { first, pause } = await timePlayback(playing.page);
print('Press on a card to the first picture', first, 'ms', '1000');
print('Key press to the paused picture', pause, 'ms', '33');
await playing.close();

// As many rows as a page will ever have, of 50 cards each.
const wall = await open(1, 'wall');
for (const [row, way] of [
  [3, 0],
  [98, 95],
]) {
  await goDown(wall.page, way);
  await wall.slowDown(6);
  const times = await timeMoves(wall.page, round);
  await wall.slowDown(1);
  const place = `Row ${row} of 100`;
  print(`${place}: key press, slowed 6×, 95th percentile`, atShare(times, 0.95), 'ms', '33');
  print(`${place}: memory`, await memoryOf(wall), 'MB', '60');
}
await browser.close();
await demo.close();
process.exit();
