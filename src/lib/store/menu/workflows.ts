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

/** Returns the menus of a response without invalid menus and entries. */
function getValidMenus({ menus }: { menus?: NavigationMenu[] }): NavigationMenu[] {
  if (!Array.isArray(menus)) throw new Error('The service sent no menus');
  return menus
    .filter((menu) => Array.isArray(menu?.items))
    .map((menu) => ({ ...menu, items: menu.items.filter(Boolean) }));
}

const steps: Steps<MenuRequest, AppAction> = {
  name: 'menu:saga:handleFetchMenusRequest',
  async request({ deviceType, legacy, downloadBottomTabIcons }, { menu }) {
    if (legacy) return MenuActions.legacyFetchSuccess(await MenuApi.getLegacy());
    const menus = getValidMenus(await MenuApi.get(deviceType));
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

const MIN_RETRY_DELAY_MS = 3000;
const MAX_RETRY_DELAY_MS = 5 * 60_000;

const retry = workflow(steps);

function* waitForRetry(extraDelay: number) {
  yield delay(MIN_RETRY_DELAY_MS);
  yield race([delay(extraDelay), take(MenuActions.missed.type)]);
}

export const menuSagas: Saga[] = [
  every(MenuActions.fetchRequest, { ...steps, failure: () => MenuActions.fetchFailure() }),

  // Repeat a failed request for the menu until it succeeds, because viewers can't open other pages
  // without the menu. The delay grows with each attempt, but ends early when the viewer tries to open
  // the menu, when other requests succeed or when the session is renewed.
  latest(MenuActions.fetchRequest, function* (request) {
    yield take(MenuActions.fetchFailure.type);
    let extraDelay = 0;
    // Buffer the latest action which shows that the service responds again. If it is dispatched during
    // a retry that fails, the next retry starts at once.
    const recoveries: Channel<AppAction> = yield actionChannel(
      ContentActions.fetchContentSuccess.type,
      buffers.sliding(1),
    );
    try {
      while (((yield select()) as AppState).menu.error) {
        yield race([
          call(waitForRetry, extraDelay),
          take(recoveries),
          // Don't buffer this action: a retry that the service rejects may renew the session itself, and
          // the retries would never pause.
          take(SessionActions.claimsChanged.type),
        ]);
        yield* retry(request);
        extraDelay = Math.min(2 * extraDelay + MIN_RETRY_DELAY_MS, MAX_RETRY_DELAY_MS);
      }
    } finally {
      recoveries.close();
    }
  }),
];
