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

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.mocked(isConnected).mockReturnValue(true);
  createClientStore();
});
afterEach(() => void vi.useRealTimers());

/** A set that shows its first code, 100001; the next one is 100002. */
async function showCode() {
  let codes = 0;
  const ask = vi.spyOn($httpv3, 'post').mockImplementation(async () => {
    codes++;
    return { parsedData: { pin: `10000${codes}`, anchor: `a${codes}` } } as never;
  });
  const redeem = vi.spyOn($authentication, 'loginWithAnchor').mockResolvedValue('refused');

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
  onTestFinished(() => signIn.stop());
  await signIn.renew();
  return {
    signIn,
    ask,
    redeem,
    setup,
    channels: () => [...channels.keys()],
    say(message: unknown) {
      for (const [channel, handler] of channels) handler({ channel, message });
    },
    shown: () => {
      const step = steps.at(-1);
      return step?.name === 'code' ? step.pin : step;
    },
  };
}

test('a code that runs out is replaced, on a channel of its own', async () => {
  const { shown, channels, setup, signIn } = await showCode();
  expect(setup).toHaveBeenCalledWith(
    expect.objectContaining({ pubnubConfig: pinLoginPubnubConfig }),
  );
  await vi.advanceTimersByTimeAsync(4 * MINUTE);
  expect([shown(), channels()]).toEqual(['100001', ['ktx.corvane_prod_pinLogin-a1']]);

  // The realm settings may change while the client runs.
  vi.spyOn($realm, 'data', 'get').mockReturnValue({ ...$realm.data, name: 'ktx.halvo' });
  await vi.advanceTimersByTimeAsync(MINUTE);
  expect([shown(), channels()]).toEqual(['100002', ['ktx.halvo_prod_pinLogin-a2']]);

  signIn.stop();
  expect(channels()).toEqual([]);
  expect(vi.getTimerCount()).toBe(0);
});

test.each([
  ['back', -60 * MINUTE],
  ['forward', 60 * MINUTE],
])(
  'a code is replaced when the clock is put %s, and can be entered for another minute',
  async (_, change) => {
    const { shown, redeem } = await showCode();
    await vi.advanceTimersByTimeAsync(MINUTE);
    vi.setSystemTime(Date.now() + change);
    await vi.advanceTimersByTimeAsync(1000);
    expect(shown()).toBe('100002');
    redeem.mockClear();
    await vi.advanceTimersByTimeAsync(2 * MINUTE);
    const tried = redeem.mock.calls.map(([, pin]) => pin);
    expect(tried.filter((pin) => pin === '100001')).toHaveLength(3);
    expect(tried.slice(0, 2)).toEqual(['100001', '100002']);
  },
);

test('without a new code, the viewer is told so and can ask again', async () => {
  const { signIn, ask, shown } = await showCode();
  ask.mockRejectedValueOnce({ response: { status: 503 } });
  await vi.advanceTimersByTimeAsync(5 * MINUTE);
  expect(shown()).toEqual(FAILED);
  await signIn.renew();
  expect(shown()).toBe('100002');
});

const entered = { status: 'connected' };
test.each([
  ['when the service says', [{ ...entered, redeemInMillis: 2000 }], 2000],
  ['when a second message says', [entered, { redeemInMillis: 2000 }], 2000],
  ['once, though it is told twice', Array(2).fill({ ...entered, redeemInMillis: 2000 }), 2000],
  ['after a while, when nobody says when', [entered, entered], 10_000],
])('a code that was entered is redeemed %s', async (_, messages, wait) => {
  const { say, shown, redeem } = await showCode();
  for (const message of messages) say(JSON.stringify(message));
  expect(shown()).toEqual({ name: 'entered' });
  await vi.advanceTimersByTimeAsync(wait - 1);
  expect(redeem).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(redeem.mock.calls).toEqual([['a1', '100001']]);
  expect(shown()).toEqual({ name: 'failed', problem: 'refused' });
});

test('what is no message of the service changes nothing', async () => {
  const { say, shown } = await showCode();
  vi.spyOn(console, 'error').mockReturnValue();
  const timers = vi.getTimerCount();
  for (const message of ['', 'no JSON', '{}', '{"redeemInMillis":0}']) say(message);
  expect([shown(), vi.getTimerCount()]).toEqual(['100001', timers]);
});

test.each([
  ['when the set comes back', (signIn: CodeSignIn) => signIn.resume(), 0],
  ['when a new one is wanted', (signIn: CodeSignIn) => signIn.renew(), 0],
  ['after a while', () => {}, 20_000],
])('a code whose message got lost lets the viewer in %s', async (_, happen, wait) => {
  const { signIn, redeem, ask } = await showCode();
  redeem.mockResolvedValue(undefined);
  happen(signIn);
  await vi.advanceTimersByTimeAsync(wait);
  expect(redeem.mock.calls).toEqual([['a1', '100001']]);
  await vi.advanceTimersByTimeAsync(5 * MINUTE);
  expect([redeem.mock.calls.length, ask.mock.calls.length]).toEqual([1, 1]);
});

test('a code is not refused because it was tried just before it was entered', async () => {
  const { signIn, say, shown, redeem } = await showCode();
  const refuseLate = () => new Promise<string>((refuse) => setTimeout(refuse, 3000, 'refused'));
  redeem.mockImplementationOnce(refuseLate).mockResolvedValue(undefined);
  signIn.resume();
  say(JSON.stringify({ ...entered, redeemInMillis: 2000 }));
  await vi.advanceTimersByTimeAsync(3000);
  expect([redeem.mock.calls.length, shown()]).toEqual([2, { name: 'entered' }]);
});
