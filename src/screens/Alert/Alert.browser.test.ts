/*
 * Checks in a browser which texts an alert displays, how it reacts to keys, and where the focus
 * goes when it closes. The tests run outside the page: they import the client's modules inside it
 * through scripts in strings, so options go in as text and results come back from the page. Most
 * tests start with `show`, which leaves the focus on the page's second button before the alert
 * opens. A focus on `TWO` afterwards therefore proves that the focus was restored, not just set to
 * the first button again.
 */
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../../test/television';
import type { AlertOptions } from '../../alerts/showAlert';

withTelevision();

/** Opens a test page, focuses its second button, and shows an alert over the page. */
async function show(options: AlertOptions) {
  const { page, press, confirm, focus } = await openModules();
  await page.goto(new URL('/test/pages/overlays.html', page.url()).href);
  // Wait for the first button to have the focus, since the arrow key moves on from there.
  await expect.poll(focus).toBe('ONE');
  await press('ArrowDown');
  // The options travel as JSON, which can't contain functions, so the press handlers are added
  // inside the page. They write to an array that stays in the page, and the handle refers to it.
  const pressed = await page.evaluateHandle(
    `import('/src/alerts/showAlert.ts').then(({ showAlert }) => {
      const pressed = [];
      const { buttons, ...options } = ${JSON.stringify(options)};
      const onPress = (button) => ({ ...button, onPress: () => pressed.push(button.text) });
      showAlert({ ...options, buttons: buttons.map(onPress) });
      return pressed;
    })`,
  );
  await page.waitForSelector('dialog, [role=dialog]');
  // The locator searches the page again at each use, so `lines` and `isOpen` describe the alert as
  // it is then, even after its message was replaced.
  const alert = page.locator('dialog, [role=dialog]');
  return {
    page,
    press,
    confirm,
    focus,
    // Copies the array at the time of the call, so it includes the presses made since the alert
    // opened.
    pressed: () => pressed.jsonValue(),
    // Empty lines between the texts are part of the separator: "Ready", an empty line and "Steady"
    // give two entries, not three.
    lines: async () => (await alert.innerText()).split(/\s*\n\s*/),
    isOpen: async () => (await alert.count()) > 0,
  };
}

/**
 * Only "cancel" closes the alert. After "ok", it stays open, which lets a test press several
 * buttons in a row.
 */
const buttons = [{ text: 'ok' }, { text: 'cancel', dismissAlert: true }];

// The capitals tell the two alerts apart: the client's own one displays "CANCEL", the device's
// "Cancel". The Markdown case therefore also checks that such a text gets the client's own alert
// without asking for it. The device's alert is given an error code, but no line is expected for
// it.
test.each<[string, AlertOptions, string[]]>([
  [
    "the device's alert has a title and buttons",
    { title: 'licenceWillExpire', tokens: { expiry: 'soon' }, buttons, errorCode: 'ATV-003' },
    ['Expires soon', 'OK', 'Cancel'],
  ],
  [
    "the client's own alert has the same texts",
    { title: 'licenceWillExpire', tokens: { expiry: 'soon' }, buttons, showCustomAlert: true },
    ['Expires soon', 'OK', 'CANCEL'],
  ],
  [
    "the client's own alert accepts translated texts",
    {
      title: 'exitConfirmation',
      translatedTitle: 'Ready',
      translatedSubTitle: 'Steady',
      buttons,
      errorCode: 'ATV-003',
      showCustomAlert: true,
    },
    ['Ready', 'Steady', 'OK', 'CANCEL', 'ATV-003'],
  ],
  [
    'a Markdown text replaces title and subtitle',
    { title: 'exitConfirmation', markdown: 'Read **this**', buttons },
    ['Read this', 'OK', 'CANCEL'],
  ],
])('%s', async (_, options, expected) => {
  const { lines } = await show(options);
  await expect.poll(lines).toEqual(expected);
});

const onlyButton = [{ text: 'goBack', dismissAlert: true }];

// After the options come the buttons that the back key should press, and whether the alert should
// still be open then.
test.each<[string, AlertOptions, string[], boolean]>([
  ['presses the only button', { buttons: onlyButton }, ['goBack'], false],
  [
    'presses the only button even if the alert is not cancelable',
    { buttons: onlyButton, cancelable: false },
    ['goBack'],
    false,
  ],
  ['presses the last button', { buttons }, ['cancel'], false],
  ['does nothing if the viewer has to choose', { buttons, cancelable: false }, [], true],
  [
    "presses the only button of the client's own alert",
    { buttons: onlyButton, showCustomAlert: true },
    ['goBack'],
    false,
  ],
  [
    "presses the last button of the client's own alert",
    { buttons, showCustomAlert: true },
    ['cancel'],
    false,
  ],
])('the back key %s', async (_, options, answer, staysOpen) => {
  const { press, focus, pressed, isOpen } = await show({ title: 'exitConfirmation', ...options });
  // Wait until the focus is inside either kind of alert, so that the back key isn't pressed while
  // the page still has the focus.
  await expect.poll(focus).toMatch(/^(DIALOG|ALERT)/);
  await press('Escape');
  await expect.poll(isOpen).toBe(staysOpen);
  expect(await pressed()).toEqual(answer);
  if (!staysOpen) await expect.poll(focus).toBe('TWO');
});

test("the client's own alert is transparent and keeps the focus until a button closes it", async () => {
  const alert = await show({ title: 'exitConfirmation', buttons, showCustomAlert: true });
  const { page, press, focus, pressed, isOpen } = alert;
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  expect(await page.locator('[data-focus-key=TWO]').isVisible()).toBe(true);
  // Selects every element around the alert. A single one with a background would hide the page
  // behind it.
  const behind = await page.$$eval('#root :has([role=dialog])', (views) =>
    views.map((view) => getComputedStyle(view).backgroundColor),
  );
  // The set merges equal colours, so the number of elements doesn't matter, but there must be at
  // least one.
  expect(new Set(behind)).toEqual(new Set(['rgba(0, 0, 0, 0)']));

  // No button lies in these three directions, so the focus has to stay on "OK" until Enter presses
  // it.
  await press('ArrowUp', 'ArrowDown', 'ArrowLeft', 'Enter');
  expect(await pressed()).toEqual(['ok']);
  expect(await isOpen()).toBe(true);

  // The second press to the right goes beyond the last button and must not move the focus out of
  // the alert.
  await press('ArrowRight', 'ArrowRight', 'Enter');
  expect(await pressed()).toEqual(['ok', 'cancel']);
  await expect.poll(focus).toBe('TWO');
  expect(await isOpen()).toBe(false);
});

test('alerts and overlays are displayed in the order in which they open, and each returns the focus when it closes', async () => {
  const { page, press, focus } = await openModules();
  await page.goto(new URL('/test/pages/overlays.html', page.url()).href);
  await expect.poll(focus).toBe('ONE');
  const openOverlay = (description: string) =>
    page.evaluate(`import('/test/pages/overlays.tsx').then(({ overlays }) =>
      overlays.openOverlay('overlay/genericOverlay', { description: '${description}' }))`);
  // Tells whether the focused control is on top at its centre: with x = 100 and a width of 200, it
  // looks at x = 200. `contains` also accepts an element inside the control, such as its label.
  const isFocusedVisible = () =>
    page.evaluate(() => {
      const { activeElement: control } = document;
      const { x = 0, y = 0, width = 0, height = 0 } = control?.getBoundingClientRect() ?? {};
      return control?.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    });

  await openOverlay('below');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_ACTION');
  await page.evaluate(`import('/src/alerts/showAlert.ts').then(({ showAlert }) =>
    showAlert({ title: 'exitConfirmation', buttons: [{ text: 'ok' }], showCustomAlert: true }))`);
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  expect(await isFocusedVisible()).toBe(true);
  // This "OK" button doesn't close the alert by itself, so the back key's handler has to do it
  // after pressing the button. Only the alert may close, not the overlay below it.
  await press('Escape');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_ACTION');
  expect(await isFocusedVisible()).toBe(true);
  expect(await page.locator('[role=dialog]').innerText()).toContain('below');
  await press('Escape');
  await expect.poll(focus).toBe('ONE');

  // Now the other way round: the overlay opens later and has to cover the alert.
  await page.evaluate(`import('/src/alerts/showAlert.ts').then(({ showAlert }) =>
    showAlert({ title: 'exitConfirmation', buttons: [{ text: 'ok' }], showCustomAlert: true }))`);
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  await openOverlay('above');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_ACTION');
  expect(await isFocusedVisible()).toBe(true);
  await press('Escape');
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  expect(await isFocusedVisible()).toBe(true);
});

test('a message about a purchase is not closed by a press that was meant for the previous message', async () => {
  const alert = await show({ title: 'exitConfirmation', buttons: [], showCustomAlert: true });
  const { page, press, confirm, focus, lines, isOpen } = alert;
  const showMessage = (title: string) =>
    page.evaluate(`import('/src/alerts/showAlert.ts').then(({ showAlert }) => {
      const buttons = [{ text: 'ok', dismissAlert: true }];
      showAlert({ title: '${title}', buttons, isGuarded: true, showCustomAlert: true });
    })`);
  await showMessage('purchasePending');
  // Display the message until its button accepts a press.
  await page.waitForTimeout(1500);
  // The new title makes `Alert` render new buttons, which have to be guarded from the start. The
  // old button would accept the Enter that follows, since it has been displayed long enough.
  await showMessage('checkoutSuccessful');
  await press('Enter');
  expect(await lines()).toEqual(['Thank you, your purchase is complete', 'OK']);
  await confirm();
  // One accepted press leads straight back to the page, so the messages replaced each other in one
  // alert instead of piling up.
  await expect.poll(focus).toBe('TWO');
  expect(await isOpen()).toBe(false);
});

test('an alert without buttons gets an OK button that closes it', async () => {
  // Without a title, no heading is rendered, so the subtitle is the first line.
  const options = { subtitle: 'errorAccessingVideo', buttons: [], showCustomAlert: true };
  const { press, focus, lines, isOpen } = await show(options);
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  expect(await lines()).toEqual(['There was an error accessing this video', 'OK']);
  await press('Enter');
  await expect.poll(focus).toBe('TWO');
  expect(await isOpen()).toBe(false);
});
