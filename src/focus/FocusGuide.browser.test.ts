import { expect, test } from 'vitest';
import { openScene } from '../../test/scene';
import { withTelevision } from '../../test/television';

withTelevision();

test.each([
  ['leads across an empty place where it is wanted', true, 'GUIDED'],
  ['is not there on a set that finds the way itself', false, 'ONE'],
])('a guide %s', async (_, isEnabledForAndroid, to) => {
  const { scene, press, setFocus, focus } = await openScene();
  await scene.evaluate(({ draw, control, at, guided }, isEnabledForAndroid) => {
    draw(control('ONE', at(0, 0)), guided({ isEnabledForAndroid }));
  }, isEnabledForAndroid);
  await setFocus('ONE');
  await press('ArrowRight');
  expect(await focus()).toBe(to);
});
