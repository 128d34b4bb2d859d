import { expect, test } from 'vitest';
import { openScene } from '../../test/scene';
import { withTelevision } from '../../test/television';

withTelevision();

test.each([
  ['leads across empty space if it is enabled for Android', true, 'GUIDED'],
  ['has no effect by default, except on Apple TV', false, 'ONE'],
])('a guide %s', async (_, isEnabledForAndroid, to) => {
  const { scene, press, setFocus, focus } = await openScene();
  await scene.evaluate(({ draw, control, at, guided }, isEnabledForAndroid) => {
    draw(control('ONE', at(0, 0)), guided({ isEnabledForAndroid }));
  }, isEnabledForAndroid);
  await setFocus('ONE');
  await press('ArrowRight');
  expect(await focus()).toBe(to);
});
