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
  /**
   * Time in milliseconds after which a displayed code is replaced with a new one. The previous code can
   * still be entered for about a minute.
   */
  EXPIRATION_TIME: 270_000,
  /** Remaining time in milliseconds at which the countdown appears. */
  EXPIRATION_THRESHOLD: 60_000,
};

export type CodeStep =
  | { name: 'requesting' }
  | { name: 'code'; pin: string; endTime: number }
  /** The viewer has entered the code on the other device. */
  | { name: 'entered' }
  /** `problem` is the label key of the error message. */
  | { name: 'failed'; problem: string };

/**
 * Delay before the client signs in with an entered code, unless a message of the service specifies
 * another delay.
 */
const DEFAULT_REDEEM_DELAY_MS = 10_000;

/**
 * Interval at which the client tries to redeem the displayed code, in case the message that the viewer
 * has entered the code gets lost.
 */
const ATTEMPT_INTERVAL_MS = 20_000;

/**
 * Number of attempts to sign in with the previous code after a new one is displayed. The viewer may
 * still be entering the previous code.
 */
const PREVIOUS_CODE_ATTEMPTS = 3;

interface CodeMessage {
  status: string;
  redeemInMillis: number;
}

function subscribe(anchor: string, handler: MessageHandler) {
  const store = getStore();
  if (!store) return noop;
  const channel = `${pubnubChannels.pinLogin()}-${anchor}`;
  WebSocketManager.setup({ pubnubConfig: pinLoginPubnubConfig, dispatch: store.dispatch });
  WebSocketManager.subscribe({ channel, handler });
  return () => WebSocketManager.unsubscribe(channel);
}

/** Displays a code and signs in as soon as the viewer has entered the code on another device. */
export class CodeSignIn {
  private step: CodeStep | undefined;
  private code: DeviceCode | undefined;
  private isStopped = false;
  /**
   * The latest attempt to sign in with a code. Resolves to undefined if the viewer is signed in, or
   * else to the label key of the error. The initial value counts as a failed attempt, so that `redeem`
   * starts the first one.
   */
  private lastAttempt: Promise<string | undefined> = Promise.resolve('notTried');
  private redeemTimer: ReturnType<typeof setTimeout> | undefined;
  private dispose = noop;

  constructor(
    private readonly onStep: (step: CodeStep) => void,
    private readonly onError: (error: unknown) => void,
  ) {}

  /**
   * Tries to sign in with the current code, because the message that the viewer has entered it may have
   * been lost. If this fails, requests a new code.
   */
  async renew() {
    if (this.step?.name === 'requesting') return;
    this.show({ name: 'requesting' });
    if (this.code && !(await this.redeem())) return;
    try {
      const code = await requestPin();
      if (this.needsNewCode()) this.activate(code);
    } catch (error) {
      console.warn('The code for signing in could not be loaded', error);
      this.onError(error);
      if (this.needsNewCode()) this.fail(getErrorLabel(failureOf(error)));
    }
  }

  /** Called when the client becomes active again or the device is online again. */
  resume() {
    // After an error, replace the code. While a code is displayed, try to sign in with it: the message
    // that the viewer has entered the code may have been lost.
    if (this.step?.name === 'failed') this.renew();
    this.tryToRedeem();
  }

  stop() {
    this.isStopped = true;
    this.dispose();
  }

  private show(step: CodeStep) {
    this.step = step;
    if (!this.isStopped) this.onStep(step);
  }

  private fail(problem: string) {
    this.show({ name: 'failed', problem });
  }

  /**
   * Whether a new code is still needed. It isn't if the screen was closed, or if the previous code was
   * entered in the meantime.
   */
  private needsNewCode() {
    return !this.isStopped && this.step?.name === 'requesting';
  }

  private activate(code: DeviceCode) {
    this.dispose();
    const previous = this.code;
    this.code = code;
    const endTime = Date.now() + CountdownExpiration.EXPIRATION_TIME;
    const isExpired = startDelay(CountdownExpiration.EXPIRATION_TIME);
    const stopListening = subscribe(code.anchor, this.handleMessage);
    const stopTimer = everySecond(() => {
      if (this.step?.name === 'code' && isExpired()) this.renew();
    });
    let previousCodeAttempts = previous ? PREVIOUS_CODE_ATTEMPTS : 0;
    const attempts = setInterval(() => {
      if (previousCodeAttempts-- > 0) this.tryToRedeem(previous);
      this.tryToRedeem();
    }, ATTEMPT_INTERVAL_MS);
    this.dispose = () => {
      stopListening();
      stopTimer();
      clearInterval(attempts);
      clearTimeout(this.redeemTimer);
    };
    this.show({ name: 'code', pin: code.pin, endTime });
  }

  private readonly handleMessage: MessageHandler = (event) => {
    const { status, redeemInMillis } = readMessage<CodeMessage>(event) ?? {};
    const isFirstMessage = status === 'connected' && this.step?.name !== 'entered';
    if (isFirstMessage) this.show({ name: 'entered' });
    const delay = Number(redeemInMillis) || undefined;
    if (isFirstMessage || delay) this.scheduleRedeem(delay ?? DEFAULT_REDEEM_DELAY_MS);
  };

  private scheduleRedeem(milliseconds: number) {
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
   * Waits for the previous attempt to sign in, and signs in with this code if that attempt has failed.
   * Returns the label key of the error, or undefined if the viewer is signed in. Sends nothing if the
   * screen was closed meanwhile.
   */
  private redeem(code = this.code) {
    const { anchor = '', pin = '' } = code ?? {};
    this.lastAttempt = this.lastAttempt.then((problem) =>
      problem && !this.isStopped ? $authentication.loginWithAnchor(anchor, pin) : problem,
    );
    return this.lastAttempt;
  }
}
