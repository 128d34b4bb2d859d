import { expect, test, vi } from 'vitest';
import { showAbove } from '../../../navigation/navigator';
import { ContentActions } from '../content/actions';
import { platformForTest, storeForTest } from '../testing';
import { DeepLinkActions, deepLinkReducer } from './slice';
import { deeplinkSagas } from './workflows';

vi.mock('../../../navigation/navigator');

interface Link {
  type: string;
  actionParam?: string;
  isGuest?: boolean;
}

async function follow({ isGuest, ...link }: Link, accessLevel?: string, plans?: object[]) {
  const showAlert = vi.fn();
  const { asked, demo } = await platformForTest({ alertService: { showAlert } });
  const body = { id: 7, type: link.type, accessLevel, availablePurchases: plans };
  const fault = accessLevel ? { status: 200, body } : { status: 404 };
  demo.world.faults.add({ path: '/api/v2/*', ...fault });
  const { dispatch, next, sent, state } = storeForTest({
    reducers: {
      deepLinks: deepLinkReducer,
      authentication: () => ({ session: { user: { gue: isGuest } } }),
    },
    workflows: deeplinkSagas,
  });
  dispatch(
    DeepLinkActions.handleVodDeepLink({ id: 7, url: 'velmora://video', below: 'Profile', ...link }),
  );
  await next(DeepLinkActions.reset);
  const types = sent.map(({ type }) => type);
  return { asked, showAlert, state, types };
}

test.each([
  ['a video', { type: 'VOD' }, 'GRANTED', 'VideoPlayer', 'VOD', false],
  [
    'one to look at',
    { type: 'VOD', actionParam: 'display' },
    'GRANTED',
    'VideoPlayer',
    'VOD',
    true,
  ],
  ['a live event', { type: 'LIVE', actionParam: 'play' }, 'GRANTED', 'VideoPlayer', 'LIVE', true],
  ['a film by another name', { type: 'VOD_EPISODE' }, 'GRANTED', 'VideoPlayer', 'VOD', false],
  ['a film of a playlist', { type: 'VOD_PLAYLIST' }, 'GRANTED', 'VideoPlayer', 'VOD', false],
  ['an event that others show', { type: 'LIVE' }, 'GEOBLOCKED', 'VideoPlayer', 'LIVE', true],
  ['a locked video', { type: 'VOD' }, 'DENIED', 'LicenceSelection', 'VOD', false],
  [
    'a video for which a guest signs in',
    { type: 'VOD', isGuest: true },
    'GRANTED_ON_SIGN_IN',
    'Authentication',
    'VOD',
    false,
  ],
])('a link to %s', async (_, link, accessLevel, screen, type, showVideoOverlay) => {
  const { state, types } = await follow(link, accessLevel);
  expect(showAbove).toHaveBeenLastCalledWith('Profile', screen, {
    id: 7,
    type,
    sessionId: expect.any(Number),
    showVideoOverlay,
  });
  expect(types).toContain(ContentActions.fetchContentByIdRequest.type);
  expect(state().deepLinks).toEqual({ url: null, fulfilled: false, error: false });
});

test.each([true, false])(
  'a link to what no plan opens leads to the player, which says so, for a guest: %s',
  async (isGuest) => {
    await follow({ type: 'VOD', isGuest }, 'DENIED', []);
    expect(vi.mocked(showAbove).mock.lastCall?.[1]).toBe('VideoPlayer');
  },
);

test('a link to a video that is gone says so and leaves no trace', async () => {
  const { showAlert, state, types } = await follow({ type: 'VOD' });
  expect(showAlert).toHaveBeenCalledWith(
    expect.objectContaining({ title: 'contentNotAvailable', errorCode: 'ATV-005' }),
  );
  expect(types).toContain(DeepLinkActions.handleVodFailure.type);
  expect(state().deepLinks).toEqual({ url: null, fulfilled: false, error: false });
});
