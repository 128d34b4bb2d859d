import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { withTelevision } from '../../../test/television';
import { openTestPage } from '../../../test/testPage';

withTelevision();

test.each([
  ['after a countdown', 4100, []],
  ['when the viewer presses the button', 0, ['Enter']],
])('the teaser displays the next video and starts it %s', async (_, wait, keys) => {
  const { page, press, takeRecords } = await openTestPage({ isIsolated: true });
  const testPage = await runInPage<typeof import('../../../test/pages/aroundPlayer')>(
    page,
    `import('/test/pages/aroundPlayer.tsx')`,
  );
  await page.clock.install();
  await testPage.evaluate(({ render, teaser, records }) =>
    render(
      teaser({
        data: { id: 2, type: 'VOD', title: 'The storm', description: 'Nobody sleeps.' },
        onPress: (...given: unknown[]) => void records.push(`next with ${given.length}`),
      }),
    ),
  );
  expect(await page.textContent('#root')).toMatch(/The storm.*Nobody sleeps\./);
  await page.clock.runFor(wait);
  await press(...keys);
  expect(await takeRecords()).toEqual(['next with 0']);
});
