/*
 * Tests signing in with a code: how codes expire and are replaced, when an entered code is
 * redeemed, and what remains after an error or a stop. The helper startSignIn mocks the requests
 * and the realtime channels, requests the first code, and returns functions that deliver messages
 * and read the latest step. Timers are fake, so time passes only when a test advances it, and
 * attempts can be checked to the millisecond.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { createClientStore } from '../../../../test/clientStore';
import { $httpv3 } from '../../../foundation/http/client';
import { $realm } from '../../../foundation/realm/service';
import { isConnected } from '../../../platform/connectivity';
import { pinLoginPubnubConfig } from '../../../realtime/pubnubConfig';
import { WebSocketManager } from '../../../realtime/WebSocketManager';
import { $authentication } from '../../../session/authentication';
import { CodeSignIn, type CodeStep } from './CodeSignIn';

vi.mock('../../../platform/connectivity');

const MINUTE = 60_000;
const FAILED = { name: 'failed', problem: 'sorrySomethingWentWrong' };

// The fake clock must be in place before a sign-in starts, so that its timers and dates follow the
// test. The automatic mock of isConnected would return undefined, so a connection is set
// explicitly.
beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.mocked(isConnected).mockReturnValue(true);
  createClientStore();
});
afterEach(() => void vi.useRealTimers());

/** Starts to sign in with a code. The first code is 100001, the next one 100002. */
async function startSignIn() {
  let codes = 0;
  // The code and its anchor share one counter, which shows what belongs together: the second
  // request gives '100002' and 'a2'.
  const requestCode = vi.spyOn($httpv3, 'post').mockImplementation(async () => {
    codes++;
    return { parsedData: { pin: `10000${codes}`, anchor: `a${codes}` } } as never;
  });
  // Attempts fail by default. Tests that need a successful one let it resolve to undefined.
  const redeem = vi.spyOn($authentication, 'loginWithAnchor').mockResolvedValue('rejected');

  // Mirrors the current subscriptions, so its keys are the channels that are open right now.
  const channels = new Map<string, (event: { channel: string; message: unknown }) => void>();
  const setup = vi.spyOn(WebSocketManager, 'setup').mockReturnValue();
  vi.spyOn(WebSocketManager, 'subscribe').mockImplementation(({ channel, handler }) => {
    channels.set(channel, handler as never);
  });
  vi.spyOn(WebSocketManager, 'unsubscribe').mockImplementation((channel) => {
    channels.delete(channel);
  });

  const steps: CodeStep[] = [];
  const signIn = new CodeSignIn((step) => steps.push(step), vi.fn());
  // Runs even if the test fails, so that no timers are left running.
  onTestFinished(() => signIn.stop());
  await signIn.renew();
  return {
    signIn,
    requestCode,
    redeem,
    setup,
    channels: () => [...channels.keys()],
    receive(message: unknown) {
      for (const [channel, handler] of channels) handler({ channel, message });
    },
    // Returns the code while one is displayed, and otherwise the whole step, for example an error.
    shown: () => {
      const step = steps.at(-1);
      return step?.name === 'code' ? step.pin : step;
    },
  };
}

test('an expired code is replaced, and the new one has its own channel', async () => {
  const { shown, channels, setup, signIn } = await startSignIn();
  expect(setup).toHaveBeenCalledWith(
    expect.objectContaining({ pubnubConfig: pinLoginPubnubConfig }),
  );
  // A code lasts five minutes: after four, the first is still displayed, and one more minute
  // replaces it.
  await vi.advanceTimersByTimeAsync(4 * MINUTE);
  expect([shown(), channels()]).toEqual(['100001', ['ktx.corvane_prod_pinLogin-a1']]);

  // Change the realm while a code is displayed. The next code uses a PubNub channel of the new realm.
  vi.spyOn($realm, 'data', 'get').mockReturnValue({ ...$realm.data, name: 'ktx.halvo' });
  await vi.advanceTimersByTimeAsync(MINUTE);
  expect([shown(), channels()]).toEqual(['100002', ['ktx.halvo_prod_pinLogin-a2']]);

  signIn.stop();
  expect(channels()).toEqual([]);
  // Stopping must leave neither a channel nor a timer behind.
  expect(vi.getTimerCount()).toBe(0);
});

test.each([
  ['back', -60 * MINUTE],
  ['forward', 60 * MINUTE],
])(
  'a code is replaced when the clock is set %s, and can be entered for another minute',
  async (_, change) => {
    const { shown, redeem } = await startSignIn();
    await vi.advanceTimersByTimeAsync(MINUTE);
    // An hour exceeds the life of a code in both directions, although only one minute has really
    // passed.
    vi.setSystemTime(Date.now() + change);
    await vi.advanceTimersByTimeAsync(1000);
    expect(shown()).toBe('100002');
    redeem.mockClear();
    await vi.advanceTimersByTimeAsync(2 * MINUTE);
    const tried = redeem.mock.calls.map(([, pin]) => pin);
    // The old code is tried three times in these two minutes. This fits one attempt every 20 s for
    // another minute, as 60 / 20 = 3.
    expect(tried.filter((pin) => pin === '100001')).toHaveLength(3);
    // While both codes can be redeemed, the older one is tried first.
    expect(tried.slice(0, 2)).toEqual(['100001', '100002']);
  },
);

test('a code that the service sends as a number keeps its leading zeros', async () => {
  const { requestCode, shown } = await startSignIn();
  // Codes have six digits, so 4711 needs two zeros in front.
  requestCode.mockResolvedValueOnce({ parsedData: { pin: 4711, anchor: 'a2' } } as never);
  await vi.advanceTimersByTimeAsync(5 * MINUTE);
  expect(shown()).toBe('004711');
});

test('if a new code fails to load, the viewer sees an error and can retry', async () => {
  const { signIn, requestCode, shown } = await startSignIn();
  requestCode.mockRejectedValueOnce({ response: { status: 503 } });
  await vi.advanceTimersByTimeAsync(5 * MINUTE);
  expect(shown()).toEqual(FAILED);
  await signIn.renew();
  // The rejected request didn't advance the counter, so the retry gets the second code.
  expect(shown()).toBe('100002');
});

const entered = { status: 'connected' };
test.each([
  ['after the delay in the message', [{ ...entered, redeemInMillis: 2000 }], 2000],
  ['after the delay in a second message', [entered, { redeemInMillis: 2000 }], 2000],
  [
    'once, even if the message arrives twice',
    Array(2).fill({ ...entered, redeemInMillis: 2000 }),
    2000,
  ],
  ['after 10 s if no message contains a delay', [entered, entered], 10_000],
])('an entered code is redeemed %s', async (_, messages, wait) => {
  const { receive, shown, redeem } = await startSignIn();
  for (const message of messages) receive(JSON.stringify(message));
  expect(shown()).toEqual({ name: 'entered' });
  // Check both sides of the limit. With a delay of 2000 ms, there is no attempt after 1999 ms and
  // exactly one after 2000 ms.
  await vi.advanceTimersByTimeAsync(wait - 1);
  expect(redeem).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(redeem.mock.calls).toEqual([['a1', '100001']]);
  expect(shown()).toEqual({ name: 'failed', problem: 'rejected' });
});

test('invalid messages are ignored', async () => {
  const { receive, shown } = await startSignIn();
  vi.spyOn(console, 'error').mockReturnValue();
  // An ignored message must not schedule an attempt either, so the number of timers has to stay
  // the same.
  const timers = vi.getTimerCount();
  // A delay must be a positive number. Zero, a string and an object are rejected.
  const delays = ['0', '"soon"', '{}'].map((delay) => `{"redeemInMillis":${delay}}`);
  for (const message of ['', 'no JSON', '{}', ...delays]) receive(message);
  expect([shown(), vi.getTimerCount()]).toEqual(['100001', timers]);
});

// No message is delivered here. The code is redeemed because the sign-in also tries it without
// being told that it was entered.
test.each([
  ['when the device resumes', (signIn: CodeSignIn) => signIn.resume(), 0],
  ['when a new code is requested', (signIn: CodeSignIn) => signIn.renew(), 0],
  ['after 20 s', () => {}, 20_000],
])('if the message is lost, an entered code is redeemed %s', async (_, happen, wait) => {
  const { signIn, redeem, requestCode } = await startSignIn();
  redeem.mockResolvedValue(undefined);
  happen(signIn);
  await vi.advanceTimersByTimeAsync(wait);
  expect(redeem.mock.calls).toEqual([['a1', '100001']]);
  await vi.advanceTimersByTimeAsync(5 * MINUTE);
  // A success ends the process: five minutes later there is neither another attempt nor another
  // code. A call of renew thus tries the displayed code before it requests a new one.
  expect([redeem.mock.calls.length, requestCode.mock.calls.length]).toEqual([1, 1]);
});

test('a code that is entered during a failing attempt is redeemed afterwards', async () => {
  const { signIn, receive, shown, redeem } = await startSignIn();
  // The first attempt takes 3 s but the message asks for one after 2 s, so the second becomes due
  // while the first is still running.
  const rejectLater = () => new Promise<string>((resolve) => setTimeout(resolve, 3000, 'rejected'));
  redeem.mockImplementationOnce(rejectLater).mockResolvedValue(undefined);
  signIn.resume();
  receive(JSON.stringify({ ...entered, redeemInMillis: 2000 }));
  await vi.advanceTimersByTimeAsync(3000);
  // The second attempt follows as soon as the first has failed, and that failure isn't displayed.
  expect([redeem.mock.calls.length, shown()]).toEqual([2, { name: 'entered' }]);
});

test('after the screen was closed, no further attempt follows a failed one', async () => {
  const { signIn, redeem } = await startSignIn();
  redeem.mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 3000, 'rejected')));
  signIn.resume();
  // The second call arrives during the first attempt. Stopping after 1 s must prevent a repetition
  // when that attempt fails at 3 s.
  signIn.resume();
  await vi.advanceTimersByTimeAsync(1000);
  signIn.stop();
  await vi.advanceTimersByTimeAsync(5000);
  expect(redeem).toHaveBeenCalledOnce();
});
