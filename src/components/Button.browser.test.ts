import { expect, test } from 'vitest';
import { openScene } from '../../test/scene';
import { withTelevision } from '../../test/television';

withTelevision();

test.each([
  ['its own text rather than that of a label key', { text: 'Play', label: 'home' }, 'Play'],
  ['a suffix after the text', { text: 'Season', textSuffix: '2', toUpperCase: true }, 'SEASON 2'],
  ['no text if only the icon is displayed', { text: 'Play', iconOnly: true }, ''],
])('a button shows %s', async (_, props, shown) => {
  const { page, scene, told, press } = await openScene();
  await scene.evaluate(({ draw, button, told }, props) => {
    const onPress = (...given: unknown[]) => told.push(`pressed with ${given.length}`);
    draw(button({ ...props, focusKey: 'ONE', forceFocus: true, onPress }));
  }, props);
  expect(await page.textContent('[data-focus-key=ONE]')).toBe(shown);
  await press('Enter');
  expect(await told()).toEqual(['pressed with 0']);
});

test('a loading button keeps its place and size', async () => {
  const { page, scene } = await openScene();
  const placeWhile = async (loading: boolean) => {
    await scene.evaluate(({ draw, button }, props) => draw(button(props)), {
      focusKey: 'ONE',
      text: 'Go on to the next one',
      style: { marginBottom: 3 },
      loading,
    });
    expect(await page.getByText('Go on').isVisible()).toBe(!loading);
    return page.locator('[data-focus-key=ONE]').boundingBox();
  };
  expect(await placeWhile(false)).toEqual(await placeWhile(true));
});
