import { getErrorLabel } from '../../../alerts/getErrorLabel';
import { everySecond } from '../../../components/everySecond';
import { startDelay } from '../../../foundation/timing';
import { noop } from '../../../foundation/values';
import { failureOf } from '../../../lib/store/core/failures';
import { getStore } from '../../../lib/store/core/holder';
import { type MessageHandler, readMessage } from '../../../realtime/messages';
import { pubnubChannels } from '../../../realtime/pubnubChannels';
import { pinLoginPubnubConfig } from '../../../realtime/pubnubConfig';
import { WebSocketManager } from '../../../realtime/WebSocketManager';
import { $authentication } from '../../../session/authentication';
import { type DeviceCode, requestPin } from './requestPin';

export const CountdownExpiration = {
  /** Time in milliseconds for which a code is valid. */
  EXPIRATION_TIME: 270_000,
  /** Time in milliseconds before the end of a code in which the viewer sees a countdown. */
  EXPIRATION_THRESHOLD: 60_000,
};

export type CodeStep =
  | { name: 'asking' }
  | { name: 'code'; pin: string; endTime: number }
  /** The viewer has entered the code on the other device. */
  | { name: 'entered' }
  /** `problem` is the key of a text. */
  | { name: 'failed'; problem: string };

/**
 * Delay after which an entered code is redeemed, unless the service names another one. It may do so in a separate
 * message, which may get lost.
 */
const DEFAULT_REDEEM_DELAY_MS = 10_000;

/** Time between two attempts to redeem the code without a message, which may get lost. */
const ATTEMPT_INTERVAL_MS = 20_000;

/** Number of attempts, over a minute, that include the previous code: the viewer may still be entering it. */
const PREVIOUS_CODE_ATTEMPTS = 3;

interface CodeMessage {
  status: string;
  redeemInMillis: number;
}

function listenTo(anchor: string, handler: MessageHandler) {
  const store = getStore();
  if (!store) return noop;
  const channel = `${pubnubChannels.pinLogin()}-${anchor}`;
  WebSocketManager.setup({ pubnubConfig: pinLoginPubnubConfig, dispatch: store.dispatch });
  WebSocketManager.subscribe({ channel, handler });
  return () => WebSocketManager.unsubscribe(channel);
}

/** Signs in with a code that the viewer enters on another device. */
export class CodeSignIn {
  private step: CodeStep | undefined;
  private code: DeviceCode | undefined;
  private isStopped = false;
  /** Settles with the key of a text that says why the sign-in failed, or with undefined after it succeeded. */
  private lastAttempt: Promise<string | undefined> = Promise.resolve('notTried');
  private redeemTimer: ReturnType<typeof setTimeout> | undefined;
  private release = noop;

  constructor(
    private readonly onStep: (step: CodeStep) => void,
    private readonly onError: (error: unknown) => void,
  ) {}

  /** Requests a new code. Tries to redeem the previous one first: the message that it was entered may have got lost. */
  async renew() {
    if (this.step?.name === 'asking') return;
    this.show({ name: 'asking' });
    if (this.code && !(await this.redeem())) return;
    try {
      const code = await requestPin();
      if (this.isStillAsking()) this.use(code);
    } catch (error) {
      console.warn('No code to sign in with', error);
      this.onError(error);
      if (this.isStillAsking()) this.fail(getErrorLabel(failureOf(error)));
    }
  }

  /** Called when the device leaves standby or is online again. It may have missed that the code was entered. */
  resume() {
    if (this.step?.name === 'failed') this.renew();
    this.tryToRedeem();
  }

  stop() {
    this.isStopped = true;
    this.release();
  }

  private show(step: CodeStep) {
    this.step = step;
    if (!this.isStopped) this.onStep(step);
  }

  private fail(problem: string) {
    this.show({ name: 'failed', problem });
  }

  /** False if the screen was closed, or if the previous code was entered at the last moment. */
  private isStillAsking() {
    return !this.isStopped && this.step?.name === 'asking';
  }

  private use(code: DeviceCode) {
    this.release();
    const previous = this.code;
    this.code = code;
    const endTime = Date.now() + CountdownExpiration.EXPIRATION_TIME;
    const isExpired = startDelay(CountdownExpiration.EXPIRATION_TIME);
    const stopListening = listenTo(code.anchor, this.handleMessage);
    const stopWatch = everySecond(() => {
      if (this.step?.name === 'code' && isExpired()) this.renew();
    });
    let previousCodeAttempts = previous ? PREVIOUS_CODE_ATTEMPTS : 0;
    const attempts = setInterval(() => {
      if (previousCodeAttempts-- > 0) this.tryToRedeem(previous);
      this.tryToRedeem();
    }, ATTEMPT_INTERVAL_MS);
    this.release = () => {
      stopListening();
      stopWatch();
      clearInterval(attempts);
      clearTimeout(this.redeemTimer);
    };
    this.show({ name: 'code', pin: code.pin, endTime });
  }

  private readonly handleMessage: MessageHandler = (event) => {
    const { status, redeemInMillis } = readMessage<CodeMessage>(event) ?? {};
    const isNews = status === 'connected' && this.step?.name !== 'entered';
    if (isNews) this.show({ name: 'entered' });
    if (isNews || redeemInMillis) this.redeemIn(redeemInMillis || DEFAULT_REDEEM_DELAY_MS);
  };

  private redeemIn(milliseconds: number) {
    clearTimeout(this.redeemTimer);
    this.redeemTimer = setTimeout(async () => {
      const problem = await this.redeem();
      if (problem) this.fail(problem);
    }, milliseconds);
  }

  private tryToRedeem(code = this.code) {
    if (this.step?.name === 'code') this.redeem(code);
  }

  /**
   * Signs in with a code, unless the pending attempt succeeds. Returns the key of a text that says why the sign-in
   * failed. After a success the client continues by itself.
   */
  private redeem(code = this.code) {
    const { anchor = '', pin = '' } = code ?? {};
    this.lastAttempt = this.lastAttempt.then(
      (problem) => problem && $authentication.loginWithAnchor(anchor, pin),
    );
    return this.lastAttempt;
  }
}
