/*
 * Drives the context menu in a real page together with the play/pause button, so that placement,
 * focus and the clipboard can be checked as a viewer meets them. Each test opens its own device
 * through `openMenu`, loads a film or a live stream where it needs one, and then acts by mouse or
 * keys. Closing and looping happen with a delay, so those results are polled, while counts and
 * texts are read at once.
 */
import { expect, test } from 'vitest';
import { mockClipboard } from '../../../../test/clipboard';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';
import type { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

async function openMenu(...given: Parameters<typeof openWebPlayer>) {
  const device = await openControls(
    [
      ['components/PlayPause', 'ConnectedPlayPause'],
      ['contextMenu/ContextMenu', 'ConnectedContextMenu'],
    ],
    ...given,
  );
  const { page } = device;
  /** For each right click, whether the browser opens its own menu. */
  const shown = await page.evaluateHandle(() => {
    const shown: boolean[] = [];
    // The event bubbles to the window last, after the menu's own listener on the player, so
    // `defaultPrevented` is already final here.
    window.addEventListener('contextmenu', (event) => shown.push(!event.defaultPrevented));
    // The handle keeps pointing at this array in the page, so a later `jsonValue()` also contains
    // the clicks made in between.
    return shown;
  });
  const menu = page.locator('.tk-context-menu');
  return {
    ...device,
    menu,
    // A string matches any part of the text, so 'Copied!' also finds 'Copy stream URL - Copied!'.
    row: (text: string) => menu.getByText(text),
    rightClick: (x: number, y: number) => page.mouse.click(x, y, { button: 'right' }),
    shown,
    clipboard: await mockClipboard(page),
  };
}

test('a right click opens the menu at the pointer, and a second one opens the menu of the browser', async () => {
  const device = await openMenu();
  const { streamUrl, clipboard, focus, load, menu, page, press, rightClick, row, shown } = device;
  await rightClick(300, 200);
  expect(await menu.boundingBox()).toMatchObject({ x: 300, y: 200 });
  await row('Powered by Tavik v').click();
  // The item is disabled here, and Playwright would wait for it to become enabled without `force`.
  await row('Toggle Stats').click({ force: true });
  expect(await row('Toggle Stats').getAttribute('aria-disabled')).toBe('true');
  // Nothing is loaded yet, so both copy items render nothing, and the label at the end is a `div`
  // rather than a button.
  expect(await menu.locator('button').allInnerTexts()).toEqual(['Loop video', 'Toggle Stats']);
  expect(await menu.isVisible()).toBe(true);
  await rightClick(600, 600);
  await expect.poll(() => menu.isVisible()).toBe(false);
  expect(await shown.jsonValue()).toEqual([false, true]);

  const url = streamUrl('film');
  await load(url);
  // The items are rendered while the menu is closed, so wait for the element to exist, not to be
  // visible.
  await row('Copy stream URL').waitFor({ state: 'attached' });
  await rightClick(1915, 1075);
  const box = await menu.boundingBox();
  // The menu keeps 8 pixels from the edge: 1920 - 8 = 1912 and 1080 - 8 = 1072, although the
  // pointer is at 1915, 1075.
  expect(box && [box.x + box.width, box.y + box.height].map(Math.round)).toEqual([1912, 1072]);
  await clipboard.allow(false);
  await row('Copy stream URL').click();
  // A refused copy neither confirms nor closes, so the menu is still open for the key presses
  // below.
  expect(await row('Copied!').count()).toBe(0);
  await clipboard.allow(true);
  await press('ArrowDown', 'ArrowUp', 'Enter');
  await row('Copy stream URL - Copied!').waitFor();
  expect(await clipboard.text()).toBe(url);
  await expect.poll(() => menu.isVisible()).toBe(false);
  expect(await row('Copied!').count()).toBe(0);
  expect(await focus()).toBe('PLAYER_CONTROL_PLAY_PAUSE');

  await rightClick(300, 200);
  await page.mouse.click(900, 600);
  await expect.poll(() => menu.isVisible()).toBe(false);
  await rightClick(300, 200);
  await press('Escape');
  await expect.poll(() => menu.isVisible()).toBe(false);
});

test('a film can be repeated endlessly', async () => {
  const { streamUrl, load, player, position, rightClick, row, waitForPlayback, getEventTypes } =
    await openMenu();
  await load(streamUrl('film'));
  await rightClick(300, 200);
  await row('Loop video').click();
  // Start one second before the end, so that ENDED comes soon.
  await player.evaluate((player) => player.seekTo(player.getDuration() - 1));
  await expect.poll(getEventTypes).toContain('ENDED');
  await expect.poll(position).toBeLessThan(100);
  await waitForPlayback();
  await rightClick(300, 200);
  // The tick is still there after the menu was closed and reopened, because closing doesn't
  // unmount the item.
  expect(await row('Loop video').locator('svg').count()).toBe(1);
});

test('the menu of a live stream has statistics and the IMA stream ID, but cannot repeat the stream', async () => {
  // `as const` makes the tuple readonly, hence the spread into a new array below.
  const dai = ['core/plugins/advertising/GoogleImaDaiPlugin', 'addGoogleImaDai'] as const;
  const device = await openMenu([[...dai]], { debug: { enabled: true } });
  const { streamUrl, clipboard, load, menu, page, player, rightClick, row } = device;
  await load(streamUrl('live'));
  await row('Copy stream URL').waitFor({ state: 'attached' });
  await player.evaluate((player) => {
    const plugin = player.getPluginByName('googleImaDai') as unknown as {
      emit: (type: string, payload: object) => void;
    };
    for (const streamId of ['stream-7', '']) {
      // Emitting on the plugin itself reaches the subscription of `CopyImaStreamId` without
      // waiting for IMA.
      plugin.emit('LOADED', { originalEvent: { getStreamData: () => ({ streamId }) } });
    }
  });
  await rightClick(300, 200);
  expect(await menu.locator('button').allInnerTexts()).toEqual([
    'Copy stream URL',
    'Toggle Stats',
    'Copy IMA Stream ID',
  ]);
  await row('Copy IMA Stream ID').click();
  expect(await clipboard.text()).toBe('stream-7');
  await row('Toggle Stats').click();
  // Check that no menu covers the statistics.
  await page.locator('.tk-debug__copy').click({ trial: true });
  expect(await menu.isVisible()).toBe(false);
});
