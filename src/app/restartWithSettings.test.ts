import { expect, test, vi } from 'vitest';
import { $realm } from '../foundation/realm/service';
import { getActiveSceneName } from '../navigation/navigator';
import { restart } from '../platform/application';
import { $authentication } from '../session/authentication';
import { restartWithSettings } from './restartWithSettings';

const application = vi.hoisted(() => ({ restartedAt: undefined as string | undefined }));
vi.mock('../platform/application', () => ({
  restart: vi.fn(),
  restartNote: {},
  get restartedAt() {
    return application.restartedAt;
  },
}));
vi.mock('../navigation/navigator');
vi.mock('../platform/connectivity', () => ({
  isConnected: () => true,
  onConnectivityChange: () => () => {},
}));

test.each([
  ['Home', undefined, 'restarts'],
  ['Search', undefined, 'waits'],
  ['EditProfile', undefined, 'waits'],
  ['Home', 'Home', 'asks who is watching'],
])(
  'on %s, after a restart at %s, the client %s when missing settings arrive',
  async (screen, restartedAt, outcome) => {
    vi.useFakeTimers();
    application.restartedAt = restartedAt;
    vi.mocked(restart).mockClear();
    vi.mocked(getActiveSceneName).mockReturnValue(screen);
    vi.spyOn($realm, 'isBuiltIn', 'get').mockReturnValue(false);
    const ask = vi.spyOn($authentication, 'askIfUnanswered').mockResolvedValue();
    void restartWithSettings();
    await vi.advanceTimersByTimeAsync(5000);
    expect(restart).toHaveBeenCalledTimes(outcome === 'restarts' ? 1 : 0);
    expect(ask).toHaveBeenCalledTimes(outcome === 'asks who is watching' ? 1 : 0);
  },
);
