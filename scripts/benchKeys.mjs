import { setTimeout } from 'node:timers/promises';

/** How long the client takes to answer the arrow keys, beside a page that has nothing else to do. */

const arrows = (direction, count = 1) => Array(count).fill(`Arrow${direction}`);
const there = (steps) => [...arrows('Right', steps), ...arrows('Left', steps)];

/** What a viewer does who looks around: down the page, along two of its rows, and back to the top. */
const around = (along) => [
  ...arrows('Down', 2),
  ...along,
  ...arrows('Down', 3),
  ...along,
  ...arrows('Up', 5),
];

/** Down Home and up again, between its rows. */
export const rowWalk = [...arrows('Down', 6), ...arrows('Up', 6)];
/** Along one of its rows. */
export const stepsAlong = there(4);

/** Not as far as the cards that are asked for only when the viewer rests. */
export const cardWalk = around(there(4));
/** Some programmes fill a row alone: from there one step leads to its end. */
export const guideWalk = around([...there(1), ...there(1)]);

/** Through rows of three. */
export const gridWalk = around(there(2));

/** From the buttons past the seasons to the episodes, and back. */
export const titleWalk = [
  ...arrows('Down'),
  ...there(2),
  ...arrows('Down'),
  ...there(4),
  ...arrows('Up', 2),
];

/** Through the chapters beside a film. */
export const chapterWalk = [...arrows('Down', 4), ...arrows('Up', 4)];

/** Between two keys, in milliseconds: as quick as a viewer who knows the way. */
const PACE = 120;

const pageOfBox = (motion) => `data:text/html,
  <body style="background: black">
  <div style="width: 300px; height: 200px; background: white; ${motion}"></div>
  <script>
    let steps = 0;
    addEventListener('keydown', () => {
      document.querySelector('div').style.transform = 'translateX(' + (++steps % 5) * 100 + 'px)';
    });
  </script>`;

/** The least that any page needs: a key moves a box. */
export const floorPage = pageOfBox('');
/** As lists move. While anything glides, the frame of a key waits for the beat of the screen. */
export const glidingPage = pageOfBox('transition: transform 220ms');

/** To run in a page before its own scripts. */
export function noteKeyTimes() {
  globalThis.keyTimes = [];
  const note = ({ key, timeStamp }) => keyTimes.push({ key, time: performance.now() - timeStamp });
  // The frame of the key is on the screen when the next one begins.
  const onKeyDown = (event) =>
    requestAnimationFrame(() => requestAnimationFrame(() => note(event)));
  addEventListener('keydown', onKeyDown, true);
}

/** Milliseconds from each key to its frame on the screen. */
export async function timeKeys(page, keys) {
  await page.evaluate(() => {
    keyTimes.length = 0;
  });
  for (const key of keys) {
    const pace = setTimeout(PACE);
    await page.keyboard.press(key);
    await pace;
  }
  await page.waitForFunction((count) => keyTimes.length === count, keys.length);
  return page.evaluate(() => keyTimes);
}

/** Between two keys of a viewer who looks at each card: what waits for a pause is done, too. */
const REST = 350;

/**
 * Milliseconds of script that each key costs, with all that follows from it. Only the time on the
 * processor counts, whatever else the machine does.
 */
export async function timeScript({ page, session }, keys, rounds = 4) {
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const read = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return 1000 * metrics.find(({ name }) => name === 'ScriptDuration').value;
  };
  let start = 0;
  for (let round = 0; round <= rounds; round++) {
    // In the first round, cards come for the first time.
    if (round === 1) start = await read();
    for (const key of keys) {
      await page.keyboard.press(key);
      await setTimeout(REST);
    }
  }
  return ((await read()) - start) / (rounds * keys.length);
}

/** Walks on each page in turn, so that all of them see the machine at its best and at its worst. */
export async function compareKeyTimes(walks, rounds) {
  const times = walks.map(() => []);
  for (let round = 0; round < rounds; round++) {
    for (const [index, { page, keys }] of walks.entries()) {
      times[index].push(...(await timeKeys(page, keys)));
    }
  }
  return times;
}
