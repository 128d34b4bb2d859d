import { expect, test } from 'vitest';
import { answerPurchaseDialog, waitForPrice } from '../billingStore';
import { moveFocusTo, playTitle, turnOnAtRow, waitForPlayback } from '../playing';
import { signIn } from '../signIn';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

const control = ({ demo }: Television, path: string, body = {}) =>
  fetch(`${demo.address}/control/${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });

const LOCKED = '-1802-';

test('a payment that is completed later unlocks the titles, and does not interrupt the current film', async () => {
  const device = await turnOnAtRow('new', signIn);
  const { demo, focus, page, press, confirm } = device;
  const open = await focus();
  await moveFocusTo(LOCKED, 'ArrowRight', device);
  const locked = await focus();
  await press('Enter');
  await page.locator('[data-focus-key$="-purchase"]:focus').waitFor();
  await press('Enter');
  await waitForPrice(device);
  const plan = await focus();

  await control(device, 'store', { isPaidLater: true });
  await press('Enter');
  await answerPurchaseDialog(device, 'buy');
  await page.getByText('Your purchase is pending').waitFor();
  await confirm();
  await expect.poll(focus).toBe(plan);
  await press('Escape');
  await page.locator('[data-focus-key$="-purchase"]:focus').waitFor();
  await press('Escape');
  await expect.poll(focus).toBe(locked);

  await moveFocusTo(open ?? '', 'ArrowLeft', device);
  await playTitle(device);
  const plans = demo.world.log.requestsTo('/api/v2/licence').length;
  await control(device, 'store/pay');
  await expect
    .poll(() => demo.world.log.requestsTo('/api/v2/licence').length)
    .toBeGreaterThan(plans);
  await waitForPlayback(device);
  expect(await page.getByRole('alertdialog').count()).toBe(0);

  const leave = async () => {
    if (!(await page.getByRole('alertdialog').count())) await press('Escape');
    return page.getByRole('alertdialog').textContent();
  };
  expect(await leave()).toContain('Thank you, your purchase is complete');
  await confirm();
  await expect.poll(focus).toBe(open);
  await moveFocusTo(LOCKED, 'ArrowRight', device);
  await playTitle(device);
  expect(demo.world.log.requestsTo('/api/v2/googlePlay/receipt')).toHaveLength(1);
});

test('if a link opens a film after the viewer has pressed a plan, the purchase dialog does not appear', async () => {
  const device = await turnOn({ path: '/?link=velmora://video/VOD_VIDEO/1802', before: signIn });
  const { demo, page, press } = device;
  await waitForPrice(device);
  demo.world.faults.add({ path: '/store/google/subscriptions', delay: 2000 });
  const prices = page.waitForResponse('**/store/google/subscriptions*');
  await press('Enter');
  await page.waitForRequest('**/store/google/subscriptions*');
  await page.evaluate(() => {
    location.hash = '#link=velmora://video/VOD_VIDEO/1101?action=play';
  });
  await prices;
  await waitForPlayback(device);
  expect(demo.world.log.requestsTo('/store/google/offer')).toHaveLength(0);
  expect(await page.getByRole('alertdialog').count()).toBe(0);
});

test('a completed purchase does not interrupt a film that a link has opened', async () => {
  const device = await turnOn({ path: '/?link=velmora://video/VOD_VIDEO/1802', before: signIn });
  const { demo, page, press } = device;
  await waitForPrice(device);
  demo.world.faults.add({ path: '/api/v2/googlePlay/receipt', delay: 3000 });
  await press('Enter');
  await answerPurchaseDialog(device, 'buy');
  await expect.poll(() => demo.world.log.requestsTo('/api/v2/googlePlay/receipt').length).toBe(1);
  const plans = demo.world.log.requestsTo('/api/v2/licence').length;
  await page.evaluate(() => {
    location.hash = '#link=velmora://video/VOD_VIDEO/1101?action=play';
  });
  await expect
    .poll(() => demo.world.log.requestsTo('/api/v2/licence').length)
    .toBeGreaterThan(plans);
  await waitForPlayback(device);
  expect(demo.world.log.requestsTo('/api/v4/content/home').length).toBeGreaterThan(1);
});

test('a viewer who waits for the payment on the screen of the plans gets a message, and then the title', async () => {
  const device = await turnOn({ path: '/?link=velmora://video/VOD_VIDEO/1802', before: signIn });
  const { page, press, confirm } = device;
  await waitForPrice(device);
  await control(device, 'store', { isPaidLater: true });
  await press('Enter');
  await answerPurchaseDialog(device, 'buy');
  await page.getByText('Your purchase is pending').waitFor();
  await confirm();
  await control(device, 'store/pay');
  await page.getByText('Thank you, your purchase is complete').waitFor();
  await confirm();
  await page.locator('[data-focus-key$="-play"]:focus').waitFor();
});
