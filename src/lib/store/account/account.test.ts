import { beforeEach, expect, test, vi } from 'vitest';
import { firstHouseholds } from '../../../../demo/people/households';
import { $tokens } from '../../../foundation/tokens';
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

async function signedIn() {
  const platform = await serviceForTest();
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
  return { ...platform, ...store, preferences, update };
}

test('a preference is sent alone and kept once the service has taken it', async () => {
  const { demo, dispatch, next, preferences, update } = await signedIn();
  dispatch(AccountActions.fetchUserPreferencesRequest());
  await next(AccountActions.fetchUserPreferencesSuccess);
  const before = preferences().data;

  const change = { subTitleLanguage: 'false' };
  expect(await update(change)).toBe(true);
  expect(demo.world.log.on('/api/v2/user/preferences', 'PUT')[0]?.body).toEqual(change);
  expect(preferences()).toEqual({
    data: { ...before, ...change },
    isFetching: false,
    error: false,
  });

  demo.world.faults.add({ path: '/api/v2/user/preferences', drop: true });
  expect(await update({ subTitleLanguage: 'de-DE' })).toBe(false);
  expect(preferences()).toMatchObject({ data: change, isFetching: false, error: true });
});

test('the profile in use comes before the account, until its viewer changes something', async () => {
  const { demo, dispatch, next, preferences, update } = await signedIn();
  const theo = firstHouseholds().robin.profiles.find(({ displayName }) => displayName === 'Theo');
  dispatch(SessionActions.claimsChanged({ pro: { id: theo?.profileId ?? '', tp: 'a' } }));
  const preferred = async () => {
    const answer = next(AccountActions.fetchUserPreferencesSuccess);
    dispatch(AccountActions.fetchUserPreferencesRequest());
    await answer;
    return preferences().data;
  };
  expect(await preferred()).toMatchObject({ language: 'de-DE', subTitleLanguage: 'en-US' });
  const path = `/api/v1/profile/${theo?.profileId}`;
  demo.world.faults.add({ path, method: 'GET', status: 500, times: 1 });
  expect(await preferred()).toMatchObject({ language: 'de-DE', subTitleLanguage: 'en-US' });
  await update({ subTitleLanguage: 'false' });
  expect(await preferred()).toMatchObject({ language: 'de-DE', subTitleLanguage: 'false' });
  await update({ subTitleLanguage: '' });
  expect(await preferred()).toMatchObject({ language: 'de-DE', subTitleLanguage: '' });

  // A failed change must not be in force at the next start.
  demo.world.faults.add({ path: '/api/v2/user/preferences', method: 'PUT', status: 500, times: 1 });
  expect(await update({ language: 'fr-FR' })).toBe(false);
  expect(await preferred()).toMatchObject({ language: 'de-DE' });
});

test('of preferences that are changed quickly, none is lost and the newest stays', async () => {
  const { demo, dispatch, next, preferences, update } = await signedIn();
  const theo = firstHouseholds().robin.profiles.find(({ displayName }) => displayName === 'Theo');
  const id = theo?.profileId ?? '';
  dispatch(SessionActions.claimsChanged({ pro: { id, tp: 'a' } }));
  const slow = { delay: 300, times: 1 };
  demo.world.faults.add({ path: '/api/v2/user/preferences', method: 'PUT', ...slow });
  demo.world.faults.add({ path: `/api/v1/profile/${id}`, method: 'PUT', ...slow });
  // Asked for before the changes, answered after them.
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

test('a preference that waits for its turn is not sent for the next viewer', async () => {
  const { demo, next, update } = await signedIn();
  const path = '/api/v2/user/preferences';
  demo.world.faults.add({ path, method: 'PUT', delay: 200, times: 1 });
  const refused = next(AccountActions.updateUserPreferencesFailure);
  for (const subTitleLanguage of ['fr-FR', 'de-DE']) void update({ subTitleLanguage });
  await expect.poll(() => demo.world.log.on(path, 'PUT')).toHaveLength(1);
  await $tokens.begin({ authorisationToken: (await demo.signIn()).authorisationToken });
  await refused;
  expect(demo.world.log.on(path, 'PUT')).toHaveLength(1);
});

test('what the service leaves out of the preferences stays as it was', () => {
  const sent = AccountActions.fetchUserPreferencesSuccess({ language: 'de-DE' });
  expect(accountReducer(undefined, sent).userPreferences.data).toEqual({
    ...INITIAL_STATE.userPreferences.data,
    language: 'de-DE',
  });
});

test('the end of a session leaves nothing of its account', async () => {
  const { dispatch, next, state, update } = await signedIn();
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
  ['an empty answer', { status: 200, body: null }],
  ['a refusal', { status: 503 }],
])('%s is no profile', async (_, fault) => {
  const { demo, dispatch, next, state } = await signedIn();
  demo.world.faults.add({ path: '/api/v2/user/profile', ...fault });
  dispatch(ProfileActions.fetchProfileRequest());
  await next(ProfileActions.fetchProfileFailure);
  expect(state().profile).toMatchObject({ data: { id: '' }, fetching: false, error: true });
});

test('a change of parental control puts the new token into the record of whoever asked', async () => {
  const { demo, dispatch } = await signedIn();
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
  expect(demo.world.log.on('/api/v1/parental-control')[0]?.body).toEqual({
    pin: '2468',
    status: 'RESTRICTED',
    tokens: { refreshToken: 'kept' },
  });

  const before = { ...tokens };
  expect(await change('1357', 'NON_RESTRICTED')).toEqual([false, before]);
  demo.world.faults.add({ path: '/api/v1/parental-control', status: 200, body: {} });
  expect(await change('2468', 'NON_RESTRICTED')).toEqual([false, before]);
});

test('without a session in the store nobody is let in by PIN, and nothing is asked', async () => {
  const { requestLog, dispatch, sent } = await signedIn();
  const isDone = await new Promise((callback) => {
    dispatch(AccountActions.pinLoginRequest({ pin: '123456', callback }));
  });
  expect(isDone).toBe(false);
  expect(sent.at(-1)).toEqual(AccountActions.pinLoginFailure());
  expect(requestLog()).toEqual([]);
});

test('an account is deleted whether or not somebody waits for it', async () => {
  const { dispatch: dispatchAlone, next } = await signedIn();
  dispatchAlone(AccountActions.deleteAccountRequest());
  await next(AccountActions.deleteAccountSuccess);
  const { requestLog, dispatch } = await signedIn();
  const isDone = await new Promise((callback) => {
    dispatch(AccountActions.deleteAccountRequest({ callback }));
  });
  expect(isDone).toBe(true);
  expect(requestLog()).toContain('DELETE /api/v4/user');
});
