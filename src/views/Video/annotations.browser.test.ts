import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { drawn } from '../../../test/rest';
import { openScene } from '../../../test/scene';
import { withTelevision } from '../../../test/television';

withTelevision();

type Page = typeof import('../../../test/pages/aroundPlayer');

/** Each video has one chapter of its own name, but for one that has none. */
async function open() {
  const { page } = await openScene();
  const around = (await page.evaluateHandle(
    `import('/test/pages/aroundPlayer.tsx')`,
  )) as JSHandle<Page>;
  const asked: string[] = [];
  let answerLate = () => {};
  const late = new Promise<void>((resolve) => {
    answerLate = resolve;
  });
  await page.route('**/tracks/*/*', async (route) => {
    const [video = '', file = ''] = route.request().url().split('/').slice(-2);
    asked.push(`${video} ${file}`);
    if (video === 'late') await late;
    const cues = video === 'bare' ? '' : `00:00.000 --> 01:00.000\n${video}`;
    await route.fulfill({ body: `WEBVTT\n\n${cues}` });
  });
  return {
    asked,
    answerLate: () => answerLate(),
    /** Brings a new record each time. */
    play: (video: string) =>
      around.evaluate(({ draw, chapters }, video) => {
        const [titles, thumbnails] = ['titles', 'stills'].map((file) => `/tracks/${video}/${file}`);
        draw(chapters({ titles, thumbnails }));
      }, video),
    titles: () => page.textContent('[data-testid=titles]'),
    /** Whoever asks last is answered last: until then, all others are, and their answers are drawn. */
    async arrival() {
      await page.evaluate(() => fetch('/'));
      await drawn(page);
    },
  };
}

test('each video has its own chapters, also when those of the one before come late', async () => {
  const { play, titles, answerLate, arrival } = await open();
  await play('first');
  await expect.poll(titles).toBe('first');
  await play('late');
  await expect.poll(titles).toBe('');
  await play('second');
  await expect.poll(titles).toBe('second');
  answerLate();
  await arrival();
  expect(await titles()).toBe('second');
});

test('the chapters are asked for once, also when there are none', async () => {
  const { play, asked, arrival } = await open();
  await play('bare');
  await play('bare');
  await arrival();
  await play('bare');
  await arrival();
  expect(asked.sort()).toEqual(['bare stills', 'bare titles']);
});
