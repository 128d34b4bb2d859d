/**
 * Draws and records the clips in `demo/media/clips`. Only needed after a change to the scenes, the
 * sounds or the words: `node demo/media/make/make.mjs [scene …]`, with Chromium, ffmpeg and
 * espeak-ng at hand, and Liberation Sans as the font, or the clock looks different in each clip.
 */
import { execFileSync, spawn } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { musicOf, RATE, soundOf } from './sound.mjs';

const SECONDS = 20;
const SEGMENT = 4;
const FRAMES = 25;
const SAMPLES_IN_FRAME = 1024;

const renditions = [
  { height: 720, quality: 28 },
  { height: 432, quality: 28 },
  { height: 216, quality: 28 },
];

const here = import.meta.dirname;
const words = JSON.parse(readFileSync(join(here, '../words.json'), 'utf8'));

const optionsIn = (text) => ['-v', 'error', '-y', ...text.trim().split(/\s+/)];

const ffmpeg = (folder, options, input) =>
  execFileSync('ffmpeg', optionsIn(options), { cwd: folder, input, maxBuffer: 2 ** 28 });

/** Segments that can follow each other in any order, also those of different clips. */
const fragments = `
  -movflags +frag_keyframe+delay_moov+default_base_moof+negative_cts_offsets
  -map_metadata -1 -fflags +bitexact`;

const MASTER = 'master.mkv';

function encodeVideo(folder, { height, quality }) {
  const distance = SEGMENT * FRAMES;
  ffmpeg(
    folder,
    `-i ${MASTER} -vf scale=-2:${height}:flags=lanczos,format=yuv420p
    -c:v libx264 -preset veryslow -tune animation -crf ${quality}
    -profile:v high -level:v 3.1 -refs 4 -flags:v +bitexact
    -g ${distance} -keyint_min ${distance} -sc_threshold 0
    -x264-params stitchable=1:open-gop=0 -video_track_timescale 12800
    -color_primaries bt709 -color_trc bt709 -colorspace bt709
    ${fragments} ${height}.mp4`,
  );
}

async function drawScene(scene, folder) {
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium',
  });
  const page = await browser.newPage();
  await page.route('http://scenes/**', (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname !== '/') return route.fulfill({ path: join(here, pathname) });
    return route.fulfill({ contentType: 'text/html', body: '<canvas></canvas>' });
  });
  await page.goto('http://scenes/');
  await page.evaluate(async (name) => {
    const { WIDTH, HEIGHT, clock } = await import('/canvas.js');
    const { [name]: draw } = await import(`/${name}.js`);
    const canvas = Object.assign(document.querySelector('canvas'), {
      width: WIDTH,
      height: HEIGHT,
    });
    const pen = canvas.getContext('2d');
    window.pictureAt = (t, seconds) => {
      draw(pen, t);
      clock(pen, t, seconds);
      return canvas.toDataURL('image/png').split(',')[1];
    };
  }, scene);

  const recorder = spawn(
    'ffmpeg',
    optionsIn(`-f image2pipe -framerate ${FRAMES} -i - -c:v ffv1 ${MASTER}`),
    { cwd: folder, stdio: ['pipe', 'inherit', 'inherit'] },
  );
  const recorded = new Promise((resolve) => recorder.on('close', resolve));
  for (let frame = 0; frame < SECONDS * FRAMES; frame++) {
    const t = frame / (SECONDS * FRAMES);
    const picture = await page.evaluate(
      ([t, seconds]) => window.pictureAt(t, seconds),
      [t, SECONDS],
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
    `-i ${MASTER} -vf fps=1/${SEGMENT}:start_time=0:round=up,scale=320:-2
    -start_number 0 -q:v 6 %d.jpg`,
  );
  rmSync(join(folder, MASTER));
}

/** The frames of an AAC stream with ADTS headers, which carry their length. */
function framesOf(stream) {
  const frames = [];
  for (let at = 0; at < stream.length; ) {
    const length = (stream.readUInt32BE(at + 3) >> 13) & 0x1fff;
    frames.push(stream.subarray(at, at + length));
    at += length;
  }
  return frames;
}

/**
 * A frame of AAC is heard through the one before it. So the loop is recorded three times over, and
 * what is kept is the middle, one frame later than it was put in.
 */
function recordSound(loop, folder, name) {
  const samples = Buffer.from(loop.buffer);
  const stream = ffmpeg(
    folder,
    `-f f32le -ar ${RATE} -ac 1 -i - -c:a aac -b:a 48k -f adts -`,
    Buffer.concat([samples, samples, samples]),
  );
  const count = (SECONDS * RATE) / SAMPLES_IN_FRAME;
  ffmpeg(
    folder,
    `-f aac -i - -c copy -bsf:a aac_adtstoasc ${fragments} -frag_duration ${SEGMENT * 1e6} ${name}.mp4`,
    Buffer.concat(framesOf(stream).slice(count + 1, 2 * count + 1)),
  );
}

const wanted = process.argv.slice(2);
for (const scene of wanted.length > 0 ? wanted : Object.keys(words)) {
  const folder = join(here, '../clips', scene);
  mkdirSync(folder, { recursive: true });
  const music = musicOf(scene, SECONDS);
  for (const language of ['en', 'de']) {
    recordSound(soundOf(music, words[scene], language), folder, language);
  }
  await drawScene(scene, folder);
  console.log(`${scene} is made`);
}
