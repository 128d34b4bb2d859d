import { expect, onTestFinished, test } from 'vitest';
import { kids } from '../../demo/catalogue/films/kids';
import type { Video } from '../../demo/catalogue/model';
import { plans } from '../../demo/catalogue/plans';
import { changePlanStatus } from '../../demo/people/accountPlans';
import { claimsOf } from '../../demo/people/accounts';
import type { LicenceEntry } from '../../src/lib/store/licence/model';
import { answerPurchaseDialog, waitForPrice } from '../billingStore';
import { moveFocusTo, moveFocusToRow, playTitle, turnOnAtRow } from '../playing';
import { getAccount, signIn } from '../signIn';
import { passTime, type Television, turnOn, withTelevision } from '../television';

withTelevision();

const LOCKED = '-1102-';

test('a guest selects a locked film, signs in, buys its plan at the second attempt and watches it', async () => {
  const device = await turnOnAtRow('new');
  const { demo, focus, page, press } = device;
  const openFilm = async () => {
    await moveFocusTo(LOCKED, 'ArrowRight', device);
    await press('Enter');
    await page.locator('[data-focus-key$="-purchase"]:focus').waitFor();
    await press('Enter');
  };
  await openFilm();
  await page.locator('[data-focus-key=PIN_LOGIN_GO_TO_EMAIL_BUTTON]:focus').waitFor();
  await press('Enter');
  await page.locator('[data-focus-key=LOGIN_PAGE_EMAIL]:focus').waitFor();
  for (const text of [demo.signIn.email, demo.signIn.password]) {
    await page.keyboard.type(text);
    await press('Enter');
  }
  await press('Enter');

  await page.locator('[data-focus-key^=Home]:focus').waitFor();
  await moveFocusToRow('new', device);
  await openFilm();
  await page.getByText('Choose a plan to watch this video').waitFor();
  await waitForPrice(device);
  const plan = await focus();
  await press('Enter');
  await answerPurchaseDialog(device, 'cancel');
  await expect.poll(focus).toBe(plan);
  expect(await page.getByRole('alertdialog').count()).toBe(0);

  await press('Enter');
  await answerPurchaseDialog(device, 'buy');
  await page.locator('[data-focus-key^=Home]:focus').waitFor();
  await moveFocusToRow('new', device);
  await moveFocusTo(LOCKED, 'ArrowRight', device);
  await playTitle(device);
  expect(demo.world.log.requestsTo('/api/v2/googlePlay/receipt')).toHaveLength(1);
});

test('a viewer who presses Enter again and again on a locked film buys nothing', async () => {
  const device = await turnOnAtRow('new', signIn);
  const { demo, focus, page } = device;
  await moveFocusTo(LOCKED, 'ArrowRight', device);
  const pressAgain = async () => {
    await page.keyboard.press('Enter');
    return focus();
  };
  await expect.poll(pressAgain, { interval: 500 }).toBe('STORE-BUY');
  for (let press = 0; press < 6; press += 1) {
    await page.waitForTimeout(500);
    await pressAgain();
  }
  expect(await focus()).toBe('STORE-BUY');
  expect(demo.world.log.requestsTo('/store/google/purchases', 'POST')).toHaveLength(0);
  await answerPurchaseDialog(device, 'buy');
  await page.locator('[data-focus-key^=Home]:focus').waitFor();
});

test('a child who opens a locked film with a link sees no plans or prices', async () => {
  // Lock a film for children, because the catalogue has no locked one.
  const film = kids[0] as Video;
  film.licenceId = plans.cinema.id;
  onTestFinished(() => {
    delete film.licenceId;
  });
  const { demo, focus, page, press } = await turnOn({
    path: `/?link=velmora://video/VOD_VIDEO/${film.id}`,
    async before(device) {
      const profile = { ...claimsOf(getAccount(device)), pro: { id: 'child', tp: 'c' as const } };
      const { authorisationToken, refreshToken } = device.demo.world.tokens.issue(profile);
      await device.context.addInitScript((tokens) => Object.assign(localStorage, tokens), {
        authToken: authorisationToken,
        refresh: refreshToken,
      });
    },
  });
  await page.getByText('Ask a grown-up').waitFor();
  await page.locator('[data-focus-key]:focus').waitFor();
  expect(demo.world.log.requestsTo('/api/v2/licence')).toHaveLength(0);
  await press('Enter');
  await expect.poll(focus).toMatch(/^Home-/);
});

const setPlanStatus = (
  device: Television,
  status: 'ACTIVE' | 'INACTIVE',
  provider?: 'GOOGLE_IAP' | 'STRIPE',
) =>
  changePlanStatus({ ...device.demo, viewer: claimsOf(getAccount(device)) }, plans.cinema, {
    status,
    provider,
  });

test('the page of a film is updated after its plan has ended, and after it was bought elsewhere', async () => {
  const device = await turnOn({
    path: '/?link=velmora://video/VOD_VIDEO/1102?action=display',
    async before(device) {
      await signIn(device);
      setPlanStatus(device, 'ACTIVE');
    },
  });
  const { page, press } = device;
  await page.locator('[data-focus-key$="-play"]:focus').waitFor();
  setPlanStatus(device, 'INACTIVE');
  await press('Enter');
  await page.locator('[data-focus-key^=LICENSES_ROW]:focus').waitFor();
  await press('Escape');
  await page.locator('[data-focus-key$="-purchase"]:focus').waitFor();

  await press('Enter');
  await page.locator('[data-focus-key^=LICENSES_ROW]:focus').waitFor();
  // Activate the plan, as if the viewer had bought it on the website.
  setPlanStatus(device, 'ACTIVE');
  await press('ArrowDown', 'Enter');
  await page.getByText('Active', { exact: true }).waitFor();
  await press('Escape');
  await page.locator('[data-focus-key$="-play"]:focus').waitFor();
});

/** Lets the service refuse a film, as it does without one of its plans. */
const lockFilm = ({ page }: Television) =>
  page.route('**/vod/1102*', async (route) => {
    const response = await route.fetch();
    const availablePurchases = [plans.cinema.id, plans.arenaYear.id];
    const json = { ...(await response.json()), accessLevel: 'DENIED', availablePurchases };
    await route.fulfill({ response, json });
  });

const questions = { androidtv: 'Verifying Purchase', webos: 'Confirm Payment' };

/**
 * Opens the plans of a film that the service still refuses although the viewer has its plan, and begins to
 * buy another one.
 */
async function buyForLockedFilm(platform: keyof typeof questions) {
  const device = await turnOn({
    path: '/#link=velmora://video/VOD_VIDEO/1102',
    platform,
    hasFakeClock: true,
    async before(device) {
      await signIn(device);
      setPlanStatus(device, 'ACTIVE', platform === 'webos' ? 'STRIPE' : 'GOOGLE_IAP');
      await lockFilm(device);
    },
  });
  const { page, press } = device;
  await page.locator('[data-focus-key^=LICENSES_ROW]:focus').waitFor();
  await page.getByText('Active', { exact: true }).waitFor();
  await press('ArrowRight');
  await waitForPrice(device);
  await press('Enter');
  if (platform === 'webos') {
    await page.locator('[data-focus-key^=PAYMENT_CARD]:focus').waitFor();
    await press('Enter');
  }
  await page.getByText(questions[platform]).waitFor();
  return device;
}

test.each([
  ['during', 'androidtv'],
  ['after', 'androidtv'],
  ['during', 'webos'],
] as const)(
  'the plans of a film stay open until the film is unlocked, here %s a purchase on %s that the viewer cancels',
  async (moment, platform) => {
    const device = await buyForLockedFilm(platform);
    const { page, press } = device;
    if (moment === 'during') {
      await page.unrouteAll();
      await page.clock.fastForward(11_000);
      // Wait long enough for the page to change.
      await page.waitForTimeout(500);
      expect(await page.getByText(questions[platform]).count()).toBe(1);
    }
    if (platform === 'webos') await press('Escape', 'Escape');
    else await answerPurchaseDialog(device, 'cancel');
    await page.unrouteAll();
    await page.locator('[data-focus-key^=LICENSES_ROW]:focus').waitFor();
    await page.clock.fastForward(11_000);
    await page.locator('[data-focus-key$="-play"]:focus').waitFor();
  },
);

test('a viewer whose film is unlocked during a payment by card sees the result, and then the film', async () => {
  const { confirm, demo, focus, page } = await buyForLockedFilm('webos');
  const path = '/api/v2/customer/baskets/pay/*';
  demo.world.faults.add({ path, drop: true });
  await confirm();
  await expect.poll(() => demo.world.log.requestsTo(path).length).toBeGreaterThan(0);
  await page.unrouteAll();
  const waitForFocus = async () => {
    await page.clock.runFor(5000);
    return focus();
  };
  await expect.poll(waitForFocus).toBe('ALERT_BUTTON_OK');
  expect(await page.getByText("Your purchase isn't confirmed yet").count()).toBe(1);
  await page.clock.runFor(11_000);
  await confirm();
  await expect.poll(waitForFocus).toMatch(/-play$/);
});

const filmLink = 'link=velmora://video/VOD_VIDEO/1102';

/** Opens a link while the client is running. */
const openLink = ({ page }: Television, link: string) =>
  page.evaluate((link) => {
    location.hash = `#${link}`;
  }, link);

/** Buys the plan of a film. Afterwards, the service responds as if the viewer had no plan yet. */
async function buyFromOldService() {
  const device = await turnOn({ path: `/?${filmLink}`, hasFakeClock: true, before: signIn });
  const { page, press } = device;
  await waitForPrice(device);
  const receipt = page.waitForResponse('**/googlePlay/receipt');
  await press('Enter');
  await answerPurchaseDialog(device, 'buy');
  await receipt;
  setPlanStatus(device, 'INACTIVE');
  await page.clock.fastForward(2000);
  await page.locator('[data-focus-key^=Home]:focus').waitFor();
  // The purchase must also be known if the viewer closes the client and opens it again.
  await page.reload();
  await page.locator('[data-focus-key^=Home]:focus').waitFor();
  return device;
}

const VERIFYING = 'Verifying Purchase';
const CHOOSE = 'Choose plan';

/** Opens the film of the bought plan again, and moves the focus to another plan that unlocks it. */
async function openOtherPlan(device: Television) {
  await openLink(device, filmLink);
  await device.page.getByText(VERIFYING).waitFor();
  await device.page.locator('[data-focus-key^=LICENSES_ROW]:focus').waitFor();
  await device.press('ArrowRight');
  await waitForPrice(device);
}

test('after a purchase, only plans for other titles are offered, and the film opens once it is unlocked', async () => {
  const device = await buyFromOldService();
  const { page } = device;
  await openOtherPlan(device);
  expect(await page.getByText(CHOOSE).count()).toBe(0);

  await openLink(device, 'link=velmora://video/VOD_VIDEO/1802');
  await page.getByText(CHOOSE).waitFor();
  expect(await page.getByText(VERIFYING).count()).toBe(0);

  await openOtherPlan(device);
  setPlanStatus(device, 'ACTIVE', 'GOOGLE_IAP');
  // A slow list of plans must not be requested again, because each new request replaces the pending one.
  const path = '/api/v2/licence';
  const countRequests = () => device.demo.world.log.requestsTo(path).length;
  const earlierRequests = countRequests();
  device.demo.world.faults.add({ path, delay: 2000 });
  await page.clock.runFor(16_000);
  expect(countRequests()).toBeLessThanOrEqual(earlierRequests + 1);
  await page.locator('[data-focus-key$="-play"]:focus').waitFor();
});

test('if the new plan is active but its film is still locked, no other plan is offered until the plan ends', async () => {
  const device = await buyFromOldService();
  const { page } = device;
  // Respond with the new list of plans, but with the old film.
  await page.route('**/api/v2/licence*', async (route) => {
    const response = await route.fetch();
    const entries: LicenceEntry[] = await response.json();
    const json = entries.map((entry) =>
      entry.licence.id === plans.cinema.id
        ? {
            ...entry,
            licenceStatus: { status: 'ACTIVE' },
            paymentProviderInfo: { type: 'GOOGLE_IAP' },
          }
        : entry,
    );
    await route.fulfill({ response, json });
  });
  await openOtherPlan(device);
  // Expect nothing after the price, where the card of a plan that can be bought says what a press does.
  // Move the focus again each time, because the cards disappear for a moment while the film is loading.
  const readOtherPlan = async () => {
    await moveFocusTo(`LICENSES_ROW-${plans.cinemaPlus.id}`, 'ArrowRight', device);
    return page.locator(`[data-focus-key=LICENSES_ROW-${plans.cinemaPlus.id}]`).innerText();
  };
  await expect.poll(readOtherPlan).toMatch(/month$/);
  await page.unrouteAll();
  await page.clock.runFor(25_000);
  await expect.poll(readOtherPlan).toMatch(/choose plan$/i);
});

test('after a payment by card and the restart, no other plan for the film is offered', async () => {
  const device = await turnOn({ path: `/#${filmLink}`, platform: 'webos', before: signIn });
  const { page, press, confirm } = device;
  await waitForPrice(device);
  await press('Enter');
  await page.locator('[data-focus-key^=PAYMENT_CARD]:focus').waitFor();
  await press('Enter');
  await page.getByText('Confirm Payment').waitFor();
  const restarted = page.waitForEvent('load');
  await confirm();
  await restarted;
  await lockFilm(device);
  await page.locator('[data-focus-key]:focus').waitFor();
  await openOtherPlan(device);
  expect(await page.getByText('Buy', { exact: true }).count()).toBe(0);
});

test('another plan for the film is offered again if the new one is not active after a minute', async () => {
  const device = await buyFromOldService();
  const { page } = device;
  await openOtherPlan(device);
  expect(await page.getByText(CHOOSE).count()).toBe(0);
  await page.clock.runFor(70_000);
  await page.getByText(CHOOSE).waitFor();
});

async function openSubscriptions(device: Television) {
  await device.page.waitForSelector('[data-focus-key]:focus');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('-ACCOUNT', 'ArrowDown', device);
  await device.press('Enter');
  await moveFocusTo('SIDE_NAV_BAR-SUBSCRIPTIONS', 'ArrowDown', device);
  await device.press('Enter');
}

test('a new plan that is not active after a minute can be chosen again, although the plans fail to load then', async () => {
  const device = await buyFromOldService();
  const { demo, page } = device;
  await openSubscriptions(device);
  const verifying = page.getByText(VERIFYING);
  await verifying.waitFor();
  await passTime(device, 40);
  demo.world.faults.add({ path: '/api/v2/licence', status: 503 });
  await passTime(device, 60);
  demo.world.faults.clear();
  await passTime(device, 40);
  expect(await verifying.count()).toBe(0);
});

/** Replaces the play button in the description of a page with one that opens the plans. */
function lockPage(element: unknown) {
  if (typeof element !== 'object' || element === null) return;
  const { action } = element as { action?: { type: string } };
  if (action?.type === 'play') {
    Object.assign(element, {
      action: { type: 'purchase', data: { licenceIds: [plans.cinema.id] } },
    });
  }
  for (const part of Object.values(element)) lockPage(part);
}

test('if the plan of a season was bought elsewhere, "See plans" leads back to its page', async () => {
  let isLocked = true;
  const device = await turnOnAtRow('series', async (device) => {
    await signIn(device);
    await device.page.route('**/api/v1/view*', async (route) => {
      const response = await route.fetch();
      const json = await response.json();
      if (isLocked) lockPage(json);
      await route.fulfill({ response, json });
    });
  });
  await device.press('Enter');
  await device.page.locator('[data-focus-key$="-purchase"]:focus').waitFor();
  setPlanStatus(device, 'ACTIVE');
  isLocked = false;
  await device.press('Enter');
  await device.page.locator('[data-focus-key$="-play"]:focus').waitFor();
});

test('a link to a locked film opens the choice of profiles, then the plans, and Home after the purchase', async () => {
  const device = await turnOn({
    path: '/?link=velmora://video/VOD_VIDEO/1102',
    realm: { profileConfiguration: { status: 'ALL' } },
    before: signIn,
  });
  const { focus, press } = device;
  await expect.poll(focus).toMatch(/^SELECT_PROFILE-.*-0$/);
  await press('Enter');
  await waitForPrice(device);
  await press('Enter');
  await answerPurchaseDialog(device, 'buy');
  await expect.poll(focus).toMatch(/^Home-/);
});

test('a purchase in the account leads to Home, even if its content loads slowly', async () => {
  const device = await turnOn({ before: signIn });
  const { demo, focus, page, press } = device;
  await openSubscriptions(device);
  await page.getByText('$5.99').waitFor();
  await moveFocusTo('LICENSES_ROW', 'ArrowRight', device);
  await waitForPrice(device);
  demo.world.faults.add({ path: '/api/v4/content/home', delay: 500 });
  await press('Enter');
  await answerPurchaseDialog(device, 'buy');
  await expect.poll(focus).toMatch(/^Home-/);
});
