/*
 * Checks the seek bar in a real browser, in two settings. The first tests render a bar on its own
 * test page, where `records` collects what the bar reports, to check its arithmetic and dragging.
 * The last test uses the connected bar with a real player, to check key presses, preview images
 * and the volume slider beside it.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { openModules, withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';
import type { BifPlugin } from '../../engine/core/plugins/BifPlugin';
import type { SeekBarProps } from './SeekBar';

withTelevision();

type TestPage = typeof import('../../../../test/pages/seekBar');

/**
 * Local storage belongs to an origin. The direction is therefore written after `openModules` has
 * opened a page, and before the test page loads from the same origin.
 */
async function openBar(direction = 'ltr') {
  const device = await openModules();
  await device.page.evaluate((kept) => localStorage.setItem('textDirection', kept), direction);
  await device.page.goto(new URL('/test/pages/seekBar.html', device.page.url()).href);
  const testPage = await runInPage<TestPage>(device.page, `import('/test/pages/seekBar.tsx')`);
  return { ...device, testPage };
}

const breakAt = (startTime: number, isWatched = false) => [{ startTime, duration: 20, isWatched }];
const ad = 'tk-seek-bar__ad';

/**
 * Each case has a name, the props and the expected results. A collapsed break from 30 to 50 leaves
 * 80 seconds of content on a bar of 100 seconds, so its marker is at 30 / 80 = 0.375. The middle
 * of that bar is second 40 of the content, which is second 60 of the stream, because the 20
 * seconds of the break are added again. An uncollapsed break keeps its share instead: position 0.3
 * and size 0.2.
 */
const cases: [string, Omit<SeekBarProps, 'currentTime'>, object][] = [
  [
    'a break takes space on the bar',
    { seekable: { start: 0, end: 100 }, breaks: breakAt(30) },
    {
      markers: [{ className: ad, position: 0.3, size: 0.2 }],
      labels: ['0:00', '0:50', '1:40'],
      records: ['to 50', 'at 0.5'],
    },
  ],
  [
    'a collapsed break is a point on the bar',
    { seekable: { start: 0, end: 100 }, breaks: breakAt(30, true), collapseBreaks: true },
    {
      markers: [{ className: `${ad} ${ad}--watched`, position: 0.375, size: 0 }],
      labels: ['0:00', '0:40', '1:20'],
      records: ['to 60', 'at 0.5'],
    },
  ],
  [
    'a break before the seekable range has no marker',
    { seekable: { start: 100, end: 200 }, breaks: breakAt(50), collapseBreaks: true },
    { markers: [], labels: ['1:20', '2:10', '3:00'], records: ['to 150', 'at 0.5'] },
  ],
  [
    'a break that began before the seekable range has a shorter marker',
    { seekable: { start: 40, end: 140 }, breaks: breakAt(30) },
    { markers: [{ className: ad, position: 0, size: 0.1 }] },
  ],
  [
    'times count from the start of the bar',
    { seekable: { start: 1000, end: 1600 }, displayRelativeTime: true },
    { labels: ['0:00', '5:00', '10:00'], records: ['to 1300', 'at 0.5'] },
  ],
  [
    'all times have hours if the last one has',
    { seekable: { start: 0, end: 3600 } },
    { labels: ['0:00:00', '0:30:00', '1:00:00'] },
  ],
];

test('positions on the bar correspond to times of the stream', async () => {
  const { testPage } = await openBar();
  for (const [name, props, expected] of cases) {
    const seen = await testPage.evaluate(({ render, records }, props) => {
      const bar = render({ ...props, currentTime: 0 });
      // Reports the time to seek to first ("to 50") and the value on the bar second ("at 0.5").
      // `splice(0)` below empties the list, so that the next case starts without old records.
      bar.handleDragEnd(0.5);
      return {
        markers: bar.getMarkers(),
        labels: [0, 0.5, 1].map(bar.getTooltipLabel),
        records: records.splice(0),
      };
    }, props);
    // Results that a case leaves out are not compared.
    expect(seen, name).toMatchObject(expected);
  }
  const values = await testPage.evaluate(({ render }) =>
    [
      { start: 10, end: 20 },
      { start: 5, end: 5 },
    ].map((seekable) => {
      // Times outside the range are clamped: with 10 to 20, second 5 gives 0, 15 gives 0.5 and 30
      // gives 1. The empty range from 5 to 5 divides by zero, and second 5 itself gives 0 / 0,
      // which must become 0 and not NaN.
      const bar = render({ currentTime: 0, seekable });
      return [0, 5, 15, 30].map((second) => bar.getValueFromStreamTime(second));
    }),
  );
  expect(values).toEqual([
    [0, 0, 0.5, 1],
    [0, 0, 1, 1],
  ]);
});

// In right-to-left text, the bar starts at the right edge. A pointer at a quarter of the width
// from the left is then at 0.75.
test.each([
  ['ltr', 0.25],
  ['rtl', 0.75],
])(
  'a drag seeks to the position under the pointer (text direction: %s)',
  async (direction, place) => {
    const { page, testPage } = await openBar(direction);
    await testPage.evaluate(({ render }) =>
      render({ currentTime: 0, seekable: { start: 0, end: 100 } }),
    );
    const bar = page.getByRole('slider');
    const { x, y, width, height } =
      (await bar.boundingBox()) ?? expect.fail('The seek bar has no size');
    const pointAt = (share: number) => page.mouse.move(x + width * share, y + height / 2);
    const tooltip = page.locator('.tk-slider__tooltip');

    // The middle is the same place in both text directions, so these expectations need no `place`.
    await pointAt(0.5);
    await expect.poll(() => tooltip.textContent()).toBe('0:50');
    await tooltip.locator('img[src="50.jpg"]').waitFor();
    await page.mouse.down();
    // Move the pointer off the bar: the drag must continue.
    await page.mouse.move(x + width * 0.25, y + 300);
    await expect.poll(() => bar.getAttribute('aria-valuenow')).toBe(String(place * 100));
    const getRecords = () => testPage.evaluate(({ records }) => records);
    // Dragging moves only the knob. The seek must wait until the button is released.
    expect(await getRecords()).toEqual([]);
    await page.mouse.up();
    expect(await getRecords()).toEqual([`to ${place * 100}`, `at ${place}`]);

    // Drag again. This would fail if the first drag had selected text, because the browser would then
    // drag the text.
    await pointAt(0.4);
    await page.mouse.down();
    await pointAt(0.5);
    await page.mouse.up();
    // Skips the two records of the first drag.
    expect((await getRecords()).slice(2)).toEqual(['to 50', 'at 0.5']);
  },
);

test('the bar previews where a key press seeks, and volume keys do not seek', async () => {
  const { load, streamUrl, waitForPlayback, page, press, focus, player, position } =
    await openControls(
      [
        ['components/Volume', 'ConnectedVolume', { isAlwaysShown: true }],
        ['components/SeekBar', 'ConnectedSeekBar'],
      ],
      [['core/plugins/BifPlugin', 'addBif']],
    );
  await load(streamUrl('film'));
  await waitForPlayback();
  const tooltip = page.locator('.tk-slider__tooltip');
  await press('ArrowRight', 'ArrowRight', 'ArrowRight');
  // The tooltip must already show the target of the three presses, about 30 seconds, while the
  // position of the video is polled afterwards because it may follow later.
  expect(await tooltip.textContent()).toMatch(/^0:00:3\d$/);
  await expect.poll(position).toBeGreaterThan(30);
  await tooltip.waitFor({ state: 'hidden' });

  // Expect preview images to appear and disappear with their video, even if the pointer doesn't move.
  const preview = tooltip.locator('img');
  await page.locator('.tk-seek-bar').hover();
  await tooltip.waitFor();
  // No preview images have been loaded yet, so the tooltip has only its text.
  expect(await preview.count()).toBe(0);
  // This function runs in the page, so it can't use variables of the test. The URL is passed as an
  // argument.
  await player.evaluate(
    async (player, url) => {
      const pictures = await (await fetch(url)).arrayBuffer();
      (player.getPluginByName('bif') as BifPlugin).loadBif(new Uint8Array(pictures));
    },
    streamUrl('film', 'texts', 'previews.bif'),
  );
  await preview.waitFor();
  await load(streamUrl('film'));
  // Loading a video again must drop the old images, although the pointer still rests on the bar.
  await preview.waitFor({ state: 'detached' });

  await press('ArrowUp', 'ArrowRight');
  expect(await focus()).toBe('PLAYER_VOLUME');
  const volume = () => player.evaluate((player) => [player.getVolume(), player.getIsMuted()]);
  // Three steps down and one up, each of 0.1, turn the volume from 1 to 0.8.
  await press('ArrowLeft', 'ArrowLeft', 'ArrowLeft', 'ArrowRight');
  expect(await volume()).toEqual([0.8, false]);
  expect(await position()).toBeLessThan(40);

  const mute = page.getByRole('button', { name: 'Mute' });
  const unmute = page.getByRole('button', { name: 'Unmute' });
  await mute.click();
  // Muting keeps the volume, so the next key press continues from 0.8 and also unmutes.
  expect(await volume()).toEqual([0.8, true]);
  await press('ArrowRight');
  expect(await volume()).toEqual([0.9, false]);
  // Turn the volume down to 0. Unmuting must then set a volume that the viewer can hear.
  for (let step = 0; step < 9; step++) await press('ArrowLeft');
  // Nine steps lead from 0.9 to 0. The player isn't muted then, yet the button must offer "Unmute"
  // for the click below.
  expect(await volume()).toEqual([0, false]);
  await unmute.click();
  expect(await volume()).toEqual([0.5, false]);
});
