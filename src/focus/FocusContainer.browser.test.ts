import { expect, test } from 'vitest';
import { openScene } from '../../test/scene';
import { withTelevision } from '../../test/television';

withTelevision();

test('a group reports once when the focus enters, and once when it leaves', async () => {
  const { scene, press, told } = await openScene();
  await scene.evaluate(({ draw, group, control, told }) => {
    const tell = (hasFocus: boolean) => told.push(`group ${hasFocus}`);
    draw(
      group({ onFocusChange: tell }, control('ONE', { forceFocus: true }), control('TWO')),
      control('THREE'),
    );
  });
  expect(await told()).toEqual(['group true']);
  await press('ArrowDown');
  expect(await told()).toEqual([]);
  await press('ArrowDown');
  expect(await told()).toEqual(['group false']);
  await press('ArrowUp');
  expect(await told()).toEqual(['group true']);
});

test('a group takes the focus when shouldStealFocus becomes true, and renders whether it has the focus', async () => {
  const { page, scene, focus, setFocus } = await openScene();
  const drawGroup = (shouldStealFocus: boolean) =>
    scene.evaluate(({ draw, group, control }, shouldStealFocus) => {
      const children = (hasFocus: boolean) => [
        control('ONE'),
        control('TWO', { testID: hasFocus ? 'open' : 'closed' }),
      ];
      const props = { shouldStealFocus, trackFocus: true, preferredChildFocusKey: 'TWO' };
      draw(control('OTHER'), group({ ...props, children }));
    }, shouldStealFocus);
  const state = () => page.locator('[data-focus-key=TWO]').getAttribute('data-testid');
  await drawGroup(true);
  expect(await focus()).toBe('TWO');
  await expect.poll(state).toBe('open');
  await setFocus('ONE');
  await setFocus('OTHER');
  await expect.poll(state).toBe('closed');
  await drawGroup(false);
  await drawGroup(true);
  expect(await focus()).toBe('ONE');
});
