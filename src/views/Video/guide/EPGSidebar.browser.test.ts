import { expect, test } from 'vitest';
import { channels } from '../../../../demo/catalogue/channels';
import { DAY } from '../../../../demo/core/clock';
import {
  moveFocusTo,
  moveFocusToPlayerButton,
  turnOnAtRow,
  waitForPlayback,
} from '../../../../test/playing';
import { runInPage } from '../../../../test/runInPage';
import { evening, withTelevision } from '../../../../test/television';
import { openTestPage } from '../../../../test/testPage';

withTelevision();

test('the guide beside a channel displays the selected day, and a press retries a failed request', async () => {
  const device = await turnOnAtRow('live');
  await moveFocusTo(`-${channels[0]?.eventId}-`, 'ArrowRight', device);
  await device.press('Enter');
  await waitForPlayback(device);
  await moveFocusToPlayerButton('PLAYER_CONTROL_CALENDAR', 'ArrowRight', device);
  await device.press('Enter');
  await expect.poll(device.focus).toBe('EPG_HEADER_TAB-today');
  const rows = device.page.locator('[data-focus-key^=EPG_CARD]');
  await expect.poll(() => rows.first().textContent()).toContain('LIVE NOW');

  device.demo.world.faults.add({ path: '/api/v4/epg', status: 503, times: 1 });
  await device.press('ArrowRight', 'Enter');
  await device.page.getByText('No content available').waitFor();
  expect(await rows.count()).toBe(0);
  await device.press('Enter');
  const tomorrow = new Date(evening + DAY).toLocaleDateString('en-US', {
    weekday: 'long',
  });
  await expect.poll(() => rows.nth(1).textContent()).toContain(tomorrow);

  await device.press('ArrowDown');
  expect(await device.focus()).toMatch(/^EPG_CARD/);
  await device.press('Escape');
  await expect.poll(device.focus).toBe('PLAYER_CONTROL_CALENDAR');
});

test('a programme is marked as live while it is on air', async () => {
  const { page } = await openTestPage({ isIsolated: true });
  const testPage = await runInPage<typeof import('../../../../test/pages/aroundPlayer')>(
    page,
    `import('/test/pages/aroundPlayer.tsx')`,
  );
  await page.clock.install({ time: 0 });
  await page.clock.pauseAt(10_000);
  await testPage.evaluate(({ render, programmeRow }) =>
    render(programmeRow({ id: 1, title: 'Tea', startTime: 20_000, duration: 30 })),
  );
  const isMarked = async () => (await page.textContent('#root'))?.includes('LIVE');
  const seen: unknown[] = [];
  for (const wait of [9000, 2000, 28_000, 2000]) {
    await page.clock.runFor(wait);
    seen.push(await isMarked());
  }
  expect(seen).toEqual([false, true, true, false]);
});
