import { execFileSync } from 'node:child_process';
import { createRandom } from './canvas.js';

export const SAMPLE_RATE = 32_000;

const TURN = 2 * Math.PI;
const BEATS_PER_CLIP = 32;

/** The music of each scene. The notes of its four chords are in semitones from the A below middle C. */
const scores = {
  coast: {
    chords: [
      [-9, 3, 7, 10],
      [-12, 0, 3, 7],
      [-4, 3, 8, 12],
      [-2, 2, 5, 10],
    ],
    pluck: 0.5,
    noise: { low: 0.012, high: 0.09, size: 0.1, waves: 3 },
  },
  city: {
    chords: [
      [-12, 3, 7, 10],
      [-7, 2, 5, 8],
      [-4, 3, 7, 10],
      [-5, 2, 5, 11],
    ],
    pluck: 0.9,
    beat: 0.8,
    noise: { low: 0.008, high: 0.05, size: 0.04, waves: 10 },
  },
  mountains: {
    chords: [
      [-12, 0, 3, 7],
      [-16, -4, 0, 3],
      [-9, 3, 7, 10],
      [-14, -2, 2, 5],
    ],
    pluck: 0.25,
    noise: { low: 0.05, high: 0.4, size: 0.07, waves: 2 },
  },
  stadium: {
    chords: [
      [-12, 0, 4, 7],
      [-7, 5, 9, 12],
      [-3, 4, 9, 12],
      [-5, 2, 7, 11],
    ],
    pluck: 0.4,
    beat: 0.9,
    noise: { low: 0.03, high: 0.2, size: 0.16, waves: 2 },
  },
  ring: {
    chords: [
      [-12, 0, 3, 7],
      [-4, 3, 8, 12],
      [-7, 5, 8, 12],
      [-5, 2, 7, 11],
    ],
    pluck: 0.45,
    beat: 1.1,
    noise: { low: 0.02, high: 0.14, size: 0.13, waves: 4 },
  },
};

const frequencyOf = (note) => 220 * 2 ** (note / 12);

/**
 * Adds a sound to a loop. If the sound is too long, it continues at the beginning of the loop, so that
 * no cut can be heard when the loop repeats.
 */
function addSound(loop, start, seconds, sample) {
  const first = Math.round(start * SAMPLE_RATE);
  const count = Math.round(seconds * SAMPLE_RATE);
  for (let index = 0; index < count; index++) {
    loop[(first + index) % loop.length] += sample(index / SAMPLE_RATE);
  }
}

function addPad(loop, start, length, note, size) {
  const tone = TURN * frequencyOf(note);
  addSound(loop, start, length + 2.4, (t) => {
    const rise = Math.min(t / 1.6, 1, (length + 2.4 - t) / 2.4);
    const wide = Math.sin(tone * 1.003 * t) + Math.sin(tone * 0.997 * t);
    return size * rise * (wide + 0.35 * Math.sin(2 * tone * t));
  });
}

function addPluck(loop, start, note, size) {
  const tone = TURN * frequencyOf(note);
  addSound(loop, start, 1.6, (t) => {
    const ring = Math.sin(tone * t) + 0.4 * Math.exp(-6 * t) * Math.sin(3 * tone * t);
    return size * Math.min(t * 300, 1) * Math.exp(-4 * t) * ring;
  });
}

function addDrum(loop, start, size) {
  addSound(
    loop,
    start,
    0.3,
    (t) => size * Math.exp(-16 * t) * Math.sin(TURN * (48 * t + 3 * (1 - Math.exp(-30 * t)))),
  );
}

/** Adds the background noise of a scene, such as surf or a crowd, which becomes louder and quieter. */
function addNoise(loop, { low, high, size, waves }) {
  const roll = createRandom(1);
  const noise = Float64Array.from(loop, () => roll() * 2 - 1);
  let [slow, fast] = [0, 0];
  for (let round = 0; round < 2; round++) {
    for (let index = 0; index < loop.length; index++) {
      fast += high * (noise[index] - fast);
      slow += low * (fast - slow);
      const swell = 0.62 - 0.38 * Math.cos((TURN * waves * index) / loop.length);
      if (round === 1) loop[index] += (size / Math.sqrt(high)) * swell * (fast - slow);
    }
  }
}

/** Returns the music of a scene as audio samples that can be repeated. */
export function createMusic(scene, seconds) {
  const { chords, pluck, beat = 0, noise } = scores[scene];
  const loop = new Float64Array(seconds * SAMPLE_RATE);
  const second = seconds / BEATS_PER_CLIP;
  const length = seconds / chords.length;
  chords.forEach((chord, part) => {
    for (const note of chord) addPad(loop, part * length, length, note, 0.03);
    for (let step = 0; step < 16; step++) {
      const note = chord[1 + ((step * 2 + (step >> 2)) % 3)] + (step % 5 === 3 ? 24 : 12);
      addPluck(loop, part * length + (step * second) / 2, note, 0.075 * pluck);
    }
    for (let count = 0; count < 8; count += 2) {
      addDrum(loop, part * length + count * second, 0.22 * beat);
    }
  });
  addNoise(loop, noise);
  return loop;
}

/** Returns a spoken sentence as audio samples. It sounds like a voice from a small radio. */
function createSpeech(text, language) {
  const voice = { en: 'en-gb', de: 'de' }[language];
  const spoken = execFileSync('espeak-ng', [
    '-v',
    voice,
    '-s',
    '142',
    '-p',
    '38',
    '--stdout',
    text,
  ]);
  const radio = 'highpass=f=260,lowpass=f=3600,acompressor=threshold=0.1:ratio=4:makeup=2';
  const samples = execFileSync(
    'ffmpeg',
    ['-v', 'error', '-i', '-', '-af', radio, '-ar', SAMPLE_RATE, '-ac', 1, '-f', 'f32le', '-'].map(
      String,
    ),
    { input: spoken, maxBuffer: 2 ** 28 },
  );
  return new Float32Array(
    samples.buffer.slice(samples.byteOffset, samples.byteOffset + samples.length),
  );
}

/**
 * Returns the sound of a scene in one language as audio samples: the music with the spoken sentences.
 */
export function createSound(music, words, language) {
  const loop = Float32Array.from(music);
  for (const { from, to, [language]: text } of words) {
    const speech = createSpeech(text, language);
    if (speech.length / SAMPLE_RATE > to - from + 0.9) {
      throw new Error(
        `"${text}" takes ${(speech.length / SAMPLE_RATE).toFixed(1)} s, longer than its subtitle`,
      );
    }
    speech.forEach((sample, index) => {
      loop[(Math.round(from * SAMPLE_RATE) + index) % loop.length] += 0.5 * sample;
    });
  }
  return loop.map((sample) => Math.tanh(sample));
}
