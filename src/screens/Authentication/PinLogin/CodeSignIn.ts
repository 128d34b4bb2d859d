import { problemOf } from '../../../alerts/problemOf';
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
  /** So many milliseconds a code is valid. */
  EXPIRATION_TIME: 270_000,
  /** So many before its end, the viewer sees that it ends. */
  EXPIRATION_THRESHOLD: 60_000,
};

export type CodeStep =
  | { name: 'asking' }
  | { name: 'code'; pin: string; endTime: number }
  /** On the other device, the viewer has done all there is to do. */
  | { name: 'entered' }
  /** With the key of a text that says why. */
  | { name: 'failed'; problem: string };

/** The service may say when to redeem the code in a message of its own, which may get lost. */
const LONGEST_WAIT = 10_000;

/** That the code was entered may not be heard at all, and the service soon forgets it. */
const BETWEEN_TRIES = 20_000;

/** Number of tries, over a minute, that include the previous code: the viewer may still be entering it. */
const PREVIOUS_CODE_TRIES = 3;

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
  private isOver = false;
  /** The key of a text, or nothing once the set was let in. */
  private lastTry: Promise<string | undefined> = Promise.resolve('notTried');
  private redeemTimer: ReturnType<typeof setTimeout> | undefined;
  private letGo = noop;

  constructor(
    private readonly onStep: (step: CodeStep) => void,
    private readonly onError: (error: unknown) => void,
  ) {}

  /** Asks for a code. The one before is tried first: that it was entered may not have been heard. */
  async renew() {
    if (this.step?.name === 'asking') return;
    this.show({ name: 'asking' });
    if (this.code && !(await this.redeem())) return;
    try {
      const code = await requestPin();
      if (this.isStillAsking()) this.take(code);
    } catch (error) {
      console.warn('No code to sign in with', error);
      this.onError(error);
      if (this.isStillAsking()) this.fail(problemOf(failureOf(error)));
    }
  }

  /** The set slept or was offline, and may have missed what happened to the code. */
  comeBack() {
    if (this.step?.name === 'failed') this.renew();
    this.tryQuietly();
  }

  end() {
    this.isOver = true;
    this.letGo();
  }

  private show(step: CodeStep) {
    this.step = step;
    if (!this.isOver) this.onStep(step);
  }

  private fail(problem: string) {
    this.show({ name: 'failed', problem });
  }

  /** The code before may have been entered at the last moment. */
  private isStillAsking() {
    return !this.isOver && this.step?.name === 'asking';
  }

  private take(code: DeviceCode) {
    this.letGo();
    const previous = this.code;
    this.code = code;
    const endTime = Date.now() + CountdownExpiration.EXPIRATION_TIME;
    const isExpired = startDelay(CountdownExpiration.EXPIRATION_TIME);
    const stopListening = listenTo(code.anchor, this.hear);
    const stopWatch = everySecond(() => {
      if (this.step?.name === 'code' && isExpired()) this.renew();
    });
    let previousCodeTries = previous ? PREVIOUS_CODE_TRIES : 0;
    const tries = setInterval(() => {
      if (previousCodeTries-- > 0) this.tryQuietly(previous);
      this.tryQuietly();
    }, BETWEEN_TRIES);
    this.letGo = () => {
      stopListening();
      stopWatch();
      clearInterval(tries);
      clearTimeout(this.redeemTimer);
    };
    this.show({ name: 'code', pin: code.pin, endTime });
  }

  private readonly hear: MessageHandler = (event) => {
    const { status, redeemInMillis } = readMessage<CodeMessage>(event) ?? {};
    const isNews = status === 'connected' && this.step?.name !== 'entered';
    if (isNews) this.show({ name: 'entered' });
    if (isNews || redeemInMillis) this.redeemIn(redeemInMillis || LONGEST_WAIT);
  };

  private redeemIn(milliseconds: number) {
    clearTimeout(this.redeemTimer);
    this.redeemTimer = setTimeout(async () => {
      const problem = await this.redeem();
      if (problem) this.fail(problem);
    }, milliseconds);
  }

  private tryQuietly(code = this.code) {
    if (this.step?.name === 'code') this.redeem(code);
  }

  /**
   * Gives the key of a text when the set was not let in; otherwise the client goes on by itself. The
   * try before may have come before the code was entered, so its refusal does not count for this one.
   */
  private redeem(code = this.code) {
    const { anchor = '', pin = '' } = code ?? {};
    this.lastTry = this.lastTry.then(
      (problem) => problem && $authentication.loginWithAnchor(anchor, pin),
    );
    return this.lastTry;
  }
}
