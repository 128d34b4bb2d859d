/*
 * Defines the page on which the engines are timed, in the web player and alone. It publishes
 * `bench` on the global object: `playerWith` and `engineAlone` each give a `Play` for an engine's
 * name, and `timeFirstFrame` runs that `Play` once and stops it. `engineAlone` gives a promise, as
 * it imports the library first, so the caller must await it to keep that import out of the
 * measured time.
 */
import { DEFAULT_CONFIG } from '../src/webPlayer/engine/config/defaultConfig';
import { Player } from '../src/webPlayer/engine/core/Player';
import { addDashHandlerAsync } from '../src/webPlayer/engine/dash/addDashHandlerAsync';
import { addShakaHandlerAsync } from '../src/webPlayer/engine/shaka/addShakaHandlerAsync';

/** Starts to play a URL and returns a function that stops it. */
type Play = (url: string) => () => unknown;

const element = document.getElementById('videoplayer') as HTMLElement;

function newVideo() {
  const video = document.createElement('video');
  video.autoplay = true;
  video.style.cssText = 'width: 100%; height: 100%';
  // Replaces the video of the previous run, so each run of an engine alone starts with a new
  // element.
  element.replaceChildren(video);
  return video;
}

/** The engines without the web player around them, as a reference. */
const engines = {
  async dash(): Promise<Play> {
    const { MediaPlayer } = await import('dashjs');
    return (url) => {
      const engine = MediaPlayer().create();
      engine.initialize(newVideo(), url, true);
      return () => engine.destroy();
    };
  },
  async shaka(): Promise<Play> {
    const { default: shaka } = await import('shaka-player/dist/shaka-player.compiled-es2021.js');
    return (url) => {
      const engine = new shaka.Player();
      engine.attach(newVideo()).then(() => engine.load(url));
      return () => engine.destroy();
    };
  },
  async hls(): Promise<Play> {
    const { default: Hls } = await import('hls.js');
    return (url) => {
      // Start with the same quality as the web player.
      const { defaultBandwidthEstimate } = DEFAULT_CONFIG;
      const engine = new Hls({ abrEwmaDefaultEstimate: defaultBandwidthEstimate });
      engine.loadSource(url);
      engine.attachMedia(newVideo());
      return () => engine.destroy();
    };
  },
};

/**
 * Created once when the page loads and shared by the players of all runs. HLS gets an empty
 * object, so no handler is added for it.
 */
const fragments = { dash: addDashHandlerAsync(), shaka: addShakaHandlerAsync(), hls: {} };

const playInPlayer =
  (name: keyof typeof fragments): Play =>
  (url) => {
    const player = new Player(element.id, fragments[name]);
    player.load({ source: { url } });
    return () => player.destroy();
  };

/** Returns the time from the start of playback to the first frame, in milliseconds. */
async function timeFirstFrame(play: Play, url: string) {
  const firstFrame = new Promise((resolve) => {
    const waitForFrame = ({ target }: Event) =>
      (target as HTMLVideoElement).requestVideoFrameCallback(resolve);
    // Listen before playback starts, or the event could be missed. Media events don't bubble, so
    // the document only receives them while capturing.
    document.addEventListener('loadedmetadata', waitForFrame, { capture: true, once: true });
  });
  const startedAt = performance.now();
  const stop = play(url);
  await firstFrame;
  const time = performance.now() - startedAt;
  // Wait for the engine to shut down after taking the time, so that stopping isn't measured.
  await stop();
  return time;
}

const engineAlone = (name: keyof typeof engines) => engines[name]();

Object.assign(globalThis, { bench: { engineAlone, playerWith: playInPlayer, timeFirstFrame } });
