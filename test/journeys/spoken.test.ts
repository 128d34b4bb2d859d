import { expect, test } from 'vitest';
import { moveFocusTo, moveFocusToPlayerButton, moveFocusToRow, playTitle } from '../playing';
import { signIn } from '../signIn';
import { openModules, type Television, turnOn, withTelevision } from '../television';

withTelevision();

/** What a screen reader finds on the page, as "role name", with what it says of headings and dialogs. */
async function heard({ context, page }: Pick<Television, 'context' | 'page'>): Promise<string[]> {
  const session = await context.newCDPSession(page);
  const { nodes } = await session.send('Accessibility.getFullAXTree');
  await session.detach();
  return nodes.flatMap(({ ignored, role, name, properties = [] }) => {
    if (ignored || !['button', 'heading', 'dialog'].includes(role?.value)) return [];
    const details = properties.filter(({ name }) => name === 'level' || name === 'modal');
    return [role?.value, ...details.map(({ value }) => value.value), name?.value].join(' ');
  });
}

test('who hears Home is told its rows, what is live, how much is left and what needs a plan', async () => {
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
  const home = await heard(device);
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
  // The spare one has had the focus until there was another.
  expect(home).not.toContain('button ');
  expect(warnings).toEqual([]);
});

test('a panel says what it is, and whether anything else can be reached while it is open', async () => {
  const device = await turnOn();
  const { page, press, focus } = device;
  const dialogs = async () => (await heard(device)).filter((one) => one.startsWith('dialog'));
  await page.waitForSelector('[data-focus-key$="-first-action"]:focus');
  await press('ArrowLeft', 'ArrowDown', 'Enter');
  // An arrow to the side leads out of it.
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

test('a guest hears of an event what its card shows, also once it has begun', async () => {
  const device = await turnOn({ hasFakeClock: true, realm: { fullGuestAccess: 'DISALLOWED' } });
  await device.page.waitForSelector('[data-focus-key^=GUEST_EVENT_CARD]');
  // More of them are drawn then.
  await device.press('ArrowRight');
  // It needs a plan, which its card keeps to itself.
  const fight = 'button Thornfield Fight Night: Thorne v Tran-Ellis, 7:30 PM 11/13/2027';
  const shown = (...events: string[]) => expect.arrayContaining([...events, fight]);
  await expect.poll(() => heard(device)).toEqual(shown('button Ferro v Imani, 5:10 PM 11/13/2027'));
  await device.page.clock.runFor(6 * 60_000);
  await expect.poll(() => heard(device)).toEqual(shown('button Ferro v Imani, Live'));
});

test('faces have names, and only the title of their screen is a heading', async () => {
  const device = await turnOn({
    realm: { profileConfiguration: { status: 'ALL' } },
    before: signIn,
  });
  const { focus, press } = device;
  await expect.poll(focus).toMatch(/^SELECT_PROFILE/);
  const headings = (await heard(device)).filter((one) => one.startsWith('heading'));
  expect(headings).toEqual(["heading 1 Who's watching?"]);
  await moveFocusTo('CREATE_PROFILE', 'ArrowRight', device);
  await press('Enter');
  await moveFocusTo('PROFILE_OPTION-avatar', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toContain('/avatars/1.svg');
  const [title, ...faces] = await heard(device);
  expect(title).toBe('heading 1 Choose Avatar');
  expect(faces.slice(0, 2)).toEqual(['button Avatar 1, Active', 'button Avatar 2']);
  await press('ArrowRight', 'Enter');
  await expect.poll(focus).toBe('PROFILE_OPTION-avatar');
  await press('Enter');
  await expect.poll(focus).toContain('/avatars/2.svg');
  expect((await heard(device)).slice(1, 3)).toEqual(['button Avatar 2, Active', 'button Avatar 1']);
});

test('who comes to an empty list is told so', async () => {
  const device = await turnOn({ before: signIn });
  const body = { buckets: [], paging: {} };
  device.demo.world.faults.add({ path: '/api/v4/customer/history/vod', status: 200, body });
  await device.page.waitForSelector('text=New films');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('ACCOUNT', 'ArrowDown', device);
  await device.press('Enter');
  await expect.poll(() => heard(device)).toContain('button No Results were found');
});

test('the store of the set says what is paid', async () => {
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
  expect(await heard(device)).toContain('dialog true Store Cinema KTX TV Today $5.99');
});
