import { expect, test } from 'vitest';
import { mockClipboard } from '../../../../test/clipboard';
import { runInPage } from '../../../../test/runInPage';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';
import { engines } from '../../../../test/webPlayer';

withTelevision();

const messages: Record<string, string> = {
  HLS: 'HLS Error: networkError - manifestLoadError.',
  DASH: 'Dash Error: DOWNLOAD_ERROR_ID_MANIFEST_CODE - ',
  Shaka: 'TOTAL_FAILURE: bad http status 404.',
};

test.each(engines)(
  '%s: a missing manifest is logged once, without its URL',
  async (name, format, packages) => {
    const { streamUrl, load, page, press } = await openControls(
      [['components/ErrorModal', 'ConnectedErrorModal']],
      packages,
    );
    const log = page.locator('.tk-error-modal');
    const url = streamUrl('film', format, format === 'hls' ? 'missing.m3u8' : 'missing.mpd');
    await load(url);
    await press('Shift+M');
    await log.getByText('Copy').waitFor();
    const lines = await log.locator('.tk-error-modal__message').allInnerTexts();
    expect(lines).toEqual([expect.stringContaining(messages[name] ?? '')]);
    expect(lines[0]).not.toContain('/media/');
  },
);

test('the back key closes the log and nothing else', async () => {
  const { focus, page, press } = await openControls([
    ['components/PlayPause', 'ConnectedPlayPause'],
    ['components/ErrorModal', 'ConnectedErrorModal'],
  ]);
  const log = page.locator('.tk-error-modal');
  const remote = await runInPage<typeof import('../../../platform/remote')>(
    page,
    `import('/src/platform/remote.ts')`,
  );
  await remote.evaluate(({ onUnclaimedBackKey }) => {
    onUnclaimedBackKey(() => {
      document.title = 'left';
      return true;
    });
  });
  for (const key of ['Escape', 'Backspace', 'Shift+M']) {
    await press('Shift+M');
    await log.getByText('No Errors!').waitFor();
    expect(await log.locator('button').count()).toBe(1);
    await press(key);
    await expect.poll(() => log.isVisible()).toBe(false);
    expect(await focus()).toBe('PLAYER_CONTROL_PLAY_PAUSE');
  }
  expect(await page.title()).toBe('');
  await press('Escape');
  await expect.poll(() => page.title()).toBe('left');
});

test('a log that is rendered after the video was loaded contains the errors from then on', async () => {
  const { streamUrl, addControls, load, page, player, press } = await openControls([]);
  const clipboard = await mockClipboard(page);
  await page.route('**/*.m4s', (route) => route.abort());
  load(streamUrl('film'));
  await page.waitForRequest('**/*.m4s');
  await addControls([['components/ErrorModal', 'ConnectedErrorModal']]);
  const log = page.locator('.tk-error-modal');
  await press('Shift+M');
  await log.getByText('HLS Error: networkError - fragLoadError.').first().waitFor();
  await page.unroute('**/*.m4s');

  await player.evaluate((player) => {
    const message = 'Without a key from https://tv.test/film?ticket=7 nobody sees it.';
    player.emit('ERROR', { type: 'UNKNOWN', message });
  });
  const line = 'UNKNOWN: Without a key from https://tv.test nobody sees it.';
  await log.getByText(line, { exact: true }).waitFor();
  await log.getByText('Copy').click();
  await log.getByText('Copied!').waitFor();
  const [latest] = JSON.parse(await clipboard.text());
  expect(latest).toMatchObject({ errorType: 'UNKNOWN', message: line.slice('UNKNOWN: '.length) });
  await log.getByText('Clear').click();
  await log.getByText('No Errors!').waitFor();
});
