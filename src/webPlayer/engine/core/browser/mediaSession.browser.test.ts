/*
 * Plays one clip in two players on the same page and follows the title in the browser's media
 * session as the players come and go. The session's `setActionHandler` is replaced before the
 * first load, so that the test can call the registered `pause` action itself. The second player is
 * destroyed first, which has to bring back the first one's title.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../../test/television';
import { openWebPlayer } from '../../../../../test/webPlayer';
import type { Player } from '../Player';

withTelevision();

test('the device shows the current video and can pause it', async () => {
  const { demo, load, page, player, waitForPlayback } = await openWebPlayer([], {
    enableMediaSessions: true,
  });
  await page.evaluate(() => {
    const { mediaSession } = navigator;
    const handlers: Record<string, unknown> = {};
    Object.assign(window, { handlers });
    mediaSession.setActionHandler = (action, handler) => {
      handlers[action] = handler;
    };
  });
  const title = () => page.evaluate(() => navigator.mediaSession.metadata?.title);
  await load(`${demo.address}/media/clips/city.mp4`, { metadata: { title: 'City lights' } });
  await waitForPlayback();
  expect(await title()).toBe('City lights');
  // Play another video in a second player. The device must show the second video until the second
  // player is destroyed.
  const clip = `${demo.address}/media/clips/city.mp4`;
  const other = await player.evaluateHandle(async (player, url) => {
    const element = document.body.appendChild(document.createElement('div'));
    element.id = 'other';
    // The class comes from the existing player, because a type import leaves nothing to call in
    // the page.
    const other = new (player.constructor as typeof Player)('other', { enableMediaSessions: true });
    await other.load({ source: { url }, metadata: { title: 'Once more' } });
    return other;
  }, clip);
  await expect.poll(title).toBe('Once more');
  await other.evaluate((other) => other.destroy());
  expect(await title()).toBe('City lights');
  // Destroying the second player has registered the actions again, now for the first.
  await page.evaluate('handlers.pause()');
  expect(await player.evaluate((player) => player.getIsPaused())).toBe(true);
  await player.evaluate((player) => player.destroy());
  expect(await title()).toBeUndefined();
});
