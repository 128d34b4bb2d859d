import { beforeEach, expect, test, vi } from 'vitest';
import type { TokenClaims } from '../../../../foundation/storage';
import type { ServiceSet } from '../../../../lib/store/core/DependencyManager';
import { PinOverlayMode, type PinOverlayPayload } from './pinOverlayMode';

vi.mock('../../../../navigation/navigator');
vi.mock('../../../../foundation/reloadApp');
vi.mock('../../../../platform/connectivity', () => ({ isConnected: () => true }));

beforeEach(() => {
  vi.resetModules();
  vi.clearAllMocks();
  for (const kind of ['warn', 'debug'] as const) {
    vi.spyOn(console, kind).mockImplementation(() => {});
  }
});

const tokenOf = (claims: TokenClaims) =>
  `e30.${btoa(JSON.stringify({ aud: 'ktx.corvane', ...claims }))}.e30`;
const claims = { sub: 'robin', pro: { id: 'adult', tp: 'a' } } as const;

interface Case {
  /** Whose faces the account has. */
  ids?: string[];
  /** The PIN that this run has seen. */
  held?: string;
  /** Whose profile it is, as the client and as the service know it. */
  known?: 'a' | 'c';
  type?: 'a' | 'c';
  /** Whether the account has no PIN. */
  isOpen?: boolean;
}

/** A client in which somebody watches, and a service that knows the PIN 1234. */
async function client(given: Case = {}) {
  const { ids = ['main', 'adult'], held, known = 'a', type = known, isOpen = false } = given;
  const { $storage, StorageKeys } = await import('../../../../foundation/storage');
  for (const key of [StorageKeys.AUTH_TOKEN, StorageKeys.REFRESH_TOKEN]) {
    await $storage.set(key, tokenOf({ ...claims, pro: { ...claims.pro, tp: known } }));
  }
  await $storage.set(StorageKeys.REALM, 'ktx.corvane');
  const { createClientStore } = await import('../../../../../test/clientStore');
  const { UserProfileActions } = await import('../../../../lib/store/userProfile/actions');
  const store = createClientStore();
  const { $authentication } = await import('../../../../session/authentication');
  await $authentication.initState();
  const list = { data: {}, ids, pinProtection: 'PROTECTED' } as const;
  store.dispatch(UserProfileActions.fetchProfileListSuccess(list));
  if (held) store.dispatch(UserProfileActions.setPinSuccess({ pin: held }));

  const { $http } = await import('../../../../foundation/http/client');
  const { DependencyManager } = await import('../../../../lib/store/core/DependencyManager');
  DependencyManager.init({ httpService: $http } as unknown as ServiceSet);
  const asked: string[] = [];
  const answer = (method: string) => async (url: string, body?: unknown) => {
    const { pin, status } = (body ?? {}) as { pin?: string; status?: string };
    const path = url.split('/v1')[1];
    // What is loaded for a viewer does not count.
    if (!path) return undefined;
    asked.push([method, path, ...(status ? [status] : []), ...(pin ? [pin] : [])].join(' '));
    // Children need no PIN, so that any is as good.
    const isRight = isOpen || type === 'c' || pin === '1234';
    if (method === 'POST' && !isRight) throw { response: { status: 403 } };
    const id = path.split('/').pop() ?? '';
    const changed = status ? { par: status === 'RESTRICTED' } : { pro: { id, tp: type } };
    return { response: {}, parsedData: { authToken: tokenOf({ ...claims, ...changed }) } };
  };
  vi.spyOn($http, 'post').mockImplementation(answer('POST') as never);
  vi.spyOn($http, 'put').mockImplementation(answer('PUT') as never);
  const { askWith } = await import('./pinRequests');
  return {
    askWith,
    asked,
    held: () => store.getState().userProfile.pin,
    isProtected: () => store.getState().userProfile.pinProtection === 'PROTECTED',
    token: async () => {
      const { aud: _, sub: __, ...rest } = await $storage.getDecodedToken();
      return rest;
    },
    navigator: vi.mocked(await import('../../../../navigation/navigator')),
    reloadApp: vi.mocked((await import('../../../../foundation/reloadApp')).reloadApp),
  };
}

const { PARENTAL_CONTROL, PROFILE_LOCK, PROFILE_LOCK_TOGGLE, PROFILE_LOCK_EDIT } = PinOverlayMode;
const asAdult = { pro: claims.pro };

test.each<[string, PinOverlayPayload, string[], string[], object]>([
  [
    'parental control that goes on',
    { pinType: PARENTAL_CONTROL },
    ['POST /parental-control RESTRICTED 1234'],
    ['POST /parental-control NON_RESTRICTED 1234'],
    { ...asAdult, par: true },
  ],
  [
    'parental control that goes off',
    { pinType: PARENTAL_CONTROL, isPinLocked: true },
    ['POST /parental-control NON_RESTRICTED 1234'],
    ['POST /parental-control RESTRICTED 1234'],
    { ...asAdult, par: false },
  ],
  [
    'another profile',
    { pinType: PROFILE_LOCK, profileId: 'other' },
    ['POST /profile/other 1234'],
    ['POST /profile/adult 1234'],
    { pro: { id: 'other', tp: 'a' } },
  ],
  [
    'the editor of a profile, after which the same adult watches',
    { pinType: PROFILE_LOCK_EDIT, profileId: 'other' },
    ['POST /profile/adult 1234'],
    ['POST /profile/adult 1234'],
    asAdult,
  ],
  [
    'a PIN that is set',
    { pinType: PROFILE_LOCK_TOGGLE },
    ['POST /profile/adult', 'PUT /profile/pin 1234'],
    ['PUT /profile/pin'],
    asAdult,
  ],
  [
    'a PIN that is lifted, though this run has not seen it yet',
    { pinType: PROFILE_LOCK_TOGGLE, isPinLocked: true },
    ['POST /profile/adult 1234', 'PUT /profile/pin'],
    ['PUT /profile/pin 1234'],
    asAdult,
  ],
])('%s: done for who waits, and undone for who has left', async (_, payload, does, undoes, end) => {
  const isOpen = payload.pinType === PROFILE_LOCK_TOGGLE && !payload.isPinLocked;
  const waiting = await client({ isOpen });
  const answer = await waiting.askWith('1234', payload);
  if ('problem' in answer) throw new Error(answer.problem);
  expect(waiting.asked).toEqual(does);
  // Nothing happens before the viewer is known to be there.
  expect(await waiting.token()).toEqual(asAdult);
  await answer.takeBack();
  expect(waiting.asked).toEqual([...does, ...undoes]);
  expect(await waiting.token()).toEqual(asAdult);
  expect(waiting.navigator.navigate).not.toHaveBeenCalled();

  const close = vi.fn();
  await answer.goOn(close);
  expect(await waiting.token()).toEqual(end);
  const isParental = payload.pinType === PARENTAL_CONTROL;
  expect(close).toHaveBeenCalledTimes(isParental ? 0 : 1);
  expect(waiting.reloadApp).toHaveBeenCalledTimes(isParental ? 1 : 0);
});

test('where whoever was watching is gone, the PIN is proved by the main profile, which goes on', async () => {
  const { askWith, asked, token, navigator } = await client({ ids: ['main'] });
  const answer = await askWith('1234', { pinType: PROFILE_LOCK_EDIT, profileId: 'main' });
  if ('problem' in answer) throw new Error(answer.problem);
  expect(asked).toEqual(['POST /profile/main 1234']);
  await answer.goOn(() => {});
  expect(await token()).toEqual({ pro: { id: 'main', tp: 'a' } });
  expect(navigator.navigate).toHaveBeenCalled();
  expect(navigator.resetTo).not.toHaveBeenCalled();
});

test.each<[string, PinOverlayPayload]>([
  ['parental control', { pinType: PARENTAL_CONTROL }],
  ['a profile', { pinType: PROFILE_LOCK, profileId: 'other' }],
  ['the editor', { pinType: PROFILE_LOCK_EDIT, profileId: 'other' }],
  ['the protection', { pinType: PROFILE_LOCK_TOGGLE, isPinLocked: true }],
])('%s: a PIN that was changed on another device is wrong', async (_, payload) => {
  const { askWith, asked } = await client({ held: '9999' });
  expect(await askWith('9999', payload)).toEqual({ problem: 'zidudPinMustBeValid' });
  expect(asked).toHaveLength(1);
});

test('a new PIN does not replace one that was set on another device', async () => {
  const { askWith, asked } = await client();
  const answer = await askWith('9999', { pinType: PROFILE_LOCK_TOGGLE });
  expect(answer).toEqual({ problem: 'sorrySomethingWentWrong' });
  expect(asked).toEqual(['POST /profile/adult']);
});

test('a PIN that got no answer is not called wrong', async () => {
  const { askWith } = await client();
  const { $http } = await import('../../../../foundation/http/client');
  vi.spyOn($http, 'post').mockResolvedValue(undefined as never);
  const problem = 'sorrySomethingWentWrong';
  expect(await askWith('1234', { pinType: PARENTAL_CONTROL })).toEqual({ problem });
  expect(await askWith('1234', { pinType: PROFILE_LOCK, profileId: 'x' })).toEqual({ problem });
});

test.each<[string, PinOverlayPayload, string?]>([
  ['opens no editor', { pinType: PROFILE_LOCK_EDIT, profileId: 'other' }],
  ['sets no PIN', { pinType: PROFILE_LOCK_TOGGLE }],
  ['lifts none', { pinType: PROFILE_LOCK_TOGGLE, isPinLocked: true }],
  [
    'lifts none, though an adult has given it',
    { pinType: PROFILE_LOCK_TOGGLE, isPinLocked: true },
    '1234',
  ],
  ['leaves parental control alone', { pinType: PARENTAL_CONTROL }],
])('while a child watches, a PIN %s', async (_, payload, held) => {
  const { askWith, asked } = await client({ known: 'c', held });
  expect(await askWith('1234', payload)).toEqual({ problem: 'askAdult' });
  expect(asked).toEqual([]);
});

test("a PIN proves nothing where the profile has become a child's on another set", async () => {
  const { askWith, held } = await client({ type: 'c' });
  const problem = 'askAdult';
  expect(await askWith('9999', { pinType: PROFILE_LOCK_EDIT })).toEqual({ problem });
  // Else it would open the next door.
  expect(held()).toBeUndefined();
  for (const isPinLocked of [true, false]) {
    const toggle = { pinType: PROFILE_LOCK_TOGGLE, isPinLocked };
    expect(await askWith('9999', toggle)).toEqual({ problem });
  }
});

test('where the answer to a change is lost, the service is asked whether there is a PIN', async () => {
  const { askWith, isProtected } = await client({ held: '1234' });
  const { $http } = await import('../../../../foundation/http/client');
  vi.spyOn($http, 'put').mockRejectedValue({});
  const list = { items: [], pinProtection: 'UNPROTECTED' };
  vi.spyOn($http, 'get').mockResolvedValue({ response: {}, parsedData: list } as never);
  const toLift = { pinType: PROFILE_LOCK_TOGGLE, isPinLocked: true };
  expect(await askWith('1234', toLift)).toEqual({ problem: 'sorrySomethingWentWrong' });
  await expect.poll(isProtected).toBe(false);
});
