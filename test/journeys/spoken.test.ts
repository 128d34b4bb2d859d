import { expect, test } from 'vitest';
import { goDownTo, goOnTo, watch } from '../playing';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

/** What a screen reader finds on the page, as "role name", with what it says of headings and dialogs. */
async function heard({ context, page }: Television): Promise<string[]> {
  const session = await context.newCDPSession(page);
  const { nodes } = await session.send('Accessibility.getFullAXTree');
  await session.detach();
  return nodes.flatMap(({ ignored, role, name, properties = [] }) => {
    if (ignored || !['button', 'heading', 'dialog'].includes(role?.value)) return [];
    const told = properties.filter(({ name }) => name === 'level' || name === 'modal');
    return [role?.value, ...told.map(({ value }) => value.value), name?.value].join(' ');
  });
}

test('who hears Home is told its rows, what is live, how much is left and what needs a plan', async () => {
  const warnings: string[] = [];
  const set = await turnOn({
    before: ({ page }) =>
      page.on('console', (message) => {
        if (message.text().includes('aria-hidden')) warnings.push(message.text());
      }),
  });
  await set.page.waitForSelector('text=New films');
  const home = await heard(set);
  expect(home).toEqual(
    expect.arrayContaining([
      'heading 1 THE LONG TIDE',
      'heading 2 Bucket Name Continue watching',
      'button Ridge Runners, 29 minutes remaining',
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
  const set = await turnOn();
  const { page, press, focus } = set;
  const dialogs = async () => (await heard(set)).filter((one) => one.startsWith('dialog'));
  await page.waitForSelector('[data-focus-key$="-first-action"]:focus');
  await press('ArrowLeft', 'ArrowDown', 'Enter');
  // An arrow to the side leads out of it.
  await expect.poll(dialogs).toEqual(['dialog false Live']);
  await press('Escape');
  await expect.poll(dialogs).toEqual([]);

  await press('ArrowRight');
  await goDownTo('resume', set);
  await watch(set);
  await goOnTo('PLAY_PAUSE', 'ArrowDown', set);
  await goOnTo('PLAYER_CONTROL_LANGUAGE', 'ArrowLeft', set);
  await press('Enter');
  await expect.poll(dialogs).toEqual(['dialog true Audio & Subtitles']);
  await press('Escape');
  await expect.poll(dialogs).toEqual([]);
  expect(await focus()).toBe('PLAYER_CONTROL_LANGUAGE');
});
