/*
 * Checks how the profiles of two fighters get from a request into the store. Most tests dispatch
 * `fetch` and look at the state after the workflow has sent `fetchSuccess`. The demo service
 * supplies the responses, except where a test has to control their content or order itself.
 */
import { expect, test, vi } from 'vitest';
import { fighters } from '../../../../demo/catalogue/fixtures/fighters';
import { serviceForTest, storeForTest } from '../testing';
import { FighterProfileActions } from './actions';
import type { FighterProfileRecord } from './model';
import { fighterProfileReducers } from './reducer';
import { FighterProfileSelectors } from './selectors';
import { FighterProfileApi, fighterProfileSagas } from './workflows';

const [red, blue] = fighters.map(({ id }) => id);
/**
 * The fallback to 0 is only for the type checker, which can't know that the list has two fighters.
 */
const bout = { fighterId1: red ?? 0, fighterId2: blue ?? 0 };
const library = () =>
  storeForTest({
    reducers: { fighterProfile: fighterProfileReducers },
    workflows: fighterProfileSagas,
  });

test.each([
  [false, 'profiles'],
  [true, 'profiles/external'],
])(
  'both fighters are stored in the order of the request (ids of the provider: %s)',
  async (external, path) => {
    const { requestLog } = await serviceForTest();
    const { dispatch, next, state } = library();
    dispatch(FighterProfileActions.fetch({ ...bout, withExternalIds: external }));
    await next(FighterProfileActions.fetchSuccess);
    // Expect only the id of the second fighter: the demo service logs only the last of several
    // parameters with the same name.
    expect(requestLog()).toEqual([`GET /api/v4/external-table/mma/fighter/${path}?id=${blue}`]);
    // The log shows only the second id, so this is also the proof that the first one was sent.
    expect(state().fighterProfile).toMatchObject({
      data: [{ fighterID: red }, { fighterID: blue }],
      isFetching: false,
    });
  },
);

test('after a failed request, the bout has no statistics, but no error either', async () => {
  const debug = vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo } = await serviceForTest();
  demo.world.faults.add({ path: '/api/*', status: 503 });
  const { dispatch, next, state } = library();
  dispatch(FighterProfileActions.fetch(bout));
  // A failed request also ends in `fetchSuccess`, with no payload. The reducer then stores null,
  // and `error` stays false.
  await next(FighterProfileActions.fetchSuccess);
  expect(state().fighterProfile).toEqual({ data: null, isFetching: false, error: false });
  expect(debug).toHaveBeenCalledWith('error on getProfiles', expect.anything());
});

test('a fighter whose profile contains null has only the other statistics', () => {
  const { dispatch, state } = library();
  const fighter = {
    lastName: 'Orr',
    fighterGallery: [null, { mediaType: 'RED_CORNER', imgUrl: '/red' }],
    fights: [{ date: null, outcome: 'WIN' }],
  } as unknown as FighterProfileRecord;
  // A null left in the gallery would make the search for a photo fail when it reads `mediaType`,
  // so it has to be gone before the statistics are built.
  dispatch(FighterProfileActions.fetchSuccess([fighter]));
  const [stats] = FighterProfileSelectors.getData(state()).data ?? [];
  expect(stats).toMatchObject({ photos: { red: '/red' }, result: ['win'], date: undefined });
});

test('only the response for the latest selected bout is stored', async () => {
  // Collects the function that completes each request, so the test decides which response comes
  // first.
  const answers: ((fighters: FighterProfileRecord[]) => void)[] = [];
  // The spy is set after the workflows were imported. It works only if they look up `getProfiles`
  // on the object at the time of the call.
  vi.spyOn(FighterProfileApi, 'getProfiles').mockImplementation(
    () => new Promise((resolve) => answers.push(resolve)),
  );
  const { dispatch, state } = library();
  dispatch(FighterProfileActions.fetch(bout));
  dispatch(FighterProfileActions.fetch(bout));
  // Answers the second request first and the first one last, the order in which an outdated bout
  // could replace the current one.
  for (const place of [1, 0]) {
    answers[place]?.([{ fighterID: place }]);
    // Lets the waiting promise callbacks run before the next response is given.
    await new Promise((resolve) => setImmediate(resolve));
  }
  expect(state().fighterProfile.data).toEqual([{ fighterID: 1 }]);
});
