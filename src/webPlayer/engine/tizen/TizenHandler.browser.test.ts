import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { become, withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

type StandIn = typeof import('../../../../test/pages/avplay');

/** A player on a page of a set that brings a player of its own. */
async function openOnSet() {
  const opened = await openWebPlayer([['tizen/addTizenHandler', 'addTizenHandler']]);
  const set = (await opened.page.evaluateHandle(
    `import('/test/pages/avplay.ts')`,
  )) as JSHandle<StandIn>;
  return {
    ...opened,
    set,
    calls: () => set.evaluate(({ calls }) => calls.splice(0)),
    refused: () => set.evaluate(({ refused }) => refused),
  };
}

const film = 'https://tv.test/film.mpd';

test('a film plays on the set, and tells what a video element would', async () => {
  const { load, player, set, calls, toldOf, types, seePlaying } = await openOnSet();
  expect(await load(film, { startFrom: 20 })).toBeUndefined();
  await seePlaying();
  expect(await types()).toEqual(expect.arrayContaining(['LOAD_START', 'READY', 'PLAYING']));
  expect((await calls()).slice(0, 2)).toEqual([`open ${film}`, 'setDisplayRect 0 0 1920 1080']);
  expect((await toldOf('DURATION_CHANGE')).at(-1)).toMatchObject({ duration: 60, isLive: false });

  // One seek after another: the set takes the first and the last.
  await player.evaluate((player) =>
    Promise.all([30, 40, 50].map((position) => player.seekTo(position))),
  );
  expect((await calls()).filter((call) => call.startsWith('seekTo'))).toEqual([
    'seekTo 30000',
    'seekTo 50000',
  ]);
  await set.evaluate(({ avplay }) => avplay.moveTo(60_000));
  expect(await types()).toContain('ENDED');
  await player.evaluate((player) => player.play());
  await expect.poll(() => player.evaluate((player) => player.getIsPlaying())).toBe(true);
  expect(await player.evaluate((player) => player.getCurrentTime())).toBeLessThan(10);
});
