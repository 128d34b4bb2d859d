/*
 * Runs `restartWithSettings` against a mocked application and navigator, with fake timers. Each
 * case names the active screen and the changes to the application, then the expected numbers of
 * restarts and of profile choices.
 */
import { expect, test, vi } from 'vitest';
import { $realm } from '../foundation/realm/service';
import { getActiveSceneName } from '../navigation/navigator';
import { $authentication } from '../session/authentication';
import { restartWithSettings } from './restartWithSettings';

const application = vi.hoisted(() => ({
  restart: vi.fn(),
  restartedAt: undefined as string | undefined,
  isLoadable: async () => true,
  restartNote: {},
}));
vi.mock('../platform/application', () => application);
vi.mock('../navigation/navigator');
vi.mock('../platform/connectivity', () => ({
  isConnected: () => true,
  onConnectivityChange: () => () => {},
}));

test.each([
  ['restarts on Home', 'Home', {}, 1, 0],
  ['restarts in the guide', 'Schedule', {}, 1, 0],
  ['does not interrupt a search', 'Search', {}, 0, 0],
  ['does not interrupt the form of a profile', 'EditProfile', {}, 0, 0],
  ['does not restart while it cannot be loaded', 'Home', { isLoadable: async () => false }, 0, 0],
  [
    'does not restart twice, but shows the choice of a profile',
    'Home',
    { restartedAt: 'Home' },
    0,
    1,
  ],
])(
  'when missing settings arrive, the client %s',
  async (_, screen, changes, restarts, questions) => {
    vi.useFakeTimers();
    // All cases share this object, so restore the defaults before applying the changes of the
    // case.
    Object.assign(application, { isLoadable: async () => true, restartedAt: undefined }, changes);
    application.restart.mockClear();
    vi.mocked(getActiveSceneName).mockReturnValue(screen);
    // With this value the loop that fetches settings is skipped, and only the wait for a suitable
    // moment is tested.
    vi.spyOn($realm, 'isBuiltIn', 'get').mockReturnValue(false);
    const showProfileChoice = vi
      .spyOn($authentication, 'showProfileChoiceIfNeeded')
      .mockResolvedValue();
    // Not awaited, because on a screen such as Search the wait goes on without end.
    void restartWithSettings();
    // Covers several of the checks that follow each other at intervals of 1000 ms.
    await vi.advanceTimersByTimeAsync(5000);
    expect(application.restart).toHaveBeenCalledTimes(restarts);
    expect(showProfileChoice).toHaveBeenCalledTimes(questions);
  },
);
