/*
 * Runs the menu's reducer, selectors and sagas together in a store, against the demo service or a
 * mocked `MenuApi.get`. The tests dispatch a request, wait for its outcome and then read the state
 * or the selectors. Faults added to the demo service replace its answers, and the retry test uses
 * a fake clock so that its long delays take no real time.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { pictureOf } from '../../../../demo/records/records';
import { ContentActions } from '../content/actions';
import { SessionActions } from '../core/session';
import { serviceForTest, storeForTest } from '../testing';
import { MenuActions } from './actions';
import { menuReducer } from './reducer';
import { MenuSelectors } from './selectors';
import { MenuApi, menuSagas } from './workflows';

async function createMenuStore() {
  const service = await serviceForTest();
  const store = storeForTest({ reducers: { menu: menuReducer }, workflows: menuSagas });
  return { ...service, ...store };
}

test('menus are selected by their layout, and the callback is called after a response', async () => {
  const { dispatch, next, state } = await createMenuStore();
  const callback = vi.fn();
  dispatch(MenuActions.fetchRequest({ deviceType: 'TV', callback }));
  await next(MenuActions.fetchSuccess);
  // `onSuccess` calls the callback separately from the success action, so it may not have run yet
  // when `next` resolves.
  await vi.waitFor(() => expect(callback).toHaveBeenCalledOnce());
  const { data, ...flags } = MenuSelectors.getMenuState(state(), 'SIDEBAR');
  expect(data[1]).toMatchObject({ type: 'SECTION', data: { section: 'home' } });
  expect(flags).toEqual({ error: false, isFetching: false });
  // A layout without a menu gives an empty list, with the same flags as any other layout.
  expect(MenuSelectors.getMenuState(state(), 'BOTTOM')).toEqual({ data: [], ...flags });
});

test('the entries of the older API are converted to one menu', async () => {
  const { dispatch, next, state } = await createMenuStore();
  dispatch(MenuActions.fetchRequest({ deviceType: 'TV', legacy: true }));
  await next(MenuActions.legacyFetchSuccess);
  expect(state().menu.menus).toMatchObject([{ type: 'PRIMARY', layout: 'TOP_LEFT' }]);
  // The transformer spreads `externalDataTable` into `data`, repeats its title as `view` and
  // copies `featured` into `style`.
  expect(MenuSelectors.getMenuState(state(), 'TOP_LEFT').data[1]).toMatchObject({
    data: { section: 'home', view: 'home' },
    style: { featured: true },
  });
});

test('after a failure, the menus stay and the callback is not called', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo, dispatch, next, state } = await createMenuStore();
  dispatch(MenuActions.fetchRequest({ deviceType: 'TV' }));
  await next(MenuActions.fetchSuccess);
  const { menus } = state().menu;
  // Every API request fails from here on, so the menus compared below can only come from the first
  // answer.
  demo.world.faults.add({ path: '/api/*', status: 503 });
  const callback = vi.fn();
  dispatch(MenuActions.fetchRequest({ deviceType: 'TV', callback }));
  await next(MenuActions.fetchFailure);
  expect(state().menu).toMatchObject({ menus, error: true, isFetching: false });
  expect(callback).not.toHaveBeenCalled();
});

test('a failed request is repeated with growing delays, and sooner if the menu is needed or the service responds', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  // With a clock that starts at 0, `Date.now() / 1000` is the number of seconds since the start of
  // the test.
  vi.useFakeTimers({ now: 0 });
  onTestFinished(() => void vi.useRealTimers());
  const requestTimes: number[] = [];
  const get = vi.spyOn(MenuApi, 'get').mockImplementation(async () => {
    requestTimes.push(Math.floor(Date.now() / 1000));
    // Simulate a service that rejects the request, even after the session was renewed for it.
    dispatch(SessionActions.claimsChanged({ gue: true }));
    // The rejection follows 100 ms after the session action. The retry loop isn't waiting for that
    // action during an attempt, so it must not lead to another one.
    await new Promise((resolve) => setTimeout(resolve, 100));
    throw new Error('The service is down');
  });
  const wait = (seconds: number) => vi.advanceTimersByTimeAsync(1000 * seconds);

  const { dispatch, state } = storeForTest({
    reducers: { menu: menuReducer },
    workflows: menuSagas,
  });
  dispatch(MenuActions.fetchRequest({ deviceType: 'TV' }));
  await wait(50);
  // Each failure comes 0.1 s after its attempt, and the waits are 3, 3 + 3, 3 + 9 and 3 + 21 s.
  // The attempts thus start at 0, 3.1, 9.2, 21.3 and 45.4 s, rounded down here. `splice(0)` also
  // empties the list for the next check.
  expect(requestTimes.splice(0)).toEqual([0, 3, 9, 21, 45]);
  // Retries mustn't count as loading. Otherwise, an empty menu would flicker on the screen.
  expect(state().menu).toMatchObject({ isFetching: false, error: true });

  for (let press = 0; press < 10; press++) {
    dispatch(MenuActions.missed());
    await wait(0.5);
  }
  // The first press, at 50 s, counts at once because the minimum delay ended at 48.5 s. That
  // attempt fails at 50.1 s, so presses are ignored until 53.1 s and the one at 53.5 s causes the
  // second attempt.
  expect(requestTimes.splice(0)).toEqual([50, 53]);
  dispatch(SessionActions.claimsChanged({ gue: true }));
  await wait(0.5);
  dispatch(ContentActions.fetchContentSuccess({ section: 'home' }));
  await wait(0.5);
  // Neither action has to wait for the minimum delay: the session change causes the attempt at 55
  // s, and the loaded content the one at 55.5 s.
  expect(requestTimes.splice(0)).toEqual([55, 55]);

  // The null menu and the one without `items` are dropped. The side menu stays, but loses its null
  // entry.
  const menus = [null, { layout: 'TOP' }, { layout: 'SIDEBAR', items: [null] }];
  get.mockResolvedValue({ menus: menus as never });
  // The extra delay has reached its limit of 300 s, as 2 * 189 + 3 would be 381. The next attempt
  // comes about 303 s after the last failure, within this wait.
  await wait(600);
  expect(state().menu).toMatchObject({ menus: [{ layout: 'SIDEBAR', items: [] }], error: false });
  const { length } = get.mock.calls;
  // The loop ends once `error` is false, so even another hour brings no request.
  await wait(3600);
  expect(get).toHaveBeenCalledTimes(length);
});

test('a bottom menu contains the icons of its first five entries, and downloads each icon once', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { requestLog, demo, dispatch, next, state } = await createMenuStore();
  const names = ['home', 'missing', 'live', 'film', undefined, 'sport'];
  const items = names.map((name) => ({
    type: 'SECTION',
    title: String(name),
    ...(name && { style: { iconUrl: pictureOf(demo.address, `icons/${name}.svg`) } }),
  }));
  demo.world.faults.add({
    path: '/api/v2/navigation/*',
    status: 200,
    body: { menus: [{ type: 'PRIMARY', layout: 'BOTTOM', items }] },
  });
  const requestMenu = async (downloadBottomTabIcons: boolean) => {
    dispatch(MenuActions.fetchRequest({ deviceType: 'TV', downloadBottomTabIcons }));
    await next(MenuActions.fetchSuccess);
    return MenuSelectors.getMenuState(state(), 'BOTTOM').data;
  };
  const countDownloads = () => requestLog().filter((one) => one.includes('/images/')).length;

  // Without the download option, the menu isn't shortened either: all six entries stay.
  expect(await requestMenu(false)).toEqual(items);
  expect(countDownloads()).toBe(0);
  const icon = { base64Icon: expect.stringMatching(/^data:image\/svg\+xml.*;base64,\w{20}/) };
  const none = { base64Icon: '' };
  const bar = [icon, none, icon, icon, none].map((style) => ({ style }));
  expect(await requestMenu(true)).toMatchObject(bar);
  // Home, missing, live and film are requested. The fifth entry has no URL, and sport is cut off
  // before the downloads start.
  expect(countDownloads()).toBe(4);
  // Only the icon that failed to load is requested again.
  expect(await requestMenu(true)).toMatchObject(bar);
  expect(countDownloads()).toBe(5);
});
