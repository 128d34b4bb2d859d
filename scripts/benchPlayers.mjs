import { resolve } from 'node:path';
import { build } from 'vite';

const FOLDER = resolve('node_modules/.cache/ktx-tv/bench');
const PAGE = 'scripts/benchPlayers.html';
const ROUNDS = 40;

/** The engines of the player, and the kind of stream that each plays. */
const engines = { dash: 'dash', shaka: 'dash', hls: 'hls' };

/**
 * How long each engine takes to the first picture, in the player and alone on a page, in milliseconds.
 * All take turns, since no machine is equally quick all the time.
 */
export async function timePlayers(browser, { startDemo, streamsOf }) {
  const options = { outDir: FOLDER, emptyOutDir: true, rolldownOptions: { input: PAGE } };
  await build({ logLevel: 'error', build: options });
  const demo = await startDemo({ root: FOLDER });
  const address = streamsOf(demo);

  async function open(name, way) {
    const page = await browser.newPage();
    await page.goto(`${demo.address}/${PAGE}`);
    const begin = await page.evaluateHandle(([name, way]) => bench[way](name), [name, way]);
    const url = address('film', engines[name]);
    const time = () => begin.evaluate((begin, url) => bench.timeFirstPicture(begin, url), url);
    // The first time, the code has to come.
    await time();
    return { time, times: [], close: () => page.close() };
  }
  const ways = [];
  for (const name of Object.keys(engines)) {
    for (const way of ['playerWith', 'engineAlone']) ways.push(await open(name, way));
  }
  for (let round = 0; round < ROUNDS; round++) {
    // Whoever comes after a heavy one has it harder.
    for (const { time, times } of round % 2 ? ways : ways.toReversed()) times.push(await time());
  }
  await Promise.all(ways.map(({ close }) => close()));
  await demo.close();
  return Object.keys(engines).map((name, index) => {
    const [inPlayer, alone] = ways.slice(2 * index).map(({ times }) => times);
    return { name, inPlayer, alone };
  });
}
