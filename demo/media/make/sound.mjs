import { execFileSync } from 'node:child_process';
import { dice } from './canvas.js';

export const RATE = 32_000;

const TURN = 2 * Math.PI;
const BEATS = 32;

/** Notes in half tones from the A below middle C: four chords a scene, and what lies under them. */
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

/** Sound that runs on over the end of the loop goes into its beginning, so that no seam is heard. */
function play(loop, start, seconds, sample) {
  const first = Math.round(start * RATE);
  const count = Math.round(seconds * RATE);
  for (let index = 0; index < count; index++) {
    loop[(first + index) % loop.length] += sample(index / RATE);
  }
}

function playPad(loop, start, length, note, size) {
  const tone = TURN * frequencyOf(note);
  play(loop, start, length + 2.4, (t) => {
    const rise = Math.min(t / 1.6, 1, (length + 2.4 - t) / 2.4);
    const wide = Math.sin(tone * 1.003 * t) + Math.sin(tone * 0.997 * t);
    return size * rise * (wide + 0.35 * Math.sin(2 * tone * t));
  });
}

function playPluck(loop, start, note, size) {
  const tone = TURN * frequencyOf(note);
  play(loop, start, 1.6, (t) => {
    const ring = Math.sin(tone * t) + 0.4 * Math.exp(-6 * t) * Math.sin(3 * tone * t);
    return size * Math.min(t * 300, 1) * Math.exp(-4 * t) * ring;
  });
}

function playDrum(loop, start, size) {
  play(
    loop,
    start,
    0.3,
    (t) => size * Math.exp(-16 * t) * Math.sin(TURN * (48 * t + 3 * (1 - Math.exp(-30 * t)))),
  );
}

/** Surf, tyres, rain or a crowd: noise between two pitches that swells and ebbs. */
function addNoise(loop, { low, high, size, waves }) {
  const roll = dice(1);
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

/** The music of a scene, as samples of a loop. */
export function musicOf(scene, seconds) {
  const { chords, pluck, beat = 0, noise } = scores[scene];
  const loop = new Float64Array(seconds * RATE);
  const second = seconds / BEATS;
  const length = seconds / chords.length;
  chords.forEach((chord, part) => {
    for (const note of chord) playPad(loop, part * length, length, note, 0.03);
    for (let step = 0; step < 16; step++) {
      const note = chord[1 + ((step * 2 + (step >> 2)) % 3)] + (step % 5 === 3 ? 24 : 12);
      playPluck(loop, part * length + (step * second) / 2, note, 0.075 * pluck);
    }
    for (let count = 0; count < 8; count += 2) {
      playDrum(loop, part * length + count * second, 0.22 * beat);
    }
  });
  addNoise(loop, noise);
  return loop;
}

/** One sentence as samples, spoken as if over a small radio. */
function speechOf(text, language) {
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
    ['-v', 'error', '-i', '-', '-af', radio, '-ar', RATE, '-ac', 1, '-f', 'f32le', '-'].map(String),
    { input: spoken, maxBuffer: 2 ** 28 },
  );
  return new Float32Array(
    samples.buffer.slice(samples.byteOffset, samples.byteOffset + samples.length),
  );
}

/** The sound of a scene in one language: its music, and the words over it. */
export function soundOf(music, words, language) {
  const loop = Float32Array.from(music);
  for (const { from, to, [language]: text } of words) {
    const speech = speechOf(text, language);
    if (speech.length / RATE > to - from + 0.9) {
      throw new Error(
        `"${text}" takes ${(speech.length / RATE).toFixed(1)} s, longer than its subtitle`,
      );
    }
    speech.forEach((sample, index) => {
      loop[(Math.round(from * RATE) + index) % loop.length] += 0.5 * sample;
    });
  }
  return loop.map((sample) => Math.tanh(sample));
}
