import { beforeEach, expect, test, vi } from 'vitest';
import { createHouseholds } from '../../../../demo/people/households';
import { $tokens } from '../../../foundation/tokens';
import { restartNote } from '../../../platform/application';
import { authenticationReducer } from '../authentication/reducer';
import { SessionActions } from '../core/session';
import { ProfileActions } from '../profile/actions';
import { profileReducer } from '../profile/reducer';
import { profileSagas } from '../profile/workflows';
import { serviceForTest, storeForTest } from '../testing';
import { userProfileReducer } from '../userProfile/reducer';
import { AccountActions, type SessionTokens, type UserPreferences } from './actions';
import { accountReducer, INITIAL_STATE } from './reducer';
import { AccountSelectors } from './selectors';
import { accountSagas } from './workflows';

beforeEach(() => void vi.spyOn(console, 'debug').mockImplementation(() => {}));

async function createSignedInStore() {
  const service = await serviceForTest();
  const store = storeForTest({
    reducers: {
      account: accountReducer,
      authentication: authenticationReducer,
      profile: profileReducer,
      userProfile: userProfileReducer,
    },
    workflows: [...accountSagas, ...profileSagas],
  });
  const preferences = () => AccountSelectors.getUserPreferencesState(store.state());
  const update = (changes: Partial<UserPreferences>) =>
    new Promise((callback) => {
      store.dispatch(AccountActions.updateUserPreferencesRequest({ ...changes, callback }));
    });
  const load = async () => {
    const answer = store.next(AccountActions.fetchUserPreferencesSuccess);
    store.dispatch(AccountActions.fetchUserPreferencesRequest());
    await answer;
    return preferences().data;
  };
  return { ...service, ...store, preferences, update, load };
}

/** Creates a store for Theo, whose profile has languages of its own. */
async function createStoreForTheo() {
  const store = await createSignedInStore();
  const theo = createHouseholds().robin.profiles.find(({ displayName }) => displayName === 'Theo');
  store.dispatch(SessionActions.claimsChanged({ pro: { id: theo?.profileId ?? '', tp: 'a' } }));
  return { ...store, path: `v1/profile/${theo?.profileId}` };
}

test('a changed preference is sent alone, and stored after the service has accepted it', async () => {
  const { demo, dispatch, next, preferences, update } = await createSignedInStore();
  dispatch(AccountActions.fetchUserPreferencesRequest());
  await next(AccountActions.fetchUserPreferencesSuccess);
  const before = preferences().data;

  const change = { subTitleLanguage: 'false' };
  expect(await update(change)).toBe(true);
  expect(demo.world.log.requestsTo('/api/v2/user/preferences', 'PUT')[0]?.body).toEqual(change);
  expect(preferences()).toEqual({
    data: { ...before, ...change },
    isFetching: false,
    error: false,
  });

  demo.world.faults.add({ path: '/api/v2/user/preferences', drop: true });
  expect(await update({ subTitleLanguage: 'de-DE' })).toBe(false);
  expect(preferences()).toMatchObject({ data: change, isFetching: false, error: true });
});

test('preferences of the current profile override those of the account, and change with them', async () => {
  const { demo, load, path, update } = await createStoreForTheo();
  expect(await load()).toMatchObject({ language: 'de-DE', subTitleLanguage: 'en-US' });
  demo.world.faults.add({ path: `/api/${path}`, method: 'GET', status: 500, times: 1 });
  expect(await load()).toMatchObject({ language: 'de-DE', subTitleLanguage: 'en-US' });
  await update({ subTitleLanguage: 'false' });
  expect(await load()).toMatchObject({ language: 'de-DE', subTitleLanguage: 'false' });
  await update({ subTitleLanguage: '' });
  expect(await load()).toMatchObject({ language: 'de-DE', subTitleLanguage: '' });

  // Reject the next change: it must not affect the preferences that are loaded afterwards.
  demo.world.faults.add({ path: '/api/v2/user/preferences', method: 'PUT', status: 500, times: 1 });
  expect(await update({ language: 'fr-FR' })).toBe(false);
  expect(await load()).toMatchObject({ language: 'de-DE' });
});

test('when preferences change quickly, all changes are saved and the latest ones win', async () => {
  const { demo, dispatch, next, path, preferences, update } = await createStoreForTheo();
  const slow = { delay: 300, times: 1 };
  demo.world.faults.add({ path: '/api/v2/user/preferences', method: 'PUT', ...slow });
  demo.world.faults.add({ path: `/api/${path}`, method: 'PUT', ...slow });
  // Delay the response with the old preferences until the changes below have been sent. The response
  // must not overwrite these changes.
  demo.world.faults.add({ path: '/api/v2/user/preferences', method: 'GET', ...slow });
  dispatch(AccountActions.fetchUserPreferencesRequest());
  const fetched = next(AccountActions.fetchUserPreferencesSuccess);
  const changes = [
    { subTitleLanguage: 'fr-FR' },
    { language: 'ja-JP' },
    { subTitleLanguage: 'false' },
  ];
  expect(await Promise.all(changes.map(update))).toEqual([true, true, true]);
  const expected = { language: 'ja-JP', subTitleLanguage: 'false' };
  await fetched;
  expect(preferences().data).toMatchObject(expected);
  dispatch(AccountActions.fetchUserPreferencesRequest());
  await next(AccountActions.fetchUserPreferencesSuccess);
  expect(preferences().data).toMatchObject(expected);
});

test.each([
  ['Robin', 'has no languages of its own'],
  ['Theo', 'has languages of its own'],
])(
  'chosen languages stay with %s, whose profile %s, although the service still sends the previous ones',
  async (name) => {
    const { demo, dispatch, load, update } = await createSignedInStore();
    const { faults } = demo.world;
    const { profiles } = createHouseholds().robin;
    const [mila] = profiles;
    const viewer = profiles.find(({ displayName }) => displayName === name);
    const watchAs = async (id = '') => {
      const { body } = await demo.post(`v1/profile/${id}`, { body: { 'profile-id': id } });
      await $tokens.begin({ authorisationToken: body.authToken });
      dispatch(SessionActions.claimsChanged($tokens.claims));
    };
    const loadLanguages = async () => {
      const { language, subTitleLanguage } = await load();
      return { language, subTitleLanguage };
    };
    await update({ language: 'fr-FR' });
    await watchAs(mila?.profileId);
    const previous = await loadLanguages();
    await watchAs(viewer?.profileId);
    await load();
    const paths = ['v2/user/preferences', `v1/profile/${viewer?.profileId}`];
    const bodies = await Promise.all(paths.map(async (path) => (await demo.get(path)).body));
    const repeatOldAnswers = () =>
      paths.forEach((path, index) => {
        faults.add({ method: 'GET', path: `/api/${path}`, status: 200, body: bodies[index] });
      });
    const change = { language: 'ja-JP', subTitleLanguage: 'false' };
    await update(change);
    expect(await loadLanguages()).toEqual(change);
    repeatOldAnswers();
    expect(await loadLanguages()).toEqual(change);

    faults.clear();
    await watchAs(mila?.profileId);
    expect(await loadLanguages()).toEqual(previous);
    await watchAs(viewer?.profileId);
    repeatOldAnswers();
    expect(await loadLanguages()).toEqual(change);

    await update({ subTitleLanguage: 'fr-FR' });
    const [saved] = demo.world.log.requestsTo(`/api/${paths[1]}`, 'PUT').slice(-1);
    const expected = { language: 'ja_JP', subTitleLanguage: 'fr_FR' };
    expect(saved?.body).toMatchObject({ preferences: expected });
  },
);

test('if a profile rejects a chosen language, its previous one still applies', async () => {
  const { demo, load, path, update } = await createStoreForTheo();
  const previous = await load();
  demo.world.faults.add({ path: `/api/${path}`, method: 'PUT', status: 500 });
  await update({ language: 'fr-FR' });
  expect(await load()).toEqual(previous);
});

test('languages that another device has changed since apply at once', async () => {
  const { demo, load, path, update } = await createStoreForTheo();
  await load();
  await update({ language: 'ja-JP', subTitleLanguage: 'ja-JP' });
  const { displayName, avatar, type } = (await demo.get(path)).body;
  const preferences = { language: 'fr_FR', subTitleLanguage: false };
  await demo.put(path, { body: { displayName, avatar, type, preferences } });
  expect(await load()).toMatchObject({ language: 'fr-FR', subTitleLanguage: 'false' });
});

test('a queued change of preferences is not sent for the next viewer', async () => {
  const { demo, next, update } = await createSignedInStore();
  const path = '/api/v2/user/preferences';
  demo.world.faults.add({ path, method: 'PUT', delay: 200, times: 1 });
  const refused = next(AccountActions.updateUserPreferencesFailure);
  for (const subTitleLanguage of ['fr-FR', 'de-DE']) void update({ subTitleLanguage });
  await expect.poll(() => demo.world.log.requestsTo(path, 'PUT')).toHaveLength(1);
  await $tokens.begin({ authorisationToken: (await demo.signIn()).authorisationToken });
  await refused;
  expect(demo.world.log.requestsTo(path, 'PUT')).toHaveLength(1);
  expect(restartNote.recentChanges).toBeUndefined();
});

test('preferences that the response lacks keep their value', () => {
  const sent = AccountActions.fetchUserPreferencesSuccess({ language: 'de-DE' });
  expect(accountReducer(undefined, sent).userPreferences.data).toEqual({
    ...INITIAL_STATE.userPreferences.data,
    language: 'de-DE',
  });
});

test('all data of the account is cleared when its session ends', async () => {
  const { dispatch, next, state, update } = await createSignedInStore();
  dispatch(ProfileActions.fetchProfileRequest());
  await next(ProfileActions.fetchProfileSuccess);
  dispatch(AccountActions.fetchAccountInformationRequest());
  await next(AccountActions.fetchAccountInformationSuccess);
  await update({ subTitleLanguage: 'de-DE' });
  expect(state().profile.data.name.fullName).toBe('Robin Hale');
  expect(AccountSelectors.getNickname(state())).toBe('Robin');

  dispatch(ProfileActions.resetProfile());
  expect(state().account).toEqual(INITIAL_STATE);
  expect(state().profile).toEqual(profileReducer(undefined, { type: '' }));
});

test.each([
  ['an error body', { status: 200, body: { status: 500 } }],
  ['an empty response', { status: 200, body: null }],
  ['a rejected request', { status: 503 }],
])('%s counts as a failure to load the personal data', async (_, fault) => {
  const { demo, dispatch, next, state } = await createSignedInStore();
  demo.world.faults.add({ path: '/api/v2/user/profile', ...fault });
  dispatch(ProfileActions.fetchProfileRequest());
  await next(ProfileActions.fetchProfileFailure);
  expect(state().profile).toMatchObject({ data: { id: '' }, fetching: false, error: true });
});

test('a change of parental control writes the new token into the object that the caller passed', async () => {
  const { demo, dispatch } = await createSignedInStore();
  const tokens: SessionTokens = { refreshToken: 'kept' };
  const change = (pin: string, status: 'RESTRICTED' | 'NON_RESTRICTED') =>
    new Promise((resolve) => {
      const callback = (isDone: boolean, given?: SessionTokens) => resolve([isDone, given]);
      dispatch(AccountActions.updateParentalControlRequest({ pin, status, tokens, callback }));
    });
  const [isDone, given] = (await change('2468', 'RESTRICTED')) as [boolean, SessionTokens];
  expect(isDone).toBe(true);
  expect(given).toBe(tokens);
  expect(tokens).toEqual({ refreshToken: 'kept', authorisationToken: expect.any(String) });
  expect(demo.world.log.requestsTo('/api/v1/parental-control')[0]?.body).toEqual({
    pin: '2468',
    status: 'RESTRICTED',
    tokens: { refreshToken: 'kept' },
  });

  const before = { ...tokens };
  expect(await change('1357', 'NON_RESTRICTED')).toEqual([false, before]);
  demo.world.faults.add({ path: '/api/v1/parental-control', status: 200, body: {} });
  expect(await change('2468', 'NON_RESTRICTED')).toEqual([false, before]);
});

test('without a session in the store, a sign-in with a PIN fails and sends no request', async () => {
  const { requestLog, dispatch, sent } = await createSignedInStore();
  const isDone = await new Promise((callback) => {
    dispatch(AccountActions.pinLoginRequest({ pin: '123456', callback }));
  });
  expect(isDone).toBe(false);
  expect(sent.at(-1)).toEqual(AccountActions.pinLoginFailure());
  expect(requestLog()).toEqual([]);
});

test('an account can be deleted with or without a callback', async () => {
  const { dispatch: dispatchAlone, next } = await createSignedInStore();
  dispatchAlone(AccountActions.deleteAccountRequest());
  await next(AccountActions.deleteAccountSuccess);
  const { requestLog, dispatch } = await createSignedInStore();
  const isDone = await new Promise((callback) => {
    dispatch(AccountActions.deleteAccountRequest({ callback }));
  });
  expect(isDone).toBe(true);
  expect(requestLog()).toContain('DELETE /api/v4/user');
});
