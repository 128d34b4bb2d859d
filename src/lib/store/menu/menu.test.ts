import { expect, onTestFinished, test, vi } from 'vitest';
import { pictureOf } from '../../../../demo/records/records';
import { ContentActions } from '../content/actions';
import { SessionActions } from '../core/session';
import { serviceForTest, storeForTest } from '../testing';
import { MenuActions } from './actions';
import { menuReducer } from './reducer';
import { MenuSelectors } from './selectors';
import { MenuApi, menuSagas } from './workflows';

async function library() {
  const platform = await serviceForTest();
  const store = storeForTest({ reducers: { menu: menuReducer }, workflows: menuSagas });
  return { ...platform, ...store };
}

test('the menus of the television are held by their place, and whoever asked is told', async () => {
  const { dispatch, next, state } = await library();
  const callback = vi.fn();
  dispatch(MenuActions.fetchRequest({ deviceType: 'TV', callback }));
  await next(MenuActions.fetchSuccess);
  await vi.waitFor(() => expect(callback).toHaveBeenCalledOnce());
  const { data, ...flags } = MenuSelectors.getMenuState(state(), 'SIDEBAR');
  expect(data[1]).toMatchObject({ type: 'SECTION', data: { section: 'home' } });
  expect(flags).toEqual({ error: false, isFetching: false });
  expect(MenuSelectors.getMenuState(state(), 'BOTTOM')).toEqual({ data: [], ...flags });
});

test('the old list of entries becomes one menu', async () => {
  const { dispatch, next, state } = await library();
  dispatch(MenuActions.fetchRequest({ deviceType: 'TV', legacy: true }));
  await next(MenuActions.legacyFetchSuccess);
  expect(state().menu.menus).toMatchObject([{ type: 'PRIMARY', layout: 'TOP_LEFT' }]);
  expect(MenuSelectors.getMenuState(state(), 'TOP_LEFT').data[1]).toMatchObject({
    data: { section: 'home', view: 'home' },
    style: { featured: true },
  });
});

test('a failure keeps the menus and calls nobody back', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo, dispatch, next, state } = await library();
  dispatch(MenuActions.fetchRequest({ deviceType: 'TV' }));
  await next(MenuActions.fetchSuccess);
  const { menus } = state().menu;
  demo.world.faults.add({ path: '/api/*', status: 503 });
  const callback = vi.fn();
  dispatch(MenuActions.fetchRequest({ deviceType: 'TV', callback }));
  await next(MenuActions.fetchFailure);
  expect(state().menu).toMatchObject({ menus, error: true, isFetching: false });
  expect(callback).not.toHaveBeenCalled();
});

test('a menu that fails is asked for ever more rarely, but soon where there is reason to hope', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  vi.useFakeTimers({ now: 0 });
  onTestFinished(() => void vi.useRealTimers());
  const asked: number[] = [];
  const get = vi.spyOn(MenuApi, 'get').mockImplementation(async () => {
    asked.push(Math.floor(Date.now() / 1000));
    throw new Error('The service is down');
  });
  const pass = (seconds: number) => vi.advanceTimersByTimeAsync(1000 * seconds);

  const { dispatch, state } = storeForTest({
    reducers: { menu: menuReducer },
    workflows: menuSagas,
  });
  dispatch(MenuActions.fetchRequest({ deviceType: 'TV' }));
  await pass(50);
  expect(asked.splice(0)).toEqual([0, 3, 9, 21, 45]);
  // An empty frame that came and went with each try would be seen.
  expect(state().menu).toMatchObject({ isFetching: false, error: true });

  for (let press = 0; press < 10; press++) {
    dispatch(MenuActions.missed());
    await pass(0.5);
  }
  expect(asked.splice(0)).toEqual([50, 53]);
  dispatch(SessionActions.claimsChanged({ gue: true }));
  await pass(0.5);
  dispatch(ContentActions.fetchContentSuccess({ section: 'home' }));
  await pass(0.5);
  expect(asked.splice(0)).toEqual([55, 55]);

  const menus = [null, { layout: 'TOP' }, { layout: 'SIDEBAR', items: [null] }];
  get.mockResolvedValue({ menus: menus as never });
  await pass(600);
  expect(state().menu).toMatchObject({ menus: [{ layout: 'SIDEBAR', items: [] }], error: false });
  const { length } = get.mock.calls;
  await pass(3600);
  expect(get).toHaveBeenCalledTimes(length);
});

test('a bottom menu brings the icons of its first five entries, each fetched once', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { requestLog, demo, dispatch, next, state } = await library();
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
  const ask = async (downloadBottomTabIcons: boolean) => {
    dispatch(MenuActions.fetchRequest({ deviceType: 'TV', downloadBottomTabIcons }));
    await next(MenuActions.fetchSuccess);
    return MenuSelectors.getMenuState(state(), 'BOTTOM').data;
  };
  const fetched = () => requestLog().filter((one) => one.includes('/images/')).length;

  expect(await ask(false)).toEqual(items);
  expect(fetched()).toBe(0);
  const icon = { base64Icon: expect.stringMatching(/^data:image\/svg\+xml.*;base64,\w{20}/) };
  const none = { base64Icon: '' };
  const bar = [icon, none, icon, icon, none].map((style) => ({ style }));
  expect(await ask(true)).toMatchObject(bar);
  expect(fetched()).toBe(4);
  // Only the one that was missing is tried again.
  expect(await ask(true)).toMatchObject(bar);
  expect(fetched()).toBe(5);
});
