import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { withTelevision } from '../../../test/television';
import { openTestPage } from '../../../test/testPage';
import { waitForRender } from '../../../test/waiting';

withTelevision();

type Page = typeof import('../../../test/pages/aroundPlayer');

/**
 * Opens a page whose videos have one chapter each, with the name of the video as its title. The
 * chapters of the video "late" are delayed, and the video "bare" has none. The first request for the
 * titles of "flaky" fails.
 */
async function open() {
  const { page } = await openTestPage();
  const testPage = await runInPage<Page>(page, `import('/test/pages/aroundPlayer.tsx')`);
  const requests: string[] = [];
  let answerLate = () => {};
  const late = new Promise<void>((resolve) => {
    answerLate = resolve;
  });
  await page.route('**/tracks/*/*', async (route) => {
    const [video = '', file = ''] = route.request().url().split('/').slice(-2);
    const isFirst = !requests.includes(`${video} ${file}`);
    requests.push(`${video} ${file}`);
    if (video === 'flaky' && file === 'titles' && isFirst) return route.fulfill({ status: 503 });
    if (video === 'late') await late;
    const cues = video === 'bare' ? '' : `00:00.000 --> 01:00.000\n${video}`;
    await route.fulfill({ body: `WEBVTT\n\n${cues}` });
  });
  return {
    requests,
    answerLate: () => answerLate(),
    /**
     * Renders the chapters of a video. Each call passes a new object, even for the same video: the
     * Redux store also creates a new object after each change.
     */
    play: (video: string) =>
      testPage.evaluate(({ render, chapters }, video) => {
        const [titles, thumbnails] = ['titles', 'stills'].map((file) => `/tracks/${video}/${file}`);
        render(chapters({ titles, thumbnails }));
      }, video),
    titles: () => page.textContent('[data-testid=titles]'),
    /** Waits until earlier responses have been received and rendered, by sending one more request. */
    async waitForResponses() {
      await page.evaluate(() => fetch('/'));
      await waitForRender(page);
    },
  };
}

test('a late response with the chapters of the previous video is ignored', async () => {
  const { play, titles, answerLate, waitForResponses } = await open();
  await play('first');
  await expect.poll(titles).toBe('first');
  await play('late');
  await expect.poll(titles).toBe('');
  await play('second');
  await expect.poll(titles).toBe('second');
  answerLate();
  await waitForResponses();
  expect(await titles()).toBe('second');
});

test('chapters are requested once, even if the video has none', async () => {
  const { play, requests, waitForResponses } = await open();
  await play('bare');
  await play('bare');
  await waitForResponses();
  await play('bare');
  await waitForResponses();
  expect(requests.sort()).toEqual(['bare stills', 'bare titles']);
});

test('chapters whose download has failed are requested again when the data of the video changes', async () => {
  const { play, titles, requests, waitForResponses } = await open();
  await play('flaky');
  await waitForResponses();
  expect(requests).toHaveLength(2);
  await expect.poll(() => play('flaky').then(titles)).toBe('flaky');
  await play('flaky');
  await waitForResponses();
  expect(requests).toHaveLength(4);
});
