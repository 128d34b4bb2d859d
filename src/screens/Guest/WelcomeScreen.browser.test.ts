import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../../test/television';
import type { ContentItem } from '../../lib/store/content/model';
import { AccessTypes, EContentType } from '../../lib/store/content/vocabulary';

withTelevision();

type Event = Partial<ContentItem>;

interface Screen {
  show(events: Event[]): void;
  /** The events whose cards were drawn since the last call. */
  drawn(): number[];
}

// As text, since the test runner rewrites imports that it sees.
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

  let drawn = [];
  // A card reads its picture each time that it is drawn, and nothing else does.
  const watched = (event) => ({
    ...event,
    get thumbnailUrl() {
      drawn.push(event.id);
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
      store.dispatch(UpcomingActions.fetchSuccess({ events: events.map(watched), page: 1, totalPages: 1 })),
    drawn: () => [...new Set(drawn.splice(0))],
  };
})()`;

const { GEOBLOCKED } = AccessTypes;
const SIGN_IN = 'WELCOME_SCREEN_LOGIN_BUTTON';
const HOUR = 3_600_000;

async function welcome(...events: Event[]) {
  // The clock of the set is changed.
  const set = await openModules({ isItsOwn: true });
  const session = await set.context.newCDPSession(set.page);
  await session.send('Emulation.setTimezoneOverride', { timezoneId: 'Europe/Berlin' });
  const screen = (await set.page.evaluateHandle(welcomeInPage)) as JSHandle<Screen>;
  await expect.poll(set.focus).toBe(SIGN_IN);
  await screen.evaluate(
    ({ show }, events) => show(events),
    events.map((event, index) => ({ id: index + 1, type: EContentType.LIVE_EVENT, ...event })),
  );
  const cards = set.page.locator('[data-focus-key^=GUEST_EVENT_CARD]');
  await cards.first().waitFor();
  return {
    ...set,
    drawn: () => screen.evaluate(({ drawn }) => drawn()),
    /** What is read on each card, from the picture to the texts. */
    read: async () => (await cards.allInnerTexts()).map((text) => text.replace(/\n+/g, ' ')),
  };
}

test('a step from one event to the next draws these two cards, and shows what comes after them', async () => {
  const startDate = Date.now() + HOUR;
  const { page, press, focus, drawn } = await welcome(
    ...Array(4).fill({ title: 'Match', startDate }),
  );
  await press('ArrowRight');
  const from = await focus();
  await expect.poll(drawn).toEqual([]);
  await press('ArrowDown');
  const keys = (await drawn()).map((id) => `GUEST_EVENT_CARD-${id}`);
  expect(keys.toSorted()).toEqual([from, await focus()]);

  await press('ArrowDown');
  const endOfLast = async () => {
    const box = await page.locator('[data-focus-key=GUEST_EVENT_CARD-4]').boundingBox();
    return box && box.y + box.height;
  };
  await expect.poll(endOfLast).toBeLessThan(1080);
});

test('each event says what is known of it, at the time of its own day', async () => {
  const names = ['Meridian Sport', 'Lighthouse TV', 'Radio Corran'];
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
  await expect
    .poll(read)
    .toEqual([
      expect.stringMatching(/^LIVE Now /),
      expect.stringMatching(/^Winter .* 8:00 PM$/),
      expect.stringMatching(/^Summer .* 8:00 PM$/),
      `Some day Available on ${names.join(' ')}`,
    ]);
});

test('all events that begin at a time are live then, until they end', async () => {
  const startDate = Date.now() + HOUR;
  const event = { startDate, endDate: startDate + HOUR };
  const { page, read } = await welcome({ ...event, title: 'Match' }, { ...event, title: 'Race' });
  expect(await read()).toEqual([
    expect.stringMatching(/^\d\d ?m \d\d ?s Match/),
    expect.stringMatching(/^Race/),
  ]);
  await page.clock.install();
  await page.clock.fastForward(HOUR);
  await expect
    .poll(read)
    .toEqual([expect.stringMatching(/^LIVE Match/), expect.stringMatching(/^LIVE Race/)]);
  await page.clock.fastForward(HOUR);
  await expect
    .poll(read)
    .toEqual([expect.stringMatching(/^Match/), expect.stringMatching(/^Race/)]);
});
