import { expect, test } from 'vitest';
import { withTelevision } from '../../../../../test/television';
import { openWebPlayer } from '../../../../../test/webPlayer';
import type { Player } from '../Player';

withTelevision();

test('the overlay shows the current values, and opens again with the next player of the page', async () => {
  const config = { debug: { enabled: true, updateInterval: 50 } };
  const { demo, load, page, player, press } = await openWebPlayer([], config);
  const panel = page.locator('.tk-debug__panel');
  await load(`${demo.address}/media/clips/city.mp4`);
  await press('Shift+D');
  await expect.poll(() => panel.innerText()).toMatch(/Native\s+Current Time\s+1\.\d\ds/);

  await player.evaluate((player) => {
    player.getRootElement().addEventListener('click', () => player.pause());
  });
  await page.getByRole('button', { name: 'Copy' }).click();
  expect(await player.evaluate((player) => player.getIsPaused())).toBe(false);
  expect(await page.locator(':focus').innerText()).toBe('Copied');

  const next = await player.evaluateHandle((player, config) => {
    player.destroy();
    if (document.querySelector('.tk-debug'))
      throw new Error('The overlay of the destroyed player is still there');
    return new (player.constructor as typeof Player)('videoplayer', config);
  }, config);
  await panel.waitFor();
  await press('Shift+D');
  expect(await panel.count()).toBe(0);
  await next.evaluate((player) => player.destroy());
});
