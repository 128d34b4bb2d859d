/*
 * Runs `submitPin` in a client with a real store and session, against a simulated service that
 * records the requests it gets. An accepted PIN gives an answer with `proceed` and `undo`; a
 * refused one gives a `problem` with the label key of a message. The tests check that the service
 * changes at once, whereas the client's token stays the same until `proceed` is called.
 * `startClient` has to run first in each test, because it loads the modules afresh and sets up the
 * session before it imports `submitPin`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { TokenClaims } from '../../../../foundation/storage';
import type { ServiceSet } from '../../../../lib/store/core/DependencyManager';
import { PinOverlayMode, type PinOverlayPayload } from './pinOverlayMode';

// Navigation and reloading are mocked, so the tests can count the calls without anything being
// opened or restarted.
vi.mock('../../../../navigation/navigator');
vi.mock('../../../../foundation/reloadApp');
vi.mock('../../../../platform/connectivity', () => ({ isConnected: () => true }));

// Emptying the module cache gives each test its own store and session. Modules with state must
// therefore be imported dynamically after this point; an import at the top would keep an instance
// that the client under test doesn't use.
beforeEach(() => {
  vi.resetModules();
  vi.clearAllMocks();
  for (const kind of ['warn', 'debug'] as const) {
    vi.spyOn(console, kind).mockImplementation(() => {});
  }
});

/**
 * Only the middle part carries the claims, as Base64 of their JSON.
 */
const tokenOf = (claims: TokenClaims) =>
  `e30.${btoa(JSON.stringify({ aud: 'ktx.corvane', ...claims }))}.e30`;
const claims = { sub: 'robin', pro: { id: 'adult', tp: 'a' } } as const;

interface Case {
  /** Ids of the account's profiles, the main one first. */
  ids?: string[];
  /**
   * PIN that the client's store already holds before the test submits one.
   */
  rememberedPin?: string;
  /** Type of the current profile in the client's session: `a` for an adult, `c` for a child. */
  clientType?: 'a' | 'c';
  /** Type of the current profile on the service: `a` for an adult, `c` for a child. */
  serviceType?: 'a' | 'c';
  /**
   * Whether the service has no PIN yet. It then accepts a request with any PIN or with none.
   */
  hasNoPin?: boolean;
}

/** Starts a client with a session, and a service that knows the PIN 1234. */
async function startClient(given: Case = {}) {
  // `serviceType` follows `clientType` unless it is given, so it must come after it in this
  // pattern. `{ clientType: 'c' }` makes both sides a child, while `{ serviceType: 'c' }` leaves
  // the client believing in an adult.
  const {
    ids = ['main', 'adult'],
    rememberedPin,
    clientType = 'a',
    serviceType = clientType,
    hasNoPin = false,
  } = given;
  const { $storage, StorageKeys } = await import('../../../../foundation/storage');
  for (const key of [StorageKeys.AUTH_TOKEN, StorageKeys.REFRESH_TOKEN]) {
    await $storage.set(key, tokenOf({ ...claims, pro: { ...claims.pro, tp: clientType } }));
  }
  // The same value as the `aud` claim in the tokens.
  await $storage.set(StorageKeys.REALM, 'ktx.corvane');
  const { createClientStore } = await import('../../../../../test/clientStore');
  const { UserProfileActions } = await import('../../../../lib/store/userProfile/actions');
  const store = createClientStore();
  const { $authentication } = await import('../../../../session/authentication');
  await $authentication.initState();
  const list = { data: {}, ids, pinProtection: 'PROTECTED' } as const;
  store.dispatch(UserProfileActions.fetchProfileListSuccess(list));
  if (rememberedPin) store.dispatch(UserProfileActions.setPinSuccess({ pin: rememberedPin }));

  const { $http } = await import('../../../../foundation/http/client');
  const { DependencyManager } = await import('../../../../lib/store/core/DependencyManager');
  // The spies below replace methods on this same `$http` object, so they can be installed after
  // `init`.
  DependencyManager.init({ httpService: $http } as unknown as ServiceSet);
  const requests: string[] = [];
  // Simulates one HTTP method: records the request, checks the PIN, and answers with a token that
  // reflects the change.
  const answer = (method: string) => async (url: string, body?: unknown) => {
    const { pin, status } = (body ?? {}) as { pin?: string; status?: string };
    const path = url.split('/v1')[1];
    // Ignore requests for content: their URLs don't contain "/v1".
    if (!path) return undefined;
    // Absent parts are left out, so a request without a PIN is recorded as `POST /profile/adult`,
    // and one with both as `POST /parental-control RESTRICTED 1234`.
    requests.push([method, path, ...(status ? [status] : []), ...(pin ? [pin] : [])].join(' '));
    // The service accepts any PIN for a child's profile.
    const isAccepted = hasNoPin || serviceType === 'c' || pin === '1234';
    // Only POST checks the PIN. A PUT is accepted with any body, so the client has to verify the
    // viewer with a POST beforehand.
    if (method === 'POST' && !isAccepted) throw { response: { status: 403 } };
    // The last part of the path: `other` for `/profile/other`. A PUT to `/profile/pin` gives a
    // token for a profile named `pin`, so a client that adopted that token would fail the
    // comparison with `asAdult`.
    const id = path.split('/').pop() ?? '';
    // A request with a status changes only parental control and keeps the adult profile. Other
    // requests select the profile from the path, with the type that the service knows.
    const changed = status ? { par: status === 'RESTRICTED' } : { pro: { id, tp: serviceType } };
    return { response: {}, parsedData: { authToken: tokenOf({ ...claims, ...changed }) } };
  };
  vi.spyOn($http, 'post').mockImplementation(answer('POST') as never);
  vi.spyOn($http, 'put').mockImplementation(answer('PUT') as never);
  const { submitPin } = await import('./pinRequests');
  return {
    submitPin,
    requests,
    // These are functions because the state has to be read at the time of the check, not when the
    // client starts.
    rememberedPin: () => store.getState().userProfile.pin,
    isProtected: () => store.getState().userProfile.pinProtection === 'PROTECTED',
    token: async () => {
      // Drops the claims that are the same in every token, so expectations only name the profile
      // and parental control.
      const { aud: _, sub: __, ...rest } = await $storage.getDecodedToken();
      return rest;
    },
    navigator: vi.mocked(await import('../../../../navigation/navigator')),
    reloadApp: vi.mocked((await import('../../../../foundation/reloadApp')).reloadApp),
  };
}

const { PARENTAL_CONTROL, PROFILE_LOCK, PROFILE_LOCK_TOGGLE, PROFILE_LOCK_EDIT } = PinOverlayMode;
/**
 * The token's content before any change.
 */
const asAdult = { pro: claims.pro };

// The columns are the name, the payload, the requests that `submitPin` sends, the further requests
// that `undo` sends, and the token after `proceed`.
test.each<[string, PinOverlayPayload, string[], string[], object]>([
  [
    'enabling parental control',
    { pinType: PARENTAL_CONTROL },
    ['POST /parental-control RESTRICTED 1234'],
    ['POST /parental-control NON_RESTRICTED 1234'],
    { ...asAdult, par: true },
  ],
  [
    'disabling parental control',
    { pinType: PARENTAL_CONTROL, isPinLocked: true },
    ['POST /parental-control NON_RESTRICTED 1234'],
    ['POST /parental-control RESTRICTED 1234'],
    { ...asAdult, par: false },
  ],
  [
    'switching to another profile',
    { pinType: PROFILE_LOCK, profileId: 'other' },
    ['POST /profile/other 1234'],
    ['POST /profile/adult 1234'],
    { pro: { id: 'other', tp: 'a' } },
  ],
  [
    'opening the editor of a profile, without changing the current profile',
    { pinType: PROFILE_LOCK_EDIT, profileId: 'other' },
    ['POST /profile/adult 1234'],
    ['POST /profile/adult 1234'],
    asAdult,
  ],
  [
    'setting the profile PIN',
    { pinType: PROFILE_LOCK_TOGGLE },
    ['POST /profile/adult', 'PUT /profile/pin 1234'],
    ['PUT /profile/pin'],
    asAdult,
  ],
  [
    'removing the profile PIN, which the client has not remembered',
    { pinType: PROFILE_LOCK_TOGGLE, isPinLocked: true },
    ['POST /profile/adult 1234', 'PUT /profile/pin'],
    ['PUT /profile/pin 1234'],
    asAdult,
  ],
])(
  '%s: completed if the viewer waits, reverted if the viewer has left',
  async (_, payload, does, undoes, end) => {
    // Setting a PIN starts with a POST that has none, which the service only accepts while no PIN
    // exists.
    const hasNoPin = payload.pinType === PROFILE_LOCK_TOGGLE && !payload.isPinLocked;
    const waiting = await startClient({ hasNoPin });
    const answer = await waiting.submitPin('1234', payload);
    if ('problem' in answer) throw new Error(answer.problem);
    expect(waiting.requests).toEqual(does);
    // Expect the same profile and parental control as before: they only change when `proceed` is
    // called.
    expect(await waiting.token()).toEqual(asAdult);
    // Reverts the change on the service with requests of its own. The client's token must not
    // move, and nothing may be opened, since the viewer has already left.
    await answer.undo();
    expect(waiting.requests).toEqual([...does, ...undoes]);
    expect(await waiting.token()).toEqual(asAdult);
    expect(waiting.navigator.navigate).not.toHaveBeenCalled();

    const close = vi.fn();
    // `proceed` applies the result of the first request even after `undo`: when switching
    // profiles, the token becomes that of `other`, although the last request selected `adult`.
    // This lets one client cover both outcomes.
    await answer.proceed(close);
    expect(await waiting.token()).toEqual(end);
    const isParental = payload.pinType === PARENTAL_CONTROL;
    // Parental control takes effect by reloading the app, so the overlay isn't closed separately.
    // The other modes close it and don't reload.
    expect(close).toHaveBeenCalledTimes(isParental ? 0 : 1);
    expect(waiting.reloadApp).toHaveBeenCalledTimes(isParental ? 1 : 0);
  },
);

// The token still names `adult`, but the list of profiles only has `main`, so the request must go
// to `main`.
test('if the current profile was deleted, the PIN is checked with the main profile', async () => {
  const { submitPin, requests, token, navigator } = await startClient({ ids: ['main'] });
  const answer = await submitPin('1234', { pinType: PROFILE_LOCK_EDIT, profileId: 'main' });
  if ('problem' in answer) throw new Error(answer.problem);
  expect(requests).toEqual(['POST /profile/main 1234']);
  await answer.proceed(() => {});
  // Unlike in the editor case above, the current profile changes, because the old one no longer
  // exists.
  expect(await token()).toEqual({ pro: { id: 'main', tp: 'a' } });
  expect(navigator.navigate).toHaveBeenCalled();
  expect(navigator.resetTo).not.toHaveBeenCalled();
});

test.each<[string, PinOverlayPayload]>([
  ['parental control', { pinType: PARENTAL_CONTROL }],
  ['a profile', { pinType: PROFILE_LOCK, profileId: 'other' }],
  ['the editor', { pinType: PROFILE_LOCK_EDIT, profileId: 'other' }],
  ['removing the profile PIN', { pinType: PROFILE_LOCK_TOGGLE, isPinLocked: true }],
])('%s: a remembered PIN that was changed on another device is rejected', async (_, payload) => {
  const { submitPin, requests } = await startClient({ rememberedPin: '9999' });
  // The submitted PIN equals the remembered one, yet the service decides: it knows 1234 and
  // answers 403.
  expect(await submitPin('9999', payload)).toEqual({ problem: 'zidudPinMustBeValid' });
  // A single request shows that nothing was changed or tried again after the rejection.
  expect(requests).toHaveLength(1);
});

// The payload says that no PIN is set, but the service has 1234. The first POST without a PIN
// fails, so the PUT that would overwrite the existing PIN is never sent.
test('a new PIN does not replace one that was set on another device', async () => {
  const { submitPin, requests } = await startClient();
  const answer = await submitPin('9999', { pinType: PROFILE_LOCK_TOGGLE });
  expect(answer).toEqual({ problem: 'sorrySomethingWentWrong' });
  expect(requests).toEqual(['POST /profile/adult']);
});

test('without an answer of the service, the message does not say that the PIN is wrong', async () => {
  const { submitPin } = await startClient();
  const { $http } = await import('../../../../foundation/http/client');
  // Replaces the simulated service for POST requests: the call resolves without any response, as
  // opposed to the 403 of a wrong PIN.
  vi.spyOn($http, 'post').mockResolvedValue(undefined as never);
  const problem = 'sorrySomethingWentWrong';
  expect(await submitPin('1234', { pinType: PARENTAL_CONTROL })).toEqual({ problem });
  expect(await submitPin('1234', { pinType: PROFILE_LOCK, profileId: 'x' })).toEqual({ problem });
});

test.each<[string, PinOverlayPayload, string?]>([
  ['does not open the editor', { pinType: PROFILE_LOCK_EDIT, profileId: 'other' }],
  ['does not set a profile PIN', { pinType: PROFILE_LOCK_TOGGLE }],
  ['does not remove the profile PIN', { pinType: PROFILE_LOCK_TOGGLE, isPinLocked: true }],
  [
    'does not remove the profile PIN, even if an adult has entered it before',
    { pinType: PROFILE_LOCK_TOGGLE, isPinLocked: true },
    '1234',
  ],
  ['does not change parental control', { pinType: PARENTAL_CONTROL }],
])("while a child's profile is active, a PIN %s", async (_, payload, rememberedPin) => {
  // The service would accept any PIN here, because its profile is a child's too. The refusal must
  // therefore come from the client, before the first request, and a remembered PIN makes no
  // difference.
  const { submitPin, requests } = await startClient({ clientType: 'c', rememberedPin });
  expect(await submitPin('1234', payload)).toEqual({ problem: 'askAdult' });
  expect(requests).toEqual([]);
});

test("a PIN is rejected if another device has changed the current profile to a child's", async () => {
  // The client believes that an adult is active, so it does send the request. The service accepts
  // 9999 unchecked, and only the type `c` in the returned token reveals that this proves nothing.
  const { submitPin, rememberedPin } = await startClient({ serviceType: 'c' });
  const problem = 'askAdult';
  expect(await submitPin('9999', { pinType: PROFILE_LOCK_EDIT })).toEqual({ problem });
  // The client must not remember this PIN, because it hasn't been checked.
  expect(rememberedPin()).toBeUndefined();
  // Covers both removing and setting the PIN.
  for (const isPinLocked of [true, false]) {
    const toggle = { pinType: PROFILE_LOCK_TOGGLE, isPinLocked };
    expect(await submitPin('9999', toggle)).toEqual({ problem });
  }
});

test('if the answer to a change is lost, the client asks the service whether there is a PIN', async () => {
  const { submitPin, isProtected } = await startClient({ rememberedPin: '1234' });
  const { $http } = await import('../../../../foundation/http/client');
  // A rejection without a response leaves open whether the service has made the change.
  vi.spyOn($http, 'put').mockRejectedValue({});
  const list = { items: [], pinProtection: 'UNPROTECTED' };
  vi.spyOn($http, 'get').mockResolvedValue({ response: {}, parsedData: list } as never);
  const removal = { pinType: PROFILE_LOCK_TOGGLE, isPinLocked: true };
  expect(await submitPin('1234', removal)).toEqual({ problem: 'sorrySomethingWentWrong' });
  // The store starts as protected and must take over the `UNPROTECTED` from the service's list.
  // The check is polled because the list may arrive after `submitPin` has returned.
  await expect.poll(isProtected).toBe(false);
});
