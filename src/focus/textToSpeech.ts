import { noop } from '../foundation/values';
import { device } from '../platform/device';

export const TTS_EVENTS = { END_EVENT: 'end', ERROR_EVENT: 'error' } as const;
type SpeechEvent = (typeof TTS_EVENTS)[keyof typeof TTS_EVENTS];

export interface Utterance {
  text: string;
  lang?: string;
  addEventListener(type: SpeechEvent, listener: (event: unknown) => void): void;
  removeEventListener(type: SpeechEvent, listener: (event: unknown) => void): void;
}

/** The speech engine of a device, with the interface of the browser's `speechSynthesis`. */
export interface SpeechEngine {
  speaking: boolean;
  pending: boolean;
  speak(utterance: Utterance): void;
  cancel(): void;
  pause(): void;
  resume(): void;
}

interface SpeakOptions {
  /** Whether the text stays in the queue when speech is cancelled. */
  forceRead?: boolean;
  /** Whether the text is spoken before all waiting texts without this option. */
  readFirst?: boolean;
}

interface QueueItem extends SpeakOptions {
  text: Utterance;
  callback?: () => void;
  justAdded: boolean;
}

type Timer = ReturnType<typeof setTimeout> | undefined;

/** Delay before each text, so that the labels of controls that the focus only passes aren't spoken. */
const SPEAK_DELAY_MS = 300;

const languages: Record<string, string> = {
  ar: 'Arabic',
  cs: 'Czech',
  da: 'Danish',
  de: 'German',
  el: 'Greek',
  en: 'English',
  eo: 'Esperanto',
  es: 'Spanish',
  et: 'Estonian',
  fi: 'Finnish',
  fr: 'French',
  he: 'Hebrew',
  hi: 'Hindi',
  hu: 'Hungarian',
  id: 'Indonesian',
  it: 'Italian',
  ja: 'Japanese',
  ko: 'Korean',
  la: 'Latin',
  lt: 'Lithuanian',
  lv: 'Latvian',
  nb: 'Norwegian Bokmal',
  nl: 'Dutch',
  nn: 'Norwegian Nynorsk',
  no: 'Norwegian',
  pl: 'Polish',
  pt: 'Portuguese',
  ro: 'Romanian',
  ru: 'Russian',
  sk: 'Slovak',
  sl: 'Slovenian',
  sq: 'Albanian',
  sr: 'Serbian',
  sv: 'Swedish',
  th: 'Thai',
  tr: 'Turkish',
  zh: 'Chinese',
};

/**
 * Speaks one text after another. While `isEnabled` is false, nothing is spoken, and callbacks are
 * called at once.
 */
export class GenericTextToSpeech {
  queue: QueueItem[] = [];
  processingItem = false;
  currentLabel?: QueueItem;
  synth?: SpeechEngine;
  processQueueTimeout: Timer;
  pendingTimeout: Timer;
  speakingTimeout: Timer;

  readonly EndEvent = TTS_EVENTS.END_EVENT;
  readonly ErrorEvent = TTS_EVENTS.ERROR_EVENT;

  get isEnabled(): boolean {
    return false;
  }
  get isSpeaking() {
    return this.synth?.speaking;
  }
  get isPending() {
    return this.synth?.pending;
  }

  /**
   * Returns the text in the form that the speech engine expects. The subclass for a speech engine
   * overrides this method.
   */
  getTextToSpeechObject(text: string): Utterance {
    return { text, addEventListener: noop, removeEventListener: noop };
  }

  speak(text: string, callback?: () => void, options: SpeakOptions = {}) {
    if (!this.isEnabled) {
      callback?.();
      return;
    }
    this.addToQueue(this.createQueueItem(text, callback, options));
    // Check `currentLabel`, not `isSpeaking`, which can stay true for a moment after a text was
    // cancelled. The queue has to be started in that case as well.
    if (!this.currentLabel) this.processQueue();
  }

  getLang(): string | undefined {
    const [language = ''] = device.language.split('-');
    return languages[language] && `${language}-${languages[language]}`;
  }

  createQueueItem(text: string, callback?: () => void, options: SpeakOptions = {}): QueueItem {
    const utterance = this.getTextToSpeechObject(text);
    utterance.lang = this.getLang();
    return { text: utterance, callback, ...options, justAdded: true };
  }

  addToQueue(item: QueueItem) {
    const isFirst = this.queue.map(({ readFirst }) => Boolean(readFirst));
    const place = item.readFirst ? isFirst.lastIndexOf(true) + 1 : this.queue.length;
    this.queue = [...this.queue.slice(0, place), item, ...this.queue.slice(place)];
  }

  emptyQueue() {
    for (const { callback } of this.queue) callback?.();
    this.queue = this.queue.filter(({ forceRead }) => forceRead);
  }

  processQueue() {
    clearTimeout(this.processQueueTimeout);
    this.processQueueTimeout = setTimeout(() => this.speakNext(), SPEAK_DELAY_MS);
  }

  private speakNext() {
    if (!this.synth || this.isSpeaking || this.processingItem) return;
    const [item, ...rest] = this.queue;
    if (!item) return;
    this.processingItem = true;
    this.queue = rest;
    this.currentLabel = item;
    if (item.justAdded) {
      item.justAdded = false;
      item.text.addEventListener(this.EndEvent, this.onSpeechEnd);
      item.text.addEventListener(this.ErrorEvent, this.onSpeechError);
      if (item.text.text) this.synth.speak(item.text);
      else this.onSpeechDone();
    }
    this.processingItem = false;
  }

  readonly onSpeechEnd = (_event?: unknown) => this.onSpeechDone();
  readonly onSpeechError = (_event?: unknown) => this.onSpeechDone();

  onSpeechDone() {
    this.cleanCurrentLabel();
    if (this.isEnabled) this.processQueue();
  }

  cleanCurrentLabel() {
    const label = this.currentLabel;
    if (!label) return;
    this.currentLabel = undefined;
    label.text.removeEventListener(this.EndEvent, this.onSpeechEnd);
    label.text.removeEventListener(this.ErrorEvent, this.onSpeechError);
    label.callback?.();
  }

  cancel() {
    this.emptyQueue();
    if (this.isEnabled && this.isPending) {
      clearTimeout(this.pendingTimeout);
      this.pendingTimeout = setTimeout(() => this.synth?.resume(), 0);
    }
    if (this.isEnabled && this.isSpeaking) {
      clearTimeout(this.speakingTimeout);
      this.speakingTimeout = setTimeout(() => this.synth?.cancel(), 0);
    }
    this.cleanCurrentLabel();
  }

  pause() {
    this.synth?.pause();
  }
}

/** Speaks nothing yet: none of the supported devices provides a speech engine. */
export const TextToSpeech = new GenericTextToSpeech();
