/*
 * Checks how a focus group reports focus that crosses its edge, and which of its controls gets the
 * focus when the group takes it. Each test draws controls on a test page, moves the focus, then
 * compares the records or the focused key.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../test/television';
import { openTestPage } from '../../test/testPage';

withTelevision();

test('a group reports once when the focus enters, and once when it leaves', async () => {
  const { testPage, press, takeRecords } = await openTestPage();
  await testPage.evaluate(({ render, group, control, records }) => {
    const tell = (hasFocus: boolean) => records.push(`group ${hasFocus}`);
    render(
      group({ onFocusChange: tell }, control('ONE', { forceFocus: true }), control('TWO')),
      control('THREE'),
    );
  });
  expect(await takeRecords()).toEqual(['group true']);
  // ONE to TWO stays inside the group, so nothing is recorded; the next press reaches THREE and
  // gives the single false.
  await press('ArrowDown');
  expect(await takeRecords()).toEqual([]);
  await press('ArrowDown');
  expect(await takeRecords()).toEqual(['group false']);
  await press('ArrowUp');
  expect(await takeRecords()).toEqual(['group true']);
});

test('a group takes the focus when shouldStealFocus becomes true, and renders whether it has the focus', async () => {
  const { page, testPage, focus, setFocus } = await openTestPage();
  const drawGroup = (shouldStealFocus: boolean) =>
    testPage.evaluate(({ render, group, control }, shouldStealFocus) => {
      const children = (hasFocus: boolean) => [
        control('ONE'),
        control('TWO', { testID: hasFocus ? 'open' : 'closed' }),
      ];
      const props = { shouldStealFocus, trackFocus: true, preferredChildFocusKey: 'TWO' };
      render(control('OTHER'), group({ ...props, children }));
    }, shouldStealFocus);
  const state = () => page.locator('[data-focus-key=TWO]').getAttribute('data-testid');
  await drawGroup(true);
  expect(await focus()).toBe('TWO');
  await expect.poll(state).toBe('open');
  await setFocus('ONE');
  await setFocus('OTHER');
  await expect.poll(state).toBe('closed');
  // The group takes the focus only when the property changes to true, so it must be false in
  // between. It now picks the remembered ONE over the preferred TWO.
  await drawGroup(false);
  await drawGroup(true);
  expect(await focus()).toBe('ONE');
});
