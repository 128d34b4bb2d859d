import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../../test/television';
import type { AlertOptions } from '../../alerts/showAlert';

withTelevision();

/** An alert over a screen whose second button had the focus. */
async function show(options: AlertOptions) {
  const { page, press, focus } = await openModules();
  await page.goto(new URL('/test/pages/overlays.html', page.url()).href);
  await expect.poll(focus).toBe('ONE');
  await press('ArrowDown');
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
  const alert = page.locator('dialog, [role=dialog]');
  return {
    page,
    press,
    focus,
    pressed: () => pressed.jsonValue(),
    lines: async () => (await alert.innerText()).split(/\s*\n\s*/),
    isOpen: async () => (await alert.count()) > 0,
  };
}

const buttons = [{ text: 'ok' }, { text: 'cancel', dismissAlert: true }];

test.each<[string, AlertOptions, string[]]>([
  [
    'the set asks',
    { title: 'licenceWillExpire', tokens: { expiry: 'soon' }, buttons, errorCode: 'ATV-003' },
    ['Expires soon', 'OK', 'Cancel'],
  ],
  [
    'the client asks by itself',
    { title: 'licenceWillExpire', tokens: { expiry: 'soon' }, buttons, showCustomAlert: true },
    ['Expires soon', 'OK', 'CANCEL'],
  ],
  [
    'the client has ready texts',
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
    'a longer text takes the place of others',
    { title: 'exitConfirmation', markdown: 'Read **this**', buttons },
    ['Read this', 'OK', 'CANCEL'],
  ],
])('%s', async (_, options, expected) => {
  const { lines } = await show(options);
  await expect.poll(lines).toEqual(expected);
});

const onlyWay = [{ text: 'goBack', dismissAlert: true }];

test.each<[string, AlertOptions, string[], boolean]>([
  ['takes the only way on', { buttons: onlyWay }, ['goBack'], false],
  ['takes it even where one has to', { buttons: onlyWay, cancelable: false }, ['goBack'], false],
  ['leaves a question as it is', { buttons }, ['cancel'], false],
  ['does not choose for the viewer', { buttons, cancelable: false }, [], true],
  [
    'takes the only way on in glass',
    { buttons: onlyWay, showCustomAlert: true },
    ['goBack'],
    false,
  ],
  ['leaves a question in glass', { buttons, showCustomAlert: true }, ['cancel'], false],
])('the back key %s', async (_, options, answer, staysOpen) => {
  const { press, focus, pressed, isOpen } = await show({ title: 'exitConfirmation', ...options });
  await expect.poll(focus).toMatch(/^(DIALOG|ALERT)/);
  await press('Escape');
  await expect.poll(isOpen).toBe(staysOpen);
  expect(await pressed()).toEqual(answer);
  if (!staysOpen) await expect.poll(focus).toBe('TWO');
});

test("the client's alert is glass that keeps the focus until a button dismisses it", async () => {
  const alert = await show({ title: 'exitConfirmation', buttons, showCustomAlert: true });
  const { page, press, focus, pressed, isOpen } = alert;
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  expect(await page.locator('[data-focus-key=TWO]').isVisible()).toBe(true);
  const behind = await page.$$eval('#root :has([role=dialog])', (views) =>
    views.map((view) => getComputedStyle(view).backgroundColor),
  );
  expect(new Set(behind)).toEqual(new Set(['rgba(0, 0, 0, 0)']));

  await press('ArrowUp', 'ArrowDown', 'ArrowLeft', 'Enter');
  expect(await pressed()).toEqual(['ok']);
  expect(await isOpen()).toBe(true);

  await press('ArrowRight', 'ArrowRight', 'Enter');
  expect(await pressed()).toEqual(['ok', 'cancel']);
  await expect.poll(focus).toBe('TWO');
  expect(await isOpen()).toBe(false);
});

test('alerts and overlays lie over each other as they come, and give the focus back in turn', async () => {
  const { page, press, focus } = await openModules();
  await page.goto(new URL('/test/pages/overlays.html', page.url()).href);
  await expect.poll(focus).toBe('ONE');
  const openOverlay = (description: string) =>
    page.evaluate(`import('/test/pages/overlays.tsx').then(({ overlays }) =>
      overlays.openOverlay('overlay/genericOverlay', { description: '${description}' }))`);
  const isSeen = () =>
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
  expect(await isSeen()).toBe(true);
  await press('Escape');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_ACTION');
  expect(await isSeen()).toBe(true);
  expect(await page.locator('[role=dialog]').innerText()).toContain('below');
  await press('Escape');
  await expect.poll(focus).toBe('ONE');

  await page.evaluate(`import('/src/alerts/showAlert.ts').then(({ showAlert }) =>
    showAlert({ title: 'exitConfirmation', buttons: [{ text: 'ok' }], showCustomAlert: true }))`);
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  await openOverlay('above');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_ACTION');
  expect(await isSeen()).toBe(true);
  await press('Escape');
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  expect(await isSeen()).toBe(true);
});

test('an alert without buttons has one that closes it', async () => {
  const options = { subtitle: 'errorAccessingVideo', buttons: [], showCustomAlert: true };
  const { press, focus, lines, isOpen } = await show(options);
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  expect(await lines()).toEqual(['There was an error accessing this video', 'OK']);
  await press('Enter');
  await expect.poll(focus).toBe('TWO');
  expect(await isOpen()).toBe(false);
});
