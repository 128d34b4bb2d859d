/**
 * Creates the clips in `demo/media/clips`, with their images, music and speech. This is only needed
 * after a change to the scenes, the sounds or `words.json`.
 *
 * Run `node demo/media/make/make.mjs [scene …]`. The script needs Chromium, ffmpeg, espeak-ng and the
 * font Liberation Sans. With another font, the clock in a new clip would look different than in the
 * other clips.
 */
import { execFileSync, spawn } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { findChromium } from '../../../scripts/chromium.mjs';
import { createMusic, createSound, SAMPLE_RATE } from './sound.mjs';

const CLIP_SECONDS = 20;
const SEGMENT_SECONDS = 4;
const FRAMES_PER_SECOND = 25;
const SAMPLES_PER_FRAME = 1024;

const renditions = [
  { height: 720, quality: 28 },
  { height: 432, quality: 28 },
  { height: 216, quality: 28 },
];

const here = import.meta.dirname;
const words = JSON.parse(readFileSync(join(here, '../words.json'), 'utf8'));

const parseOptions = (text) => ['-v', 'error', '-y', ...text.trim().split(/\s+/)];

const ffmpeg = (folder, options, input) =>
  execFileSync('ffmpeg', parseOptions(options), { cwd: folder, input, maxBuffer: 2 ** 28 });

/**
 * Options of ffmpeg for segments that can follow each other in any order, even if they belong to
 * different clips.
 */
const segmentOptions = `
  -movflags +frag_keyframe+delay_moov+default_base_moof+negative_cts_offsets
  -map_metadata -1 -fflags +bitexact`;

const MASTER = 'master.mkv';

function encodeVideo(folder, { height, quality }) {
  const framesPerSegment = SEGMENT_SECONDS * FRAMES_PER_SECOND;
  ffmpeg(
    folder,
    `-i ${MASTER} -vf scale=-2:${height}:flags=lanczos,format=yuv420p
    -c:v libx264 -preset veryslow -tune animation -crf ${quality}
    -profile:v high -level:v 3.1 -refs 4 -flags:v +bitexact
    -g ${framesPerSegment} -keyint_min ${framesPerSegment} -sc_threshold 0
    -x264-params stitchable=1:open-gop=0 -video_track_timescale 12800
    -color_primaries bt709 -color_trc bt709 -colorspace bt709
    ${segmentOptions} ${height}.mp4`,
  );
}

async function recordVideo(scene, folder) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage();
  await page.route('http://scenes/**', (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname !== '/') return route.fulfill({ path: join(here, pathname) });
    return route.fulfill({ contentType: 'text/html', body: '<canvas></canvas>' });
  });
  await page.goto('http://scenes/');
  await page.evaluate(async (name) => {
    const { WIDTH, HEIGHT, drawClock } = await import('/canvas.js');
    const { [name]: draw } = await import(`/${name}.js`);
    const canvas = Object.assign(document.querySelector('canvas'), {
      width: WIDTH,
      height: HEIGHT,
    });
    const pen = canvas.getContext('2d');
    window.pictureAt = (t, seconds) => {
      draw(pen, t);
      drawClock(pen, t, seconds);
      return canvas.toDataURL('image/png').split(',')[1];
    };
  }, scene);

  const recorder = spawn(
    'ffmpeg',
    parseOptions(`-f image2pipe -framerate ${FRAMES_PER_SECOND} -i - -c:v ffv1 ${MASTER}`),
    { cwd: folder, stdio: ['pipe', 'inherit', 'inherit'] },
  );
  const recorded = new Promise((resolve) => recorder.on('close', resolve));
  for (let frame = 0; frame < CLIP_SECONDS * FRAMES_PER_SECOND; frame++) {
    const t = frame / (CLIP_SECONDS * FRAMES_PER_SECOND);
    const picture = await page.evaluate(
      ([t, seconds]) => window.pictureAt(t, seconds),
      [t, CLIP_SECONDS],
    );
    if (!recorder.stdin.write(Buffer.from(picture, 'base64'))) {
      await new Promise((resolve) => recorder.stdin.once('drain', resolve));
    }
  }
  recorder.stdin.end();
  await recorded;
  await browser.close();

  for (const rendition of renditions) encodeVideo(folder, rendition);
  ffmpeg(
    folder,
    `-i ${MASTER} -vf fps=1/${SEGMENT_SECONDS}:start_time=0:round=up,scale=320:-2
    -start_number 0 -q:v 6 %d.jpg`,
  );
  rmSync(join(folder, MASTER));
}

/**
 * Returns the frames of an AAC stream. Each frame begins with an ADTS header, which contains its
 * length.
 */
function parseFrames(stream) {
  const frames = [];
  for (let at = 0; at < stream.length; ) {
    const length = (stream.readUInt32BE(at + 3) >> 13) & 0x1fff;
    frames.push(stream.subarray(at, at + length));
    at += length;
  }
  return frames;
}

/**
 * Encodes the sound of a clip so that it can be repeated without a gap. Decoders need the previous
 * frame for each AAC frame. So encode the sound three times in a row and keep only the middle. That
 * part begins one frame later, because the encoder delays the sound.
 */
function encodeSound(loop, folder, name) {
  const samples = Buffer.from(loop.buffer);
  const stream = ffmpeg(
    folder,
    `-f f32le -ar ${SAMPLE_RATE} -ac 1 -i - -c:a aac -b:a 48k -f adts -`,
    Buffer.concat([samples, samples, samples]),
  );
  const count = (CLIP_SECONDS * SAMPLE_RATE) / SAMPLES_PER_FRAME;
  ffmpeg(
    folder,
    `-f aac -i - -c copy -bsf:a aac_adtstoasc ${segmentOptions} -frag_duration ${SEGMENT_SECONDS * 1e6} ${name}.mp4`,
    Buffer.concat(parseFrames(stream).slice(count + 1, 2 * count + 1)),
  );
}

const scenes = process.argv.slice(2);
for (const scene of scenes.length > 0 ? scenes : Object.keys(words)) {
  const folder = join(here, '../clips', scene);
  mkdirSync(folder, { recursive: true });
  const music = createMusic(scene, CLIP_SECONDS);
  for (const language of ['en', 'de']) {
    encodeSound(createSound(music, words[scene], language), folder, language);
  }
  await recordVideo(scene, folder);
  console.log(`${scene} is made`);
}
