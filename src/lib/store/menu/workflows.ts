import { buffers, type Channel, type Saga } from 'redux-saga';
import { actionChannel, call, delay, race, select, take } from 'redux-saga/effects';
import { ContentActions } from '../content/actions';
import type { AppAction } from '../core/actions';
import { api, dataOf } from '../core/api';
import { SessionActions } from '../core/session';
import { every, latest, type Steps, workflow } from '../core/workflows';
import type { AppState } from '../slices';
import { type LegacyMenuItem, MenuActions, type MenuRequest, type NavigationMenu } from './actions';
import { withBottomMenuIcons } from './bottomMenu';

export const MenuApi = {
  get: (deviceType: string) =>
    dataOf(
      api.get<{ menus?: NavigationMenu[] }>(`/navigation/menu/${encodeURIComponent(deviceType)}`),
    ),
  getLegacy: () => dataOf(api.get<LegacyMenuItem[]>('/menu-items')),
};

/** What can be drawn of an answer. */
function menusIn({ menus }: { menus?: NavigationMenu[] }): NavigationMenu[] {
  if (!Array.isArray(menus)) throw new Error('The platform sent no menus');
  return menus
    .filter((menu) => Array.isArray(menu?.items))
    .map((menu) => ({ ...menu, items: menu.items.filter(Boolean) }));
}

const steps: Steps<MenuRequest, AppAction> = {
  name: 'menu:saga:handleFetchMenusRequest',
  async request({ deviceType, legacy, downloadBottomTabIcons }, { menu }) {
    if (legacy) return MenuActions.legacyFetchSuccess(await MenuApi.getLegacy());
    const menus = menusIn(await MenuApi.get(deviceType));
    return MenuActions.fetchSuccess({
      menus: downloadBottomTabIcons ? await withBottomMenuIcons(menus, menu.menus) : menus,
    });
  },
  subject: () => 'menus',
  success: (answer) => answer,
  onSuccess({ legacy, callback }) {
    if (!legacy) callback?.();
  },
};

/** Milliseconds between a failure and the next try. */
const SHORTEST_PAUSE = 3000;
const LONGEST_PAUSE = 5 * 60_000;

/** Actions after which the next request is likely to be answered. */
const hopefulActions = [SessionActions.claimsChanged.type, ContentActions.fetchContentSuccess.type];

const tryAgain = workflow(steps);

function* rest(pause: number) {
  yield delay(SHORTEST_PAUSE);
  yield race([delay(pause), take(MenuActions.missed.type)]);
}

export const menuSagas: Saga[] = [
  every(MenuActions.fetchRequest, { ...steps, failure: () => MenuActions.fetchFailure() }),

  // Nothing else leads to the other pages, so a menu that failed to load is requested until it arrives: after
  // growing delays, but soon when the viewer looks for it, and at once when a session begins or a section
  // arrives, which shows that the service answers again. The current screen stays meanwhile.
  latest(MenuActions.fetchRequest, function* (request) {
    yield take(MenuActions.fetchFailure.type);
    let pause = 0;
    // An action that comes during a request, which may hang, still counts after it.
    const hopeful: Channel<AppAction> = yield actionChannel(hopefulActions, buffers.sliding(1));
    try {
      while (((yield select()) as AppState).menu.error) {
        yield race([call(rest, pause), take(hopeful)]);
        yield* tryAgain(request);
        pause = Math.min(2 * pause + SHORTEST_PAUSE, LONGEST_PAUSE);
      }
    } finally {
      hopeful.close();
    }
  }),
];
