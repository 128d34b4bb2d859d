/*
 * Runs the guest welcome screen in a browser page and checks focus movement, card texts and live
 * marks. `welcome` opens a page, mounts the screen there with a store of its own, waits for the
 * focus on the sign-in button, and then dispatches the events of the test. The tests press keys or
 * move the page's clock and poll the results, because the screen updates asynchronously. The list
 * of rendered ids lives in the page and is emptied by each read.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';
import type { ContentItem } from '../../lib/store/content/model';
import { AccessTypes, EContentType } from '../../lib/store/content/vocabulary';

withTelevision();

/**
 * Partial, so that a test names only the details that it checks; `welcome` adds an id and a type.
 */
type Event = Partial<ContentItem>;

interface Screen {
  show(events: Event[]): void;
  /** Returns the ids of the events whose cards were rendered since the previous call. */
  rendered(): number[];
}

/**
 * This is a string because it is evaluated in the page, where the dev server resolves the import
 * paths. The compiler doesn't check it, so keep the returned object in line with `Screen` by hand.
 * Labels and reducers have to be ready before the render, since the screen translates texts and
 * reads the store at once. `splice(0)` empties the list while copying it, and the set drops
 * repeats: renders of 2, 2, 3 are returned as 2, 3.
 */
const welcomeInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { contentReducer } = await import('/src/lib/store/content/reducer.ts');
  const { UpcomingActions } = await import('/src/lib/store/upcoming/actions.ts');
  const { upcomingReducer } = await import('/src/lib/store/upcoming/reducer.ts');
  const { WelcomeScreen } = await import('/src/screens/Guest/WelcomeScreen.tsx');
  const { connectRemote } = await import('/src/platform/remote.ts');
  const { $translation } = await import('/src/localisation/service.ts');
  const { default: labels } = await import('/config/labels.ts');
  await $translation.update(labels);

  let rendered = [];
  // Detect renders of a card: only the card reads this property, each time that it is rendered.
  const observe = (event) => ({
    ...event,
    get thumbnailUrl() {
      rendered.push(event.id);
      return '';
    },
  });
  const store = createAppStore();
  store.injectReducer('content', contentReducer);
  store.injectReducer('upcoming', upcomingReducer);
  document.body.innerHTML = '<div id="root" style="position: fixed; inset: 0"></div>';
  connectRemote();
  ReactDOM.createRoot(document.body.firstChild).render(React.createElement(WelcomeScreen));
  return {
    show: (events) =>
      store.dispatch(UpcomingActions.fetchSuccess({ events: events.map(observe), page: 1, totalPages: 1 })),
    rendered: () => [...new Set(rendered.splice(0))],
  };
})()`;

const { GEOBLOCKED } = AccessTypes;
const SIGN_IN = 'WELCOME_SCREEN_LOGIN_BUTTON';
const HOUR = 3_600_000;

async function welcome(...events: Event[]) {
  // Use a separate page, because the tests change its clock and its time zone.
  const television = await openModules({ isIsolated: true });
  const session = await television.context.newCDPSession(television.page);
  // Set before the screen is mounted, so that the expected times don't depend on the time zone of
  // the machine that runs the tests.
  await session.send('Emulation.setTimezoneOverride', { timezoneId: 'Europe/Berlin' });
  const screen = await runInPage<Screen>(television.page, welcomeInPage);
  await expect.poll(television.focus).toBe(SIGN_IN);
  // Ids count from 1 in the order of the arguments, so four events get the keys
  // `GUEST_EVENT_CARD-1` to `GUEST_EVENT_CARD-4`. The event is spread last and may replace the id
  // or the type.
  await screen.evaluate(
    ({ show }, events) => show(events),
    events.map((event, index) => ({ id: index + 1, type: EContentType.LIVE_EVENT, ...event })),
  );
  const cards = television.page.locator('[data-focus-key^=GUEST_EVENT_CARD]');
  await cards.first().waitFor();
  return {
    ...television,
    rendered: () => screen.evaluate(({ rendered }) => rendered()),
    /** Returns the texts of each card, beginning with those on its image. */
    read: async () => (await cards.allInnerTexts()).map((text) => text.replace(/\n+/g, ' ')),
  };
}

test('moving the focus to the next event renders these two cards only, and the event after it is visible', async () => {
  const startDate = Date.now() + HOUR;
  const { page, press, focus, rendered } = await welcome(
    ...Array(4).fill({ title: 'Match', startDate }),
  );
  await press('ArrowRight');
  const from = await focus();
  // Each poll empties the list, so this passes once no card was rendered since the previous read.
  // Without it, late renders from the first key press would be counted with those of the next one.
  await expect.poll(rendered).toEqual([]);
  await press('ArrowDown');
  const keys = (await rendered()).map((id) => `GUEST_EVENT_CARD-${id}`);
  // The cards may render in either order, hence the sorting. `from` comes first because the focus
  // moves down to a card with a higher id.
  expect(keys.toSorted()).toEqual([from, await focus()]);

  await press('ArrowDown');
  // The result is null while the card has no box; the comparison then fails and the poll tries
  // again.
  const endOfLast = async () => {
    const box = await page.locator('[data-focus-key=GUEST_EVENT_CARD-4]').boundingBox();
    return box && box.y + box.height;
  };
  await expect.poll(endOfLast).toBeLessThan(1080);
});

test('each card displays the known details of its event, and the time with daylight saving of that day', async () => {
  const names = ['Meridian Sport', 'Lighthouse TV', 'Radio Corran'];
  // Next year's dates are still to come whenever the test runs, so neither event is live.
  const year = new Date().getFullYear() + 1;
  const { read } = await welcome(
    { title: 'Now', startDate: Date.now() - HOUR },
    { title: 'Winter', startDate: Date.UTC(year, 0, 15, 19) },
    { title: 'Summer', startDate: Date.UTC(year, 6, 15, 18) },
    {
      title: 'Some day',
      accessLevel: GEOBLOCKED,
      localBroadcasters: names.map((name) => ({ name })),
    },
  );
  // Berlin is one hour ahead of UTC in January and two in July, so 19:00 and 18:00 UTC both become
  // 8:00 PM. The first event has no end and therefore remains live; the last has no start and
  // displays no time.
  await expect
    .poll(read)
    .toEqual([
      expect.stringMatching(/^LIVE Now /),
      expect.stringMatching(/^Winter .* 8:00 PM$/),
      expect.stringMatching(/^Summer .* 8:00 PM$/),
      `Some day Available on ${names.join(' ')}`,
    ]);
});

test('all events that begin at the same time are marked as live until they end', async () => {
  const startDate = Date.now() + HOUR;
  const event = { startDate, endDate: startDate + HOUR };
  const { page, read } = await welcome({ ...event, title: 'Match' }, { ...event, title: 'Race' });
  // Only the first card counts down, because no card has had the focus yet.
  expect(await read()).toEqual([
    expect.stringMatching(/^\d\d ?m \d\d ?s Match/),
    expect.stringMatching(/^Race/),
  ]);
  await page.clock.install();
  // `startDate` was calculated before the page opened, so an hour on the page's clock reaches the
  // start for certain. The second hour reaches `endDate` in the same way.
  await page.clock.fastForward(HOUR);
  await expect
    .poll(read)
    .toEqual([expect.stringMatching(/^LIVE Match/), expect.stringMatching(/^LIVE Race/)]);
  await page.clock.fastForward(HOUR);
  await expect
    .poll(read)
    .toEqual([expect.stringMatching(/^Match/), expect.stringMatching(/^Race/)]);
});
