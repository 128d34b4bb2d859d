/*
 * Checks that the player describes the current film to the browser's media session, obeys its
 * pause action, and clears the description when destroyed.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

test('the set can show what plays, and pause it', async () => {
  const { demo, load, page, player, seePlaying } = await openWebPlayer([], {
    enableMediaSessions: true,
  });
  await page.evaluate(() => {
    const { mediaSession } = navigator;
    const handlers: Record<string, unknown> = {};
    Object.assign(window, { handlers });
    // The browser offers no way to read registered action handlers, so keep them in a global
    // object. This has to happen before the film loads and the player registers them.
    mediaSession.setActionHandler = (action, handler) => {
      handlers[action] = handler;
    };
  });
  const title = () => page.evaluate(() => navigator.mediaSession.metadata?.title);
  await load(`${demo.address}/media/clips/city.mp4`, { metadata: { title: 'City lights' } });
  await seePlaying();
  expect(await title()).toBe('City lights');
  // Passed as text, because `handlers` exists only in the page and is unknown to TypeScript.
  await page.evaluate('handlers.pause()');
  expect(await player.evaluate((player) => player.getIsPaused())).toBe(true);
  await player.evaluate((player) => player.destroy());
  expect(await title()).toBeUndefined();
});
