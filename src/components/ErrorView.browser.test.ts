/*
 * Checks in a real page which control holds the focus when an error view appears beside another
 * control, and what repeated presses do to its buttons. `open` renders both and hands back `show`,
 * which renders them again; a button records its name when its handler runs, so the records tell
 * handled presses from blocked ones.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../test/television';
import { openTestPage } from '../../test/testPage';

withTelevision();

async function open(...names: string[]) {
  const device = await openTestPage();
  const show = () =>
    device.testPage.evaluate(({ render, control, errorView, records }, names) => {
      const buttons = names.map((name) => ({
        text: name,
        focusKey: name,
        onPress: () => records.push(name),
      }));
      render(control('BESIDE'), errorView({ translatedTitle: 'Nothing here', buttons }));
    }, names);
  await show();
  return { ...device, show };
}

test.each([
  ['a single button takes the focus', ['RETRY'], 'RETRY'],
  ['several buttons do not take the focus', ['RETRY', 'BACK'], 'BESIDE'],
])('%s', async (_, names, key) => {
  const { focus } = await open(...names);
  await expect.poll(focus).toBe(key);
});

test('after three presses, a button to Home replaces the others until it is pressed', async () => {
  const { press, focus, takeRecords, show } = await open('RETRY');
  await press('Enter', 'Enter', 'Enter');
  // Only the first of the three presses reaches the handler.
  expect(await takeRecords()).toEqual(['RETRY']);
  // A press doesn't render the view, so the replacement shows up only after this second render.
  await show();
  await expect.poll(focus).toBe('ERROR_BUTTON');
  await press('Enter');
  await expect.poll(focus).toBe('RETRY');
  await press('Enter');
  // Home has reset the error state, so the press is handled again.
  expect(await takeRecords()).toEqual(['RETRY']);
});
