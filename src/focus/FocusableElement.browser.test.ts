import { setTimeout } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { drawn } from '../../test/rest';
import { openScene } from '../../test/scene';
import { withTelevision } from '../../test/television';

withTelevision();

test('a control tells when the focus comes and goes, unless its owner sees to that', async () => {
  const { scene, press, setFocus, told } = await openScene();
  await scene.evaluate(({ draw, control, told }) => {
    const telling = (name: string) => ({
      onFocusChange: (focused: boolean) => told.push(`${name} ${focused}`),
      onEnterPress: () => told.push(`${name} pressed`),
    });
    const own = { onBecameFocused: () => told.push('own focus'), onBecameBlurred: () => {} };
    draw(control('ONE', telling('one')), control('TWO', { ...telling('two'), ...own }));
  });
  await setFocus('ONE');
  await press('Enter', 'ArrowDown');
  expect(await told()).toEqual(['one true', 'one pressed', 'one false', 'own focus']);
});

test('a control takes the focus each time that it is told to, and none while it is disabled', async () => {
  const { scene, press, focus } = await openScene();
  const drawTwo = (props: { forceFocus?: boolean; disabled?: boolean }) =>
    scene.evaluate(({ draw, control }, props) => {
      const children = (focused: boolean) => `two ${focused}`;
      draw(control('ONE'), control('TWO', { ...props, children }), control('THREE'));
    }, props);
  await drawTwo({ forceFocus: true });
  expect(await focus()).toBe('TWO');
  await press('ArrowUp');
  await drawTwo({ forceFocus: false });
  await drawTwo({ forceFocus: true });
  expect(await focus()).toBe('TWO');

  await drawTwo({ forceFocus: true, disabled: true });
  await expect.poll(focus).not.toBe('TWO');
  await press('ArrowUp', 'ArrowDown');
  expect(await focus()).toBe('THREE');
  await drawTwo({ forceFocus: true });
  expect(await focus()).toBe('TWO');
});

test('the focus is at once where the screen was left, and stays with who goes on from there', async () => {
  const { scene, press, setFocus, focus } = await openScene();
  const drawAnew = () =>
    scene.evaluate(({ draw, screen, control }) => {
      draw();
      draw(screen({}, control('ONE'), control('TWO'), control('THREE')));
    });
  await drawAnew();
  await setFocus('TWO');
  await scene.evaluate(({ navigate }) => navigate('Season'));
  await expect.poll(focus).toBe('SECOND');
  await drawAnew();
  await scene.evaluate(({ navigate }) => navigate('Playlist'));
  await expect.poll(focus).not.toBe('SECOND');
  expect(await focus()).toBe('TWO');
  await press('ArrowDown');
  // A screen settles in less.
  await setTimeout(500);
  expect(await focus()).toBe('THREE');
});

test.each([
  ['another control', 'TWO', {}],
  ['one without a name', 'unnamed', { focusKey: undefined, testID: 'unnamed' }],
])('who goes on to %s just as a screen settles is not called back', async (_, to, props) => {
  const { page, scene } = await openScene();
  await scene.evaluate(({ draw, screen, group, control }, props) => {
    draw(screen({}, group({ shouldStealFocus: true }, control('ONE'), control('TWO', props))));
    // The set is busy, so that the key comes before anything can be drawn anew.
    globalThis.setTimeout(() => {
      const end = performance.now() + 200;
      while (performance.now() < end);
    }, 200);
    const key = new KeyboardEvent('keydown', { key: 'ArrowDown', bubbles: true });
    return new Promise<void>((done) =>
      globalThis.setTimeout(() => {
        document.activeElement?.dispatchEvent(key);
        done();
      }, 301),
    );
  }, props);
  await drawn(page);
  const reached = await page.evaluate(() => {
    const { testid, focusKey } = (document.activeElement as HTMLElement).dataset;
    return testid ?? focusKey;
  });
  expect(reached).toBe(to);
});

test('a control that is given another key is found by it and remembered by it', async () => {
  const { scene, setFocus, focus } = await openScene();
  const drawKey = (focusKey: string) =>
    scene.evaluate(({ draw, control }, focusKey) => {
      draw(control('ONE'), control('TWO', { key: 'same', focusKey } as object));
    }, focusKey);
  await drawKey('OLD');
  await setFocus('OLD');
  await drawKey('NEW');
  expect(await focus()).toBe('NEW');
  expect(await scene.evaluate(({ currentFocusKeyRef }) => currentFocusKeyRef.current)).toBe('NEW');
});
