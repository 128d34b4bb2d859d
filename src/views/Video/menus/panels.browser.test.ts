/*
 * Drives the player's side panels on a real page with key presses, and checks what is displayed,
 * which element has the focus and which seeks were recorded. Each test opens its own isolated page
 * through `open`. The watchlist tests go through `openWatchlistPage`, which also answers the
 * network requests and installs a controllable clock, so that the dialog's two-second message can
 * be tested without waiting for it.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { withTelevision } from '../../../../test/television';
import { openTestPage } from '../../../../test/testPage';

withTelevision();

type Page = typeof import('../../../../test/pages/playerPanels');

async function open() {
  const device = await openTestPage({ isIsolated: true });
  const panels = await runInPage<Page>(device.page, `import('/test/pages/playerPanels.tsx')`);
  return { ...device, panels };
}

/**
 * Chapters start and end in milliseconds and last nine minutes here, so `chapter(18)` covers
 * 1080000 to 1620000.
 */
const chapter = (minutes: number, ...part: string[]) => ({
  start: minutes * 60_000,
  end: (minutes + 9) * 60_000,
  part,
  thumbnailUrl: '',
});

test('the current chapter has the focus, and a press on a chapter seeks to its start', async () => {
  const { page, panels, press, focus, takeRecords } = await open();
  const chapters = [
    chapter(0, 'Opening'),
    chapter(9),
    chapter(18, 'Salt &amp; Iron', 'The storm'),
    chapter(62, 'The End'),
  ];
  // The position is in seconds, unlike the chapters: 1200 seconds is minute 20, which lies in the
  // third chapter (18 to 27).
  const props = { chapters, position: 20 * 60 };
  await panels.evaluate(({ openChapters }, props) => openChapters(props), props);
  // The key is built from the raw title, so `&amp;` leaves "amp" in it, while the card displays
  // the decoded character.
  await expect.poll(focus).toBe('ANNOTATION_CARD-salt-amp-iron-1080000');
  const cards = await page.getByRole('button').allInnerTexts();
  // The filter drops empty lines, so a chapter without a title leaves only its time. Hours are
  // displayed only when needed: minute 62 becomes 01:02:00.
  expect(cards.map((text) => text.split('\n').filter(Boolean))).toEqual([
    ['Opening', '00:00'],
    ['09:00'],
    ['Salt & Iron The storm', '18:00'],
    ['The End', '01:02:00'],
  ]);
  // The focus starts on the third of four cards. The second ArrowDown has no effect at the end of
  // the list, so Enter seeks to 62 * 60 = 3720. Two steps up lead to the second card, 9 * 60 =
  // 540.
  await press('ArrowDown', 'ArrowDown', 'Enter', 'ArrowUp', 'ArrowUp', 'Enter');
  expect(await takeRecords()).toEqual(['seeks 3720', 'seeks 540']);
});

const lists = {
  watchlists: [
    { watchlistExternalId: 'a', name: 'Mine', ownership: 'OWNED' },
    { watchlistExternalId: 'b', name: 'Theirs', ownership: 'SHARED' },
  ],
  pagingInfo: { moreDataAvailable: false },
};

/**
 * Opens a page on which requests for watchlists return `lists`. The function `openWith` opens the
 * dialog and sets the status codes of the next responses.
 */
async function openWatchlistPage() {
  const device = await open();
  const { page, panels } = device;
  // Status codes are used up in the order of the requests. Once the queue is empty, further
  // requests succeed, such as the reload after a title was added.
  const answers: number[] = [];
  await page.route('**/user/watchlist**', (route) =>
    route.fulfill({ status: answers.shift() ?? 200, json: lists }),
  );
  await page.clock.install();
  return {
    ...device,
    openWith(...statuses: number[]) {
      // Replace the contents in place, because the route handler holds on to this same array.
      // Statuses left over from a previous dialog are dropped.
      answers.splice(0, Infinity, ...statuses);
      return panels.evaluate(({ openWatchlists }) => openWatchlists());
    },
    see: (text: string) => page.getByText(text, { exact: true }).waitFor(),
    text: () => page.locator('#root').innerText(),
  };
}

test.each([
  ['the title is added', 200, 'Mine', 'Added to your watchlist'],
  ['the title is in the watchlist already', 409, 'Mine', 'This is already in your watchlist'],
  [
    'the watchlist belongs to somebody else',
    403,
    'Theirs',
    "This watchlist is shared with you, so you can't change it",
  ],
  ['the service rejects the request', 403, 'Mine', 'Sorry, something went wrong.'],
])('if %s, the dialog says so and closes', async (_, status, name, words) => {
  const { page, openWith, press, focus, text } = await openWatchlistPage();
  // The first status answers the loading of the watchlists, the second one the request that adds
  // the title.
  await openWith(200, status);
  await expect.poll(focus).toBe('ADD_TO_WATCHLIST-a');
  await press(...(name === 'Theirs' ? ['ArrowDown'] : []), 'Enter');
  // Expect an alert, which screen readers announce although it doesn't have the focus. Its heading also
  // names the dialog.
  await page.getByRole('alert').getByRole('heading', { name: words }).waitFor();
  // The whole page contains nothing but the message, so the rows must be gone.
  expect(await text()).toBe(words);
  // The message stays for 2000 ms: it is still there after 1500, and the dialog closes before
  // 2500. The poll leaves time for the closing animation.
  await page.clock.runFor(1500);
  expect(await text()).toBe(words);
  await page.clock.runFor(1000);
  await expect.poll(text).toBe('');
});

test('a dialog that cannot load the watchlists closes, and loads them again when it is reopened', async () => {
  const { page, openWith, see, focus, text } = await openWatchlistPage();
  await openWith(500);
  await see('Sorry, something went wrong.');
  await page.clock.runFor(2500);
  await expect.poll(text).toBe('');
  await openWith(200);
  await expect.poll(focus).toBe('ADD_TO_WATCHLIST-a');
});

test('a new watchlist above the others does not move the focus', async () => {
  const { page, openWith, press, see, focus } = await openWatchlistPage();
  await openWith(200);
  await expect.poll(focus).toBe('ADD_TO_WATCHLIST-a');
  const watchlists = [{ watchlistExternalId: 'c', name: 'New' }, ...lists.watchlists];
  let answer = () => {};
  // Holds back the response until the test calls `answer`, so that the focus can move while the
  // request is pending.
  const isTime = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // Playwright asks the route that was added last first, so this one replaces the handler of
  // `openWatchlistPage`.
  await page.route('**/user/watchlist**', async (route) => {
    await isTime;
    return route.fulfill({ json: { watchlists } });
  });
  // Also wait for the request of the new dialog. The focus alone doesn't prove that this dialog is
  // open, because the previous one had the same rows.
  await Promise.all([page.waitForRequest('**/user/watchlist**'), openWith()]);
  await expect.poll(focus).toBe('ADD_TO_WATCHLIST-a');
  await press('ArrowDown');
  // Advance the clock, so that the list has rendered the new focus when the response arrives.
  await page.clock.runFor(100);
  answer();
  await see('New');
  // The second row has become the third one, so the focus has to follow the watchlist's id and not
  // its index.
  expect(await focus()).toBe('ADD_TO_WATCHLIST-b');
});

test('a long name is fully visible while it has the focus, and the other rows do not move', async () => {
  const { page, openWith, press, focus } = await openWatchlistPage();
  const name = 'Films for the long evenings when everybody is at home again';
  const watchlists = [...lists.watchlists, { watchlistExternalId: 'c', name }];
  await page.route('**/user/watchlist**', (route) => route.fulfill({ json: { watchlists } }));
  await openWith();
  await expect.poll(focus).toBe('ADD_TO_WATCHLIST-a');
  // Text on one line is cut off in its width, text on several lines in its height, so check both.
  const isCut = () =>
    page
      .getByText(name)
      .evaluate(
        (text) => text.scrollWidth > text.clientWidth || text.scrollHeight > text.clientHeight,
      );
  // Compare the middle of each row, not its top: a focused row grows equally in both directions,
  // which moves its edges but not its centre.
  const middleOf = async (text: string) => {
    const box = await page.getByText(text).boundingBox();
    return box && Math.round(box.y + box.height / 2);
  };
  const places = () => Promise.all(['Mine', 'Theirs', name].map(middleOf));
  const before = await places();
  expect(await isCut()).toBe(true);
  await press('ArrowDown', 'ArrowDown');
  await expect.poll(isCut).toBe(false);
  expect(await places()).toEqual(before);
});
