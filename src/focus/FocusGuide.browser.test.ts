/*
 * Checks that ArrowRight reaches the destination of a focus guide across empty space only if the
 * guide is enabled for Android; otherwise the guide renders just its children and the focus stays
 * on ONE.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../test/television';
import { openTestPage } from '../../test/testPage';

withTelevision();

test.each([
  ['moves the focus across empty space if it is enabled for Android', true, 'DESTINATION'],
  ['has no effect by default, except on Apple TV', false, 'ONE'],
])('a focus guide %s', async (_, isEnabledForAndroid, to) => {
  const { testPage, press, setFocus, focus } = await openTestPage();
  await testPage.evaluate(({ render, control, at, guideWithDestination }, isEnabledForAndroid) => {
    render(control('ONE', at(0, 0)), guideWithDestination({ isEnabledForAndroid }));
  }, isEnabledForAndroid);
  await setFocus('ONE');
  await press('ArrowRight');
  expect(await focus()).toBe(to);
});
