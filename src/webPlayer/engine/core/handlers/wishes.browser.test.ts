/*
 * Checks that what the viewer does while a live stream loads overrides the load request, for HLS
 * and both DASH engines. Each case loads the stream twice in the same player, with opposite
 * wishes, and compares the pause state and the broadcast time reached.
 */
import { expect, test } from 'vitest';
import type { Package } from '../../../../../test/pages/webPlayer';
import type { Format } from '../../../../../test/streams';
import { withTelevision } from '../../../../../test/television';
import { openWebPlayer } from '../../../../../test/webPlayer';

withTelevision();

test.each<[string, Format, ...Package[]]>([
  ['HLS', 'hls'],
  ['one DASH engine', 'dash', ['dash/addDashHandlerAsync', 'addDashHandlerAsync']],
  ['the other DASH engine', 'dash', ['shaka/addShakaHandlerAsync', 'addShakaHandlerAsync']],
])('%s: a live stream begins as the viewer wants it last', async (_, format, ...packages) => {
  const { address, player, toldOf } = await openWebPlayer(packages);
  /** Loads what was on air an hour ago. Meanwhile the viewer wants something else. */
  const load = (autoplay: 'YES' | 'NO', wish: 'pause' | 'play', minutesAgo: number) =>
    player.evaluate(
      (player, [url, autoplay, wish, minutesAgo]) => {
        const before = (minutes: number) => new Date(Date.now() - minutes * 60_000);
        // The wishes are expressed as soon as the video element exists, which is before `load` has
        // finished.
        player.once('HANDLER_ELEMENT_CREATED', () => {
          player[wish]();
          // For 0, `&&` passes on the number 0 itself, so the player gets a position instead of a
          // date.
          player.seekTo(minutesAgo && before(minutesAgo));
          player.nudge(-10);
        });
        return player.load({ source: { url }, autoplay, startFrom: before(60) });
      },
      [address('hours', format), autoplay, wish, minutesAgo] as const,
    );
  const state = () =>
    player.evaluate((player) => {
      const onAir = Number(player.getStartDate()) + player.getCurrentTime() * 1000;
      // Rounding to minutes hides the nudge of 10 seconds and the loading time: 10 minutes and 10
      // seconds still count as 10.
      const minutesAgo = Math.round((Date.now() - onAir) / 60_000);
      return { isPaused: player.getIsPaused(), minutesAgo };
    });

  await load('YES', 'pause', 10);
  await expect.poll(state).toEqual({ isPaused: true, minutesAgo: 10 });
  // Autoplay was requested, but the pause came first, so playback must not even begin briefly.
  expect(await toldOf('PLAY')).toEqual([]);
  await load('NO', 'play', 0);
  await expect.poll(state).toEqual({ isPaused: false, minutesAgo: 0 });
});
