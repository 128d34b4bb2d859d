import { inspect } from 'node:util';
import { jwtDecode } from 'jwt-decode';
import { beforeEach, expect, test, vi } from 'vitest';
import { restartNote } from '../../../platform/application';
import type { AppAction } from '../core/actions';
import { editProfileActions } from '../editProfile/actions';
import { editProfileReducer, getProfileDraft } from '../editProfile/reducer';
import { serviceForTest, storeForTest } from '../testing';
import { UserProfileActions as Actions } from './actions';
import type { UserProfile } from './model';
import { userProfileReducer } from './reducer';
import { UserProfileSelector } from './selectors';
import { normaliseProfileListData, userProfileSagas } from './workflows';

const debug = vi.fn();
beforeEach(() => {
  debug.mockReset();
  vi.spyOn(console, 'debug').mockImplementation(debug);
});

async function createHousehold() {
  const service = await serviceForTest();
  const store = storeForTest({
    reducers: { userProfile: userProfileReducer },
    workflows: userProfileSagas,
  });
  const profiles = () => UserProfileSelector.getUserProfileList(store.state());
  const list = async () => {
    store.dispatch(Actions.fetchProfileListRequest());
    await store.next(Actions.fetchProfileListSuccess);
  };
  await list();
  const [main, child, other] = profiles();
  if (!main || !child || !other) throw new Error('The demo account has three profiles');
  const slice = () => UserProfileSelector.getState(store.state());
  /** Dispatches a request and resolves with the arguments that its callback receives. */
  const resultOf = (request: (callback: (...given: unknown[]) => void) => AppAction) =>
    new Promise((resolve) => {
      store.dispatch(request((...given) => resolve(given)));
    });
  return { ...service, ...store, profiles, list, main, child, other, slice, resultOf };
}

test('the main profile comes first and the others keep their order', async () => {
  const { profiles, slice, dispatch } = await createHousehold();
  expect(profiles().map(({ displayName }) => displayName)).toEqual(['Robin', 'Mila', 'Theo']);
  expect(slice()).toMatchObject({ flow: 'NONE', pinProtection: 'UNPROTECTED', isFetching: false });

  const before = profiles();
  dispatch(Actions.clearErrors());
  expect(profiles()).toBe(before);
});

test('null values in the list of profiles are removed', () => {
  const profile = { profileId: 'a', displayName: 'Mila' } as UserProfile;
  const items = [null, { ...profile, preferences: null }] as unknown as UserProfile[];
  expect(normaliseProfileListData({ items })).toMatchObject({ ids: ['a'], data: { a: profile } });
});

test('a new profile is added to the list, and a deleted one is removed', async () => {
  const { profiles, resultOf, main, state, list, sent } = await createHousehold();
  const { avatar, type, preferences } = main;
  const draft = { avatar, type, preferences, displayName: 'Ida' };
  await resultOf((callback) => Actions.createProfileRequest({ ...draft, callback }));
  const created = profiles().at(-1);
  expect(created).toEqual({
    ...draft,
    category: 'SECONDARY',
    profileId: expect.any(String),
    accountId: undefined,
  });
  await list();
  expect(profiles()).toContainEqual({ ...created, accountId: main.accountId });

  const id = created?.profileId ?? '';
  await resultOf((callback) => Actions.deleteProfileRequest({ id, callback }));
  expect(profiles()).toHaveLength(3);
  expect(UserProfileSelector.getProfileById(state(), id)).toMatchObject({ displayName: 'Ida' });
  expect(sent.at(-1)).toEqual(Actions.deleteProfileSuccess({ id }));
});

test('an update of a profile sends only the fields that the service accepts, and keeps the others', async () => {
  const { demo, resultOf, other, state } = await createHousehold();
  const { profileId: id, avatar, type, preferences } = other;
  const changed = {
    ...other,
    displayName: 'Teo',
    preferences: { ...preferences, subTitles: false },
  };
  await resultOf((callback) => Actions.updateProfileRequest({ ...changed, id, callback }));
  expect(demo.world.log.requestsTo(`/api/v1/profile/${id}`, 'PUT')[0]?.body).toEqual({
    avatar,
    type,
    displayName: 'Teo',
    preferences: changed.preferences,
  });
  expect(UserProfileSelector.getProfileById(state(), id)).toEqual(changed);
});

test('an update keeps fields that were changed on another device meanwhile', async () => {
  const { demo, resultOf, other } = await createHousehold();
  const { profileId: id, accountId: _, category: __, ...fields } = other;
  const path = `/api/v1/profile/${id}`;
  const preferences = { language: 'fr_FR', autoAdvance: null };
  const body = { ...other, type: 'CHILD', preferences };
  demo.world.faults.add({ path, method: 'GET', status: 200, body });
  await resultOf((callback) => Actions.updateProfileRequest({ id, displayName: 'Teo', callback }));
  expect(demo.world.log.requestsTo(path, 'PUT').map(({ body }) => body)).toEqual([
    {
      ...fields,
      profileId: undefined,
      displayName: 'Teo',
      type: 'CHILD',
      preferences: { language: 'fr_FR' },
    },
  ]);
});

test('responses that are older than a change do not undo it', async () => {
  const { demo, profiles, list, resultOf, main, child, other, slice } = await createHousehold();
  const { profileId: id, avatar, preferences } = other;
  const path = '/api/v1/profile';
  const old = { method: 'GET', status: 200 };
  const update = (change: { id: string } & Partial<UserProfile>) =>
    resultOf((callback) => Actions.updateProfileRequest({ ...change, callback }));
  const lastUpdate = (id: string) => demo.world.log.requestsTo(`${path}/${id}`, 'PUT').at(-1)?.body;
  demo.world.faults.add({ ...old, path: `${path}/${id}`, body: other });
  demo.world.faults.add({ ...old, path, body: { items: profiles(), flow: 'CREATE_PROFILE' } });
  await list();
  expect(slice().flow).toBe('CREATE_PROFILE');

  await update({ id: main.profileId, displayName: 'Rob' });
  await resultOf((callback) => Actions.deleteProfileRequest({ id: child.profileId, callback }));
  await update({ id, type: 'CHILD' });
  await update({ id, displayName: 'Teo' });
  // The second change must not make the child's profile an adult's again.
  const changed = { displayName: 'Teo', type: 'CHILD' };
  expect(lastUpdate(id)).toMatchObject(changed);

  const ida = { displayName: 'Ida', type: 'CHILD', avatar, preferences } as const;
  await resultOf((callback) => Actions.createProfileRequest({ ...ida, callback }));
  const newId = profiles().at(-1)?.profileId ?? '';
  demo.world.faults.add({ method: 'GET', path: `${path}/${newId}`, status: 404 });
  const fetched = await resultOf((callback) =>
    Actions.fetchProfileRequest({ id: newId, callback }),
  );
  expect(fetched).toEqual([true]);
  await update({ id: newId, avatar: main.avatar });
  await update({ id: newId, displayName: 'Ada' });
  expect(lastUpdate(newId)).toEqual({ ...ida, avatar: main.avatar, displayName: 'Ada' });

  await list();
  const added = { displayName: 'Ada', type: 'CHILD', category: 'SECONDARY' };
  expect(profiles()).toMatchObject([{ displayName: 'Rob' }, changed, added]);
  expect(slice().flow).toBe('NONE');
});

test('what a parent changes on a phone overrides an earlier change on this device', async () => {
  const { demo, resultOf, child } = await createHousehold();
  const { profileId: id, preferences } = child;
  const update = (change: Partial<UserProfile>) =>
    resultOf((callback) => Actions.updateProfileRequest({ ...change, id, callback }));
  await update({ type: 'CHILD' });
  await update({ type: 'ADULT', displayName: 'Milla' });
  const path = `/api/v1/profile/${id}`;
  const body = { ...child, type: 'CHILD', displayName: 'Emilia' };
  demo.world.faults.add({ method: 'GET', path, status: 200, body });
  await update({ preferences: { autoAdvance: true } });
  expect(demo.world.log.requestsTo(path, 'PUT').at(-1)?.body).toMatchObject({
    type: 'CHILD',
    displayName: 'Emilia',
    preferences: { ...preferences, autoAdvance: true },
  });
});

test.each([
  ['is empty', { status: 200, body: null }],
  ['contains no profile', { status: 200, body: {} }],
  ['is an error', { status: 503 }],
])('a profile is not updated if the response with its current fields %s', async (_, fault) => {
  const { demo, resultOf, other } = await createHousehold();
  const { profileId: id } = other;
  const path = `/api/v1/profile/${id}`;
  demo.world.faults.add({ path, method: 'GET', ...fault });
  const change = { id, displayName: 'Teo' };
  const answer = await resultOf((callback) =>
    Actions.updateProfileRequest({ ...change, callback }),
  );
  expect(answer).toMatchObject({ 0: false });
  expect(demo.world.log.requestsTo(path, 'PUT')).toEqual([]);
});

test('an update with some of the fields is merged into the stored profile', () => {
  const profile = {
    profileId: 'a',
    displayName: 'Mila',
    preferences: { autoAdvance: false, language: 'en_US' },
  };
  const state = { ...userProfileReducer(undefined, { type: '' }), data: { a: profile } };
  const change = Actions.updateProfileSuccess({ id: 'a', preferences: { autoAdvance: true } });
  expect(userProfileReducer(state as never, change).data).toEqual({
    a: { ...profile, preferences: { autoAdvance: true, language: 'en_US' } },
  });
});

test('an account is complete as soon as its main profile is saved', async () => {
  const { resultOf, main, other, slice, dispatch } = await createHousehold();
  const list = { ...slice(), flow: 'CREATE_PROFILE' } as const;
  dispatch(Actions.fetchProfileListSuccess(list));
  const save = (profile: typeof main) =>
    resultOf((callback) =>
      Actions.updateProfileRequest({ ...profile, id: profile.profileId, callback }),
    );
  await save(other);
  expect(slice().flow).toBe('CREATE_PROFILE');
  await save(main);
  expect(slice().flow).toBe('NONE');
});

test('the PIN protects the profiles, stays in memory and is never logged', async () => {
  const { resultOf, main, slice, list, demo, dispatch, next } = await createHousehold();
  const id = main.profileId;
  const choose = (pin?: string) =>
    resultOf((callback) => Actions.switchProfileRequest({ id, pin, callback }));

  await choose('1357');
  expect(slice().pin).toBeUndefined();

  expect(await resultOf((callback) => Actions.setPinRequest({ pin: '2468', callback }))).toEqual([
    '2468',
    true,
  ]);
  await list();
  expect(slice()).toMatchObject({ pin: '2468', pinProtection: 'PROTECTED' });

  expect(await choose('1357')).toEqual([false, '']);
  expect(slice()).toMatchObject({
    pin: '2468',
    isSwitching: false,
    error: { status: 403, messages: ['zidudPinMustBeValid'] },
  });
  const [isDone, token] = (await choose('2468')) as [boolean, string];
  expect([isDone, jwtDecode<{ pro: object }>(token).pro]).toEqual([true, { id, tp: 'a' }]);
  expect(slice().error).toBeUndefined();

  await resultOf((callback) => Actions.setPinRequest({ callback }));
  expect(demo.world.log.requestsTo('/api/v1/profile/pin', 'PUT').at(-1)?.body).toEqual({});
  expect(slice()).toMatchObject({ pin: undefined, pinProtection: 'UNPROTECTED' });

  await resultOf((callback) => Actions.setPinRequest({ pin: '2468', callback }));
  dispatch(Actions.resetPinRequest());
  await next(Actions.resetPinSuccess);
  expect(slice()).toMatchObject({ pin: undefined, pinProtection: 'PROTECTED' });

  expect(debug).toHaveBeenCalled();
  expect(inspect(debug.mock.calls, { depth: 9 })).not.toMatch(/\b(1357|2468)\b/);
});

test('a PIN that another device has set or removed is respected at once, and none is remembered', async () => {
  const { resultOf, slice, list, demo, profiles } = await createHousehold();
  const path = '/api/v1/profile';
  for (const [pin, pinProtection] of [
    ['2468', 'UNPROTECTED'],
    [undefined, 'PROTECTED'],
  ] as const) {
    await resultOf((callback) => Actions.setPinRequest({ pin, callback }));
    const body = { items: profiles(), pinProtection };
    demo.world.faults.add({ method: 'GET', path, status: 200, body, times: 1 });
    await list();
    expect(slice().pinProtection).toBe(pinProtection);
  }
  expect(restartNote.recentChanges).toBeUndefined();
});

test('a list that was requested before a PIN was set does not remove the protection', async () => {
  const { resultOf, slice, demo, dispatch, next } = await createHousehold();
  const body = { items: [], pinProtection: 'UNPROTECTED' };
  demo.world.faults.add({ path: '/api/v1/profile', delay: 200, status: 200, body, times: 1 });
  dispatch(Actions.fetchProfileListRequest());
  await resultOf((callback) => Actions.setPinRequest({ pin: '2468', callback }));
  await next(Actions.fetchProfileListSuccess);
  expect(slice()).toMatchObject({ pinProtection: 'PROTECTED', ids: { length: 3 } });
});

test('requests without a response count as failed', async () => {
  const { demo, resultOf, slice, main, dispatch, next } = await createHousehold();
  demo.world.faults.add({ path: '/api/v1/*', drop: true });
  expect(await resultOf((callback) => Actions.setPinRequest({ pin: '2468', callback }))).toEqual([
    '2468',
    false,
  ]);
  expect(slice().pinProtection).toBe('UNPROTECTED');

  dispatch(Actions.updateProfileRequest({ ...main, id: main.profileId, displayName: 'Nobody' }));
  await next(Actions.updateProfileFailure);
  dispatch(Actions.resetPinRequest());
  await next(Actions.resetPinFailure);
  expect(slice().data[main.profileId]).toEqual(main);
});

test('no profile remains in the store for the next account', async () => {
  const { resultOf, slice, dispatch } = await createHousehold();
  await resultOf((callback) => Actions.setPinRequest({ pin: '2468', callback }));
  dispatch(Actions.clearState());
  expect(slice()).toEqual(userProfileReducer(undefined, { type: '' }));
});

test('each profile has one draft, and so does a new profile', () => {
  const { dispatch, state } = storeForTest({ reducers: { editProfile: editProfileReducer } });
  const draft = (displayName: string) =>
    ({ displayName, avatar: '', type: 'ADULT', preferences: {} }) as const;
  for (const id of [undefined, 'a']) {
    dispatch(editProfileActions.setProfile({ id, profile: draft(`${id} first`) }));
    dispatch(editProfileActions.setProfile({ id, profile: draft(`${id} second`) }));
  }
  expect(getProfileDraft(state())).toEqual(draft('undefined second'));
  expect(getProfileDraft(state(), 'a')).toEqual(draft('a second'));
  dispatch(editProfileActions.clearProfiles());
  expect(state().editProfile).toEqual({});
});
