import { expect, test } from 'vitest';
import { channels } from '../../../../demo/catalogue/channels';
import { channelOf, publish } from '../../../../demo/families/realtime';
import { realmChangesOf } from '../../../../demo/records/realmDocument';
import { moveFocusTo, turnOnAtRow, waitForPlayback } from '../../../../test/playing';
import { runInPage } from '../../../../test/runInPage';
import { withTelevision } from '../../../../test/television';
import { openTestPage } from '../../../../test/testPage';

withTelevision();

type Page = typeof import('../../../../test/pages/aroundPlayer');

/** Opens a page on which the first of two videos plays. The clock is stopped: tests move it forward. */
async function open() {
  const { page } = await openTestPage({ isIsolated: true });
  const testPage = await runInPage<Page>(page, `import('/test/pages/aroundPlayer.tsx')`);
  await page.clock.install({ time: 0 });
  await page.clock.pauseAt(1000);
  await testPage.evaluate(({ render, viewerId, setViewer }) => {
    setViewer({ sub: 'anna|7' });
    render(viewerId({ id: 1, type: 'VOD' }));
  });
  return { page, testPage, shown: () => page.textContent('#root') };
}

test.each<[string, (device: Awaited<ReturnType<typeof open>>) => unknown]>([
  ['after its duration', ({ page }) => page.clock.runFor(3000)],
  [
    'when another video starts',
    ({ testPage }) =>
      testPage.evaluate(({ render, viewerId }) => render(viewerId({ id: 2, type: 'VOD' }))),
  ],
  [
    'when the viewer signs out',
    ({ testPage }) => testPage.evaluate(({ setViewer }) => void setViewer()),
  ],
])('the id over the video disappears %s', async (_, end) => {
  const device = await open();
  await device.testPage.evaluate(({ vcid }) => {
    vcid.sendMessage({ video: 1, duration: 3 });
    vcid.tokenReads[0]?.({ sub: 'anna|7' });
  });
  await expect.poll(device.shown).toBe('anna');
  await device.page.clock.runFor(2900);
  expect(await device.shown()).toBe('anna');
  await end(device);
  await expect.poll(device.shown).toBe('');
});

test('a moving id starts at the top end and changes its position every five seconds', async () => {
  const { page, testPage, shown } = await open();
  await testPage.evaluate(({ vcid }) => {
    Math.random = () => 0.99;
    vcid.sendMessage({ position: 'DYNAMIC', duration: 60 });
    vcid.tokenReads[0]?.({ sub: 'anna|7' });
  });
  await expect.poll(shown).toBe('anna');
  const place = async () => {
    const { x = 0, y = 0 } = (await page.getByText('anna').boundingBox()) ?? {};
    return [x > 1200 ? 'end' : 'middle', y < 200 ? 'top' : 'middle'];
  };
  await page.clock.runFor(4900);
  expect(await place()).toEqual(['end', 'top']);
  await page.clock.runFor(200);
  await expect.poll(place).toEqual(['middle', 'middle']);
});

test('the latest message applies, even if an earlier one takes longer to handle', async () => {
  const { page, testPage, shown } = await open();
  await testPage.evaluate(({ vcid }) => {
    vcid.sendMessage({});
    vcid.sendMessage({ exidFormat: 'LONG' });
    vcid.sendMessage({ video: 2 });
    vcid.tokenReads[1]?.({ sub: 'anna|7' });
  });
  await expect.poll(shown).toBe('anna|7');
  await testPage.evaluate(({ vcid }) => vcid.tokenReads[0]?.({ sub: 'anna|7' }));
  await page.clock.runFor(100);
  expect(await shown()).toBe('anna|7');
});

test('the service displays the id over a channel, and the controls do not move it', async () => {
  const device = await turnOnAtRow('live', ({ demo }) => {
    realmChangesOf(demo).current = { vcidInjection: 'ENABLED' };
  });
  await moveFocusTo(`-${channels[0]?.eventId}-`, 'ArrowRight', device);
  await device.press('Enter');
  await waitForPlayback(device);
  const isHeard = () =>
    device.demo.world.log.entries.some(
      ({ path, query }) => path.includes(channelOf('vcid')) && Number(query.tt) > 0,
    );
  await expect.poll(isHeard).toBe(true);
  publish(device.demo.world, channelOf('vcid'), 'null');
  publish(device.demo.world, channelOf('vcid'), '{"position":"BOTTOM_LEFT","duration":60}');
  const id = device.page.getByTestId('viewer-id');
  const place = await id.locator('[dir]').boundingBox();
  await moveFocusTo('PLAY_PAUSE', 'ArrowDown', device);
  expect(await id.locator('[dir]').boundingBox()).toEqual(place);
  await device.page.locator('[data-shown=false]').waitFor();
  expect(await id.locator('[dir]').boundingBox()).toEqual(place);
  await device.press('Escape', 'Escape');
  await id.waitFor({ state: 'detached' });
});
