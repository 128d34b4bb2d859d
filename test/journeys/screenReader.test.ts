import { expect, test } from 'vitest';
import { moveFocusTo, moveFocusToPlayerButton, moveFocusToRow, playTitle } from '../playing';
import { signIn } from '../signIn';
import { openModules, type Television, turnOn, withTelevision } from '../television';

withTelevision();

/**
 * Returns the buttons, headings and dialogs that a screen reader finds, as "role name". Headings also have
 * their level, and dialogs whether they are modal.
 */
async function getAnnouncements({
  context,
  page,
}: Pick<Television, 'context' | 'page'>): Promise<string[]> {
  const session = await context.newCDPSession(page);
  const { nodes } = await session.send('Accessibility.getFullAXTree');
  await session.detach();
  return nodes.flatMap(({ ignored, role, name, properties = [] }) => {
    if (ignored || !['button', 'heading', 'dialog'].includes(role?.value)) return [];
    const details = properties.filter(({ name }) => name === 'level' || name === 'modal');
    return [role?.value, ...details.map(({ value }) => value.value), name?.value].join(' ');
  });
}

test('on Home, screen readers announce rows, live events, remaining times and titles that need a plan', async () => {
  const warnings: string[] = [];
  const device = await turnOn({
    async before(device) {
      device.page.on('console', (message) => {
        if (message.text().includes('aria-hidden')) warnings.push(message.text());
      });
      await signIn(device);
    },
  });
  await device.page.waitForSelector('text=New films');
  const home = await getAnnouncements(device);
  expect(home).toEqual(
    expect.arrayContaining([
      'heading 1 THE LONG TIDE',
      'heading 2 Bucket Name Continue watching',
      'button Ridge Runners, 43 minutes remaining',
      'heading 2 Bucket Name Live now',
      'button Palmgren v Mwangi, Live',
      'button The Halcyon Error, Choose a plan to watch this video',
    ]),
  );
  // Expect no button without a name: the spare control is only for pages without other controls.
  expect(home).not.toContain('button ');
  expect(warnings).toEqual([]);
});

test('panels are announced as dialogs, and as modal ones if the arrow keys cannot leave them', async () => {
  const device = await turnOn();
  const { page, press, focus } = device;
  const dialogs = async () =>
    (await getAnnouncements(device)).filter((one) => one.startsWith('dialog'));
  await page.waitForSelector('[data-focus-key$="-first-action"]:focus');
  await press('ArrowLeft', 'ArrowDown', 'Enter');
  // This panel isn't modal, because an arrow key leads out of it.
  await expect.poll(dialogs).toEqual(['dialog false Live']);
  await press('Escape');
  await expect.poll(dialogs).toEqual([]);

  await press('ArrowRight');
  await moveFocusToRow('new', device);
  await playTitle(device);
  await moveFocusToPlayerButton('PLAYER_CONTROL_LANGUAGE', 'ArrowLeft', device);
  await press('Enter');
  await expect.poll(dialogs).toEqual(['dialog true Audio & Subtitles']);
  await press('Escape');
  await expect.poll(dialogs).toEqual([]);
  expect(await focus()).toBe('PLAYER_CONTROL_LANGUAGE');
});

test('for guests, the label of an event matches its card, also after the event has begun', async () => {
  const device = await turnOn({ hasFakeClock: true, realm: { fullGuestAccess: 'DISALLOWED' } });
  await device.page.waitForSelector('[data-focus-key^=GUEST_EVENT_CARD]');
  // Move the focus to the events, so that more of them are rendered.
  await device.press('ArrowRight');
  // This event needs a plan, but neither its card nor its label says so.
  const fight = 'button Thornfield Fight Night: Thorne v Tran-Ellis, 7:30 PM 11/13/2027';
  const shown = (...events: string[]) => expect.arrayContaining([...events, fight]);
  await expect
    .poll(() => getAnnouncements(device))
    .toEqual(shown('button Ferro v Imani, 5:10 PM 11/13/2027'));
  await device.page.clock.runFor(6 * 60_000);
  await expect.poll(() => getAnnouncements(device)).toEqual(shown('button Ferro v Imani, Live'));
});

test('avatars have names, and only the title of their screen is a heading', async () => {
  const device = await turnOn({
    realm: { profileConfiguration: { status: 'ALL' } },
    before: signIn,
  });
  const { focus, press } = device;
  await expect.poll(focus).toMatch(/^SELECT_PROFILE/);
  const headings = (await getAnnouncements(device)).filter((one) => one.startsWith('heading'));
  expect(headings).toEqual(["heading 1 Who's watching?"]);
  await moveFocusTo('CREATE_PROFILE', 'ArrowRight', device);
  await press('Enter');
  await moveFocusTo('PROFILE_OPTION-avatar', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toContain('/avatars/1.svg');
  const [title, ...avatars] = await getAnnouncements(device);
  expect(title).toBe('heading 1 Choose Avatar');
  expect(avatars.slice(0, 2)).toEqual(['button Avatar 1, Active', 'button Avatar 2']);
  await press('ArrowRight', 'Enter');
  await expect.poll(focus).toBe('PROFILE_OPTION-avatar');
  await press('Enter');
  await expect.poll(focus).toContain('/avatars/2.svg');
  expect((await getAnnouncements(device)).slice(1, 3)).toEqual([
    'button Avatar 2, Active',
    'button Avatar 1',
  ]);
});

test('an empty list is announced', async () => {
  const device = await turnOn({ before: signIn });
  const body = { buckets: [], paging: {} };
  device.demo.world.faults.add({ path: '/api/v4/customer/history/vod', status: 200, body });
  await device.page.waitForSelector('text=New films');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('ACCOUNT', 'ArrowDown', device);
  await device.press('Enter');
  await expect.poll(() => getAnnouncements(device)).toContain('button No Results were found');
});

test('the purchase dialog of the billing store announces the price', async () => {
  const device = await openModules();
  const dialog =
    await device.load<typeof import('../../src/platform/purchaseDialog')>(
      'platform/purchaseDialog',
    );
  await dialog.evaluate(({ confirmPurchase }) => {
    const language = { language: 'en', direction: 'ltr' };
    const rows = [{ when: 'Today', price: '$5.99' }];
    const texts = { store: 'Store', name: 'Cinema', buy: 'Buy', cancel: 'Cancel' };
    void confirmPurchase({ ...language, ...texts, rows });
  });
  expect(await getAnnouncements(device)).toContain('dialog true Store Cinema KTX TV Today $5.99');
});
