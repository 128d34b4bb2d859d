import { expect, test } from 'vitest';
import { seePlaying } from '../../../test/playing';
import { turnOn, withTelevision } from '../../../test/television';

withTelevision();

test('the page of the player plays each kind of stream, and says which', {
  timeout: 60_000,
}, async () => {
  const set = await turnOn({ path: '/player.html' });
  const { page } = set;
  const chosen = () => page.locator('[aria-current]').allTextContents();
  await seePlaying(set);
  expect(await chosen()).toEqual(['Film', 'DASH']);
  await page.locator('nav').waitFor({ state: 'hidden' });

  // The choices are there while it rests, and a key that is held pauses once.
  for (const _ of ['pressed', 'held']) await page.keyboard.down(' ');
  await page.keyboard.up(' ');
  await page.getByLabel('Captions').selectOption('German (Germany)');
  const captions = () =>
    page.evaluate(() => {
      const { textTracks = [] } = document.querySelector('video') ?? {};
      return Array.from(textTracks).find(({ mode }) => mode === 'showing')?.language;
    });
  await expect.poll(captions).toBe('de-DE');

  for (const choice of ['Live channel', 'DASH on the second engine', 'Sound alone', 'HLS']) {
    await page.getByRole('link', { name: choice, exact: true }).click();
    await seePlaying(set);
    expect(await chosen()).toContain(choice);
    await set.press(' ');
  }
  const status = page.getByRole('status');
  await expect.poll(() => status.textContent()).toBe('This programme has no picture.');

  await page.goto(`${set.demo.address}/player.html?case=parts&engine=shaka`);
  await seePlaying(set);
  await set.press('ArrowRight');
  await expect.poll(() => status.textContent()).toBe('Advertisement 1 of 2');
});

test('the page says in words what went wrong, and does not take it back', async () => {
  const { page } = await turnOn({
    path: '/player.html',
    before: ({ page }) => page.route('**/*.m4s', (route) => route.fulfill({ status: 404 })),
  });
  const status = page.getByRole('status');
  await expect.poll(() => status.textContent()).toMatch(/^A part of this video did not arrive: \w/);
  await page.locator('nav').waitFor();
});
