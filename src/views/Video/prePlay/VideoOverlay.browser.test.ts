import { expect, test } from 'vitest';
import type { RealmSettingsDocument } from '../../../../config/realmSettings';
import { runInPage } from '../../../../test/runInPage';
import { withTelevision } from '../../../../test/television';
import { openTestPage } from '../../../../test/testPage';
import type { SessionVideo } from '../../../lib/store/video/model';

withTelevision();

type Around = typeof import('../../../../test/pages/aroundPlayer');
type Props = Partial<Parameters<Around['prePlay']>[0]>;

const NOW = Date.UTC(2026, 0, 1, 20);
const HOUR = 3_600_000;

const film: SessionVideo = { id: 1, type: 'VOD', title: 'Toll', duration: 600 };
const event: SessionVideo = { id: 2, type: 'LIVE', title: 'Final', live: false };
const over: SessionVideo = { ...event, startDate: NOW - HOUR, endDate: NOW };
const channel: SessionVideo = {
  ...event,
  live: true,
  programmingInfo: {
    currentProgramme: {
      startDate: NOW - HOUR,
      endDate: NOW + HOUR,
      programme: 'News',
    },
  },
};
/**
 * Opens a page with these settings of the tenant. The clock is stopped, and the service doesn't
 * describe the pages of titles.
 */
async function open(realm: Partial<RealmSettingsDocument> = {}) {
  const device = await openTestPage({ isIsolated: true });
  const { page, takeRecords } = device;
  const service = await device.load<typeof import('../../../foundation/realm/service')>(
    'foundation/realm/service',
  );
  await service.evaluate(({ $realm }, changes) => {
    Object.assign($realm.dataRaw, {
      ...{ hasDvr: true, epgPlaybackContentStatus: 'ENABLED', watchlistsEnabled: false },
      currentProgramPlaybackStatus: 'SKIP_TO_LIVE',
      ...changes,
      settings: { ...$realm.dataRaw.settings, ENHANCED_METADATA_VIEWS: 'DISABLED' },
    });
  }, realm);
  const testPage = await runInPage<Around>(page, `import('/test/pages/aroundPlayer.tsx')`);
  await page.clock.install({ time: NOW });
  await page.clock.pauseAt(NOW + 1000);
  const render = (props?: Props) =>
    testPage.evaluate(({ render, prePlay }, props) => render(props && prePlay(props)), props);
  return {
    ...device,
    render,
    /**
     * Moves the clock forward. Returns the callbacks that the page has called since the previous call
     * of `after`.
     */
    async after(milliseconds: number) {
      await page.clock.runFor(milliseconds);
      return takeRecords();
    },
    /** Returns the label keys of the visible texts. */
    labels: async () =>
      [...((await page.textContent('#root')) ?? '').matchAll(/__##(\w+)##__/g)].map(
        ([, key]) => key,
      ),
  };
}

const ofFilm = 'addToFavourites';
const begun = { data: { ...film, watchProgress: 60 } };

test('each title has its texts and buttons, and there is always a focused control', async () => {
  const device = await open();
  const services = await device.load<typeof import('../../../lib/store/core/DependencyManager')>(
    'lib/store/core/DependencyManager',
  );
  await services.evaluate(({ DependencyManager }) => {
    const answer = async (parsedData: object) => ({ parsedData });
    const httpService = {
      baseUrl: location.origin,
      get: (path: string) => answer({ playerUrlCallback: path }),
      // Return streams only for event 3, so that only this event has a recording.
      fetch: (url: string) => answer(url.includes('/3?') ? { hlsUrl: 'main.m3u8' } : {}),
    };
    DependencyManager.init({ httpService } as never);
  });
  const cases: [string, Props, string[]][] = [
    ['a film', { data: film }, ['play', ofFilm]],
    ['a film that was partly watched', begun, ['resume', 'playFromBeginning', ofFilm]],
    [
      'a film that was watched to its end',
      { data: { ...film, watchProgress: 600 } },
      ['play', ofFilm],
    ],
    ['a film that has just ended', { ...begun, videoEnded: true }, ['restart', ofFilm]],
    ['a locked film', { data: { ...film, accessLevel: 'DENIED' } }, ['signIn']],
    [
      'an upcoming event',
      { data: { ...event, startDate: NOW + HOUR } },
      ['EVENTSTARTSIN', 'MINUTES', 'SECONDS'],
    ],
    ['an event that is late', { data: { ...event, startDate: NOW } }, ['streamNotStartedYet']],
    ['an event that ended early', { data: { ...event, id: 3, startDate: NOW } }, ['play']],
    [
      'a locked event without a date',
      { data: { ...event, accessLevel: 'GRANTED_ON_SIGN_IN' } },
      ['streamNotStartedYet', 'signIn'],
    ],
    [
      'a channel of other broadcasters',
      {
        data: { ...channel, accessLevel: 'GEOBLOCKED', localBroadcasters: [{ name: 'Meridian' }] },
      },
      ['availableOn'],
    ],
    [
      'a film that is not available in this country',
      { data: { ...film, accessLevel: 'GEOBLOCKED' } },
      ['wtwNotAvailable', 'back'],
    ],
    ['an event that is over, before its streams are known', { data: over }, []],
    ['an event with a recording', { data: over, hasRecording: true }, ['play']],
    [
      'an event without a recording',
      { data: over, hasRecording: false },
      ['contentNotAvailable', 'back'],
    ],
  ];
  for (const [name, props, expected] of cases) {
    await device.render();
    await device.render(props);
    await expect.poll(device.labels, { message: name }).toEqual(expected);
    expect(await device.focus(), name).toBeTruthy();
  }
});

test.each<[string, Props, string[], string[]]>([
  ['a partly watched film is resumed after a countdown', begun, [], ['resume']],
  ['a key press stops the countdown', begun, ['down ArrowUp'], []],
  [
    'releasing the key that opened the page does not stop the countdown',
    begun,
    ['up Enter'],
    ['resume'],
  ],
  ['a new film starts after a countdown', { data: film }, [], ['resume']],
  ['a film that has just ended has no countdown', { ...begun, videoEnded: true }, [], []],
  [
    'the button for the plans has no countdown',
    { data: { ...film, accessLevel: 'DENIED' } },
    [],
    [],
  ],
])('%s', async (_, props, keys, expected) => {
  const { render, after, page } = await open();
  await render(props);
  expect(await after(3000)).toEqual([]);
  for (const [go, key = ''] of keys.map((key) => key.split(' '))) {
    await page.keyboard[go === 'up' ? 'up' : 'down'](key);
  }
  expect(await after(9000)).toEqual(expected);
});

test.each([
  ['RESTART', 'resume', ['epgProgrammeStartBeginning', 'epgProgrammeStartLive']],
  ['SKIP_TO_LIVE', 'begin', ['epgProgrammeStartLive', 'epgProgrammeStartBeginning']],
] as const)(
  'with the setting %s of the tenant, the first button calls: %s',
  async (status, first, order) => {
    const { render, press, takeRecords, labels } = await open({
      currentProgramPlaybackStatus: status,
    });
    await render({ data: channel });
    await expect.poll(labels).toEqual(['live', ...order]);
    await press('Enter');
    expect(await takeRecords()).toEqual([first]);
  },
);

test('the buttons appear with the image or after one second, and do nothing before', async () => {
  const { page, render, press, after } = await open();
  await page.route('**/never.jpg', () => {});
  await render({ data: { ...film, thumbnailUrl: '/never.jpg' } });
  await after(900);
  expect(await page.locator('img[src^=data]').count(), 'loader').toBe(1);
  await press('Enter');
  await after(200);
  expect(await after(3500)).toEqual([]);
  expect(await after(1000)).toEqual(['resume']);
});

test('a film that is loading is not requested again', async () => {
  const { render, press, after, focus } = await open();
  await render(begun);
  await expect.poll(focus).toBe('RESUME');
  await render({ ...begun, videoIsLoading: true });
  await expect.poll(focus).not.toBe('RESUME');
  await press('Enter', 'ArrowDown', 'Enter');
  expect(await after(9000)).toEqual([]);
});

test('moving the focus changes only two buttons', async () => {
  const { page, render, press, after } = await open();
  await render(begun);
  await after(1000);
  await press('ArrowDown');
  await after(1000);
  const changed = await page.evaluateHandle(() => {
    const keys = new Set<string | undefined>();
    new MutationObserver((records) => {
      for (const { target } of records) {
        keys.add((target as Element).closest<HTMLElement>('[data-focus-key]')?.dataset.focusKey);
      }
    }).observe(document.body, { subtree: true, childList: true, attributes: true });
    return keys;
  });
  await press('ArrowDown');
  await after(1000);
  expect(await changed.evaluate((keys) => [...keys])).toEqual([
    'RESUME_BUTTON',
    'FAVOURITE_BUTTON',
  ]);
});
