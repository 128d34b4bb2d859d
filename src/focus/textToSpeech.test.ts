/*
 * Checks the order, delay and cancelling of the speech queue without a real speech engine.
 * `Speech` is the queue under test, switched on and wired to a `FakeEngine` that keeps speaking
 * until a test ends the text. Since the queue waits on timers before it speaks, the tests advance
 * fake time and then compare what the engine has said with what still waits.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '../platform/device';
import {
  GenericTextToSpeech,
  type SpeechEngine,
  TextToSpeech,
  type Utterance,
} from './textToSpeech';

/** A speech engine that speaks each text until the test calls `end`. */
class FakeEngine implements SpeechEngine {
  said: string[] = [];
  current?: Utterance;
  pending = false;
  get speaking() {
    return Boolean(this.current);
  }
  speak(utterance: Utterance) {
    this.said.push(utterance.text);
    this.current = utterance;
  }
  end(event: 'end' | 'error' = 'end') {
    // There must be a current text, otherwise `dispatchEvent` fails on undefined. It is cleared
    // before the event, so that listeners already find the engine silent.
    const ended = this.current as unknown as EventTarget;
    this.current = undefined;
    ended.dispatchEvent(new Event(event));
  }
  cancel() {
    this.end('error');
  }
  pause() {}
  resume() {}
}

class Speech extends GenericTextToSpeech {
  override synth = new FakeEngine();
  override get isEnabled() {
    return true;
  }
  override getTextToSpeechObject(text: string) {
    // A real `EventTarget` lets the listeners that the queue adds receive the events from `end`.
    return Object.assign(new EventTarget(), { text }) as unknown as Utterance;
  }
}

let speech: Speech;
beforeEach(() => {
  vi.useFakeTimers();
  speech = new Speech();
});

/**
 * The text being spoken isn't included, because it leaves the queue when it starts.
 */
const waiting = () => speech.queue.map(({ text }) => text.text);

test('without an engine every text counts as spoken', () => {
  const done = vi.fn();
  TextToSpeech.speak('Hello', done);
  expect(done).toHaveBeenCalledOnce();
  expect(TextToSpeech.queue).toEqual([]);
});

test('texts are spoken one after another, whether or not they succeed', () => {
  const done = vi.fn();
  speech.speak('one', () => done('one'));
  speech.speak('two', () => done('two'));
  speech.speak('three');
  vi.advanceTimersByTime(299);
  expect(speech.synth.said).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(speech.synth.said).toEqual(['one']);
  speech.synth.end();
  expect(done.mock.calls).toEqual([['one']]);
  vi.advanceTimersByTime(300);
  speech.synth.end('error');
  vi.advanceTimersByTime(300);
  expect(done.mock.calls).toEqual([['one'], ['two']]);
  expect(speech.synth.said).toEqual(['one', 'two', 'three']);
});

test('texts with readFirst are spoken before the others, in the order in which they were added', () => {
  speech.speak('A');
  speech.speak('B', undefined, { readFirst: true });
  speech.speak('C');
  speech.speak('D', undefined, { readFirst: true });
  // B goes to index 0, as no text has `readFirst` yet. D goes to index 1, right after B.
  expect(waiting()).toEqual(['B', 'D', 'A', 'C']);
});

test('a new label interrupts the previous one and is spoken itself', () => {
  const done = vi.fn();
  speech.speak('old', done);
  vi.advanceTimersByTime(300);
  speech.cancel();
  speech.speak('new');
  expect(done).toHaveBeenCalledOnce();
  // The engine is cancelled after 0 ms and `new` starts at 300 ms, when the engine is silent
  // again.
  vi.advanceTimersByTime(300);
  expect(speech.synth.said).toEqual(['old', 'new']);
});

test('only texts with forceRead stay in the queue when speech is cancelled', () => {
  const done = vi.fn();
  speech.speak('A', () => done('A'), { forceRead: true });
  speech.speak('B', () => done('B'));
  speech.cancel();
  expect(done.mock.calls).toEqual([['A'], ['B']]);
  expect(waiting()).toEqual(['A']);
  // `cancel` leaves the timer started by `speak` running, so A needs no further call.
  vi.advanceTimersByTime(300);
  expect(speech.synth.said).toEqual(['A']);
});

test.each([
  ['pt-BR', 'pt-Portuguese'],
  ['nb', 'nb-Norwegian Bokmal'],
  ['tlh', undefined],
])('the language %s of the device is called %s by the speech engine', (language, spoken) => {
  vi.spyOn(device, 'language', 'get').mockReturnValue(language);
  expect(speech.getLang()).toBe(spoken);
});
