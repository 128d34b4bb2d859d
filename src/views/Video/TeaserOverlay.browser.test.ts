import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openScene } from '../../../test/scene';
import { withTelevision } from '../../../test/television';

withTelevision();

test.each([
  ['after a countdown', 4100, []],
  ['when the viewer presses the button', 0, ['Enter']],
])('the teaser displays the next video and starts it %s', async (_, wait, keys) => {
  const { page, press, told } = await openScene({ isIsolated: true });
  const around = (await page.evaluateHandle(`import('/test/pages/aroundPlayer.tsx')`)) as JSHandle<
    typeof import('../../../test/pages/aroundPlayer')
  >;
  await page.clock.install();
  await around.evaluate(({ draw, teaser, told }) =>
    draw(
      teaser({
        data: { id: 2, type: 'VOD', title: 'The storm', description: 'Nobody sleeps.' },
        onPress: (...given: unknown[]) => void told.push(`next with ${given.length}`),
      }),
    ),
  );
  expect(await page.textContent('#root')).toMatch(/The storm.*Nobody sleeps\./);
  await page.clock.runFor(wait);
  await press(...keys);
  expect(await told()).toEqual(['next with 0']);
});
