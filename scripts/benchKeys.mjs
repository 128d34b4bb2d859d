import { setTimeout } from 'node:timers/promises';

/** Measures how fast a page answers the arrow keys. */

const arrows = (direction, count = 1) => Array(count).fill(`Arrow${direction}`);
const backAndForth = (steps) => [...arrows('Right', steps), ...arrows('Left', steps)];

/** The keys of a viewer who looks around: down the page, along two of its rows and back to the top. */
const lookAround = (along) => [
  ...arrows('Down', 2),
  ...along,
  ...arrows('Down', 3),
  ...along,
  ...arrows('Up', 5),
];

/** Key presses that move the focus down six rows and up again. */
export const rowWalk = [...arrows('Down', 6), ...arrows('Up', 6)];
/** Key presses that move the focus along one row and back. */
export const stepsAlong = backAndForth(4);

/**
 * Key presses that stay within the cards that are already loaded. Near the end of a row, the client
 * would load more.
 */
export const cardWalk = lookAround(backAndForth(4));
/**
 * Key presses for the guide. They only move one step to the side, because some programmes fill the
 * visible part of their row.
 */
export const guideWalk = lookAround([...backAndForth(1), ...backAndForth(1)]);

/** Key presses for grids with three cards in a row. */
export const gridWalk = lookAround(backAndForth(2));

/** Key presses from the buttons of a title's page past its seasons to the episodes, and back. */
export const titleWalk = [
  ...arrows('Down'),
  ...backAndForth(2),
  ...arrows('Down'),
  ...backAndForth(4),
  ...arrows('Up', 2),
];

/** Key presses through the list of chapters beside a film. */
export const chapterWalk = [...arrows('Down', 4), ...arrows('Up', 4)];

/** Time between two key presses, in milliseconds: a fast viewer who knows the way. */
const KEY_INTERVAL_MS = 120;

const pageOfBox = (motion) => `data:text/html,
  <body style="background: black">
  <div style="width: 300px; height: 200px; background: white; ${motion}"></div>
  <script>
    let steps = 0;
    addEventListener('keydown', () => {
      document.querySelector('div').style.transform = 'translateX(' + (++steps % 5) * 100 + 'px)';
    });
  </script>`;

/** The fastest possible page, as a reference: each key press only moves a box. */
export const boxPage = pageOfBox('');
/**
 * Like `boxPage`, but the box glides. While something moves on the screen, the browser renders the
 * change of a key press only with the next frame.
 */
export const glidingBoxPage = pageOfBox('transition: transform 220ms');

/**
 * Records the time from each key press to the frame with its result. Runs in the page before the page's
 * own scripts.
 */
export function recordKeyTimes() {
  globalThis.keyTimes = [];
  const note = ({ key, timeStamp }) => keyTimes.push({ key, time: performance.now() - timeStamp });
  // The frame with the change is visible when the frame after it begins.
  const onKeyDown = (event) =>
    requestAnimationFrame(() => requestAnimationFrame(() => note(event)));
  addEventListener('keydown', onKeyDown, true);
}

/** Presses the keys. Returns the time from each press to the frame with its result, in milliseconds. */
export async function timeKeys(page, keys) {
  await page.evaluate(() => {
    keyTimes.length = 0;
  });
  for (const key of keys) {
    const pace = setTimeout(KEY_INTERVAL_MS);
    await page.keyboard.press(key);
    await pace;
  }
  await page.waitForFunction((count) => keyTimes.length === count, keys.length);
  return page.evaluate(() => keyTimes);
}

/**
 * Time between two key presses of a viewer who looks at each card, in milliseconds. Long enough for
 * work that the client postpones until the viewer pauses.
 */
const PAUSE_MS = 350;

/**
 * Returns the average time that scripts run for each key press, in milliseconds. Only processor time
 * counts, so that other programs on the machine don't change the result.
 */
export async function timeScript({ page, session }, keys, rounds = 4) {
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const read = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return 1000 * metrics.find(({ name }) => name === 'ScriptDuration').value;
  };
  let start = 0;
  for (let round = 0; round <= rounds; round++) {
    // Don't count the first round, in which cards are rendered for the first time.
    if (round === 1) start = await read();
    for (const key of keys) {
      await page.keyboard.press(key);
      await setTimeout(PAUSE_MS);
    }
  }
  return ((await read()) - start) / (rounds * keys.length);
}

/** Measures all pages in turn, so that a change in the machine's speed affects each of them. */
export async function compareKeyTimes(walks, rounds) {
  const times = walks.map(() => []);
  for (let round = 0; round < rounds; round++) {
    for (const [index, { page, keys }] of walks.entries()) {
      times[index].push(...(await timeKeys(page, keys)));
    }
  }
  return times;
}
