import { DEFAULT_CONFIG } from '../src/webPlayer/engine/config/defaultConfig';
import { Player } from '../src/webPlayer/engine/core/Player';
import { addDashHandlerAsync } from '../src/webPlayer/engine/dash/addDashHandlerAsync';
import { addShakaHandlerAsync } from '../src/webPlayer/engine/shaka/addShakaHandlerAsync';

/** Begins to play an address, and gives what ends it. */
type Begin = (url: string) => () => unknown;

const element = document.getElementById('videoplayer') as HTMLElement;

function newVideo() {
  const video = document.createElement('video');
  video.autoplay = true;
  video.style.cssText = 'width: 100%; height: 100%';
  element.replaceChildren(video);
  return video;
}

/** What a page does that has nothing but an engine. */
const engines = {
  async dash(): Promise<Begin> {
    const { MediaPlayer } = await import('dashjs');
    return (url) => {
      const engine = MediaPlayer().create();
      engine.initialize(newVideo(), url, true);
      return () => engine.destroy();
    };
  },
  async shaka(): Promise<Begin> {
    const { default: shaka } = await import('shaka-player/dist/shaka-player.compiled-es2021.js');
    return (url) => {
      const engine = new shaka.Player();
      engine.attach(newVideo()).then(() => engine.load(url));
      return () => engine.destroy();
    };
  },
  async hls(): Promise<Begin> {
    const { default: Hls } = await import('hls.js');
    return (url) => {
      // With the same quality as in the player.
      const { defaultBandwidthEstimate } = DEFAULT_CONFIG;
      const engine = new Hls({ abrEwmaDefaultEstimate: defaultBandwidthEstimate });
      engine.loadSource(url);
      engine.attachMedia(newVideo());
      return () => engine.destroy();
    };
  },
};

const fragments = { dash: addDashHandlerAsync(), shaka: addShakaHandlerAsync(), hls: {} };

const playerWith =
  (name: keyof typeof fragments): Begin =>
  (url) => {
    const player = new Player(element.id, fragments[name]);
    player.load({ source: { url } });
    return () => player.destroy();
  };

/** Milliseconds from the order to play until the first picture. */
async function timeFirstPicture(begin: Begin, url: string) {
  const seen = new Promise((resolve) => {
    const follow = ({ target }: Event) =>
      (target as HTMLVideoElement).requestVideoFrameCallback(resolve);
    document.addEventListener('loadedmetadata', follow, { capture: true, once: true });
  });
  const begun = performance.now();
  const end = begin(url);
  await seen;
  const time = performance.now() - begun;
  await end();
  return time;
}

const engineAlone = (name: keyof typeof engines) => engines[name]();

Object.assign(globalThis, { bench: { engineAlone, playerWith, timeFirstPicture } });
