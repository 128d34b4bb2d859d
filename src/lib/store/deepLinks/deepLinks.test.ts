import { setTimeout } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import { $tokens } from '../../../foundation/tokens';
import { getActiveSceneId, navigate, showAbove } from '../../../navigation/navigator';
import { ContentActions } from '../content/actions';
import { serviceForTest, storeForTest } from '../testing';
import { DeepLinkActions, deepLinkReducer } from './slice';
import { deeplinkSagas } from './workflows';

vi.mock('../../../navigation/navigator');

interface Link {
  type: string;
  actionParam?: string;
  isGuest?: boolean;
  below?: 'Main' | 'Profile';
  /** Called while the title of the link is being requested, for example to open another screen. */
  meanwhile?: () => void;
}

async function follow(
  { isGuest, meanwhile, ...link }: Link,
  accessLevel?: string,
  plans?: object[],
) {
  const showAlert = vi.fn();
  const { requestLog, demo } = await serviceForTest({ alertService: { showAlert } });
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
  const callback = vi.fn();
  const request = { id: 7, url: 'velmora://video', below: 'Main', callback, ...link } as const;
  dispatch(DeepLinkActions.handleVodDeepLink(request));
  meanwhile?.();
  await next(DeepLinkActions.reset);
  const types = sent.map(({ type }) => type);
  return { requestLog, showAlert, state, types, isDone: callback.mock.lastCall?.[0] };
}

test.each([
  ['a video', { type: 'VOD' }, 'GRANTED', 'VideoPlayer', 'VOD', false],
  [
    'the details of a video',
    { type: 'VOD', actionParam: 'display' },
    'GRANTED',
    'VideoPlayer',
    'VOD',
    true,
  ],
  ['a live event', { type: 'LIVE', actionParam: 'play' }, 'GRANTED', 'VideoPlayer', 'LIVE', true],
  ['an episode', { type: 'VOD_EPISODE' }, 'GRANTED', 'VideoPlayer', 'VOD', false],
  ['a video of a playlist', { type: 'VOD_PLAYLIST' }, 'GRANTED', 'VideoPlayer', 'VOD', false],
  [
    'a live event that is blocked in this country',
    { type: 'LIVE' },
    'GEOBLOCKED',
    'VideoPlayer',
    'LIVE',
    true,
  ],
  ['a locked video', { type: 'VOD' }, 'DENIED', 'LicenceSelection', 'VOD', false],
  [
    'a video for signed-in viewers, followed by a guest',
    { type: 'VOD', isGuest: true },
    'GRANTED_ON_SIGN_IN',
    'Authentication',
    'VOD',
    false,
  ],
])(
  'a link to %s opens the right screen',
  async (_, link, accessLevel, screen, type, showVideoOverlay) => {
    const { state, types } = await follow(link, accessLevel);
    expect(showAbove).toHaveBeenLastCalledWith('Main', screen, {
      id: 7,
      type,
      sessionId: expect.any(Number),
      showVideoOverlay,
    });
    expect(types).toContain(ContentActions.fetchContentByIdRequest.type);
    expect(state().deepLinks).toEqual({ url: null, fulfilled: false, error: false });
  },
);

test.each([true, false])(
  'a link to a video that no plan includes opens the player, which shows a message (guest: %s)',
  async (isGuest) => {
    await follow({ type: 'VOD', isGuest }, 'DENIED', []);
    expect(vi.mocked(showAbove).mock.lastCall?.[1]).toBe('VideoPlayer');
  },
);

test('a link counts as handled only after its screen has opened', async () => {
  let isShown = false;
  vi.mocked(showAbove).mockImplementationOnce(async () => {
    await setTimeout(10);
    isShown = true;
  });
  await follow({ type: 'VOD' }, 'GRANTED');
  expect(isShown).toBe(true);
});

test('a link to a deleted video shows an alert and is removed from the store', async () => {
  const { showAlert, state, types } = await follow({ type: 'VOD' });
  expect(showAlert).toHaveBeenCalledWith(
    expect.objectContaining({ title: 'contentNotAvailable', errorCode: 'ATV-005' }),
  );
  expect(types).toContain(DeepLinkActions.handleVodFailure.type);
  expect(state().deepLinks).toEqual({ url: null, fulfilled: false, error: false });
});

const startNewSession = () => {
  $tokens.session += 1;
};
const whileChoosingProfile = { below: 'Profile' } as const;
const goToAnotherScreen = () => {
  vi.mocked(getActiveSceneId).mockReturnValue('Guide-1');
};

test.each([
  ['if the session has changed', 'GRANTED', { meanwhile: startNewSession }, []],
  ['if the viewer has opened another screen', 'GRANTED', { meanwhile: goToAnotherScreen }, []],
  [
    'if the video is locked and no profile is chosen yet',
    'DENIED',
    whileChoosingProfile,
    [['Profile']],
  ],
  [
    'if the video is missing and no profile is chosen yet',
    undefined,
    whileChoosingProfile,
    [['Profile']],
  ],
] as const)('a link does not open its video %s', async (_, accessLevel, link, expectedRoutes) => {
  vi.clearAllMocks();
  vi.mocked(getActiveSceneId).mockReturnValue('Home-1');
  const { isDone, showAlert } = await follow({ type: 'VOD', ...link }, accessLevel);
  expect(showAbove).not.toHaveBeenCalled();
  expect(showAlert).not.toHaveBeenCalled();
  expect(vi.mocked(navigate).mock.calls).toEqual(expectedRoutes);
  expect(isDone).toBe(false);
});
