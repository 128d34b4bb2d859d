import type { JSHandle } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { eventsStarting } from '../demo/catalogue/events';
import { channels, films } from '../demo/catalogue/titles';
import { DAY, HOUR, SECOND } from '../demo/core/clock';
import { ticketTo } from '../demo/media/tickets';
import { startDemo } from '../demo/server';
import type { NativePlayer } from '../src/platform/player/contract';
import type { Shown } from './pages/player';
import { openModules } from './television';

/** What a player reports when a video begins by itself. */
export const begun = ['onLoad', 'onReadyForDisplay', 'onPlaybackRateChange 1'];

type Scene = typeof import('./pages/player');

const [match] = eventsStarting(Date.now() - HOUR, Date.now());

const places = {
  film: `vod/${films[0]?.id}`,
  /** A live event that can come to its end. */
  match: `live/${match?.id}`,
  /** The same with all of it to go back to. */
  wholeMatch: `dvr/${match?.id}`,
  /** Only the last two minutes can be seen again. */
  live: `live/${channels[0]?.eventId}`,
  /** Live, with hours to go back to. */
  hours: `dvr/${channels[0]?.eventId}`,
};
const files = { hls: 'main.m3u8', 'hls-spare': 'main.m3u8', dash: 'main.mpd', texts: '' };

/** The set's player alone on the screen, with a service of its own behind it; see pages/player.tsx. */
export async function openPlayer({ direction = 'ltr' } = {}) {
  const demo = await startDemo();
  onTestFinished(demo.close);
  const set = await openModules();
  await set.page.evaluate((kept) => localStorage.setItem('textDirection', kept), direction);
  await set.page.goto(new URL('/test/pages/player.html', set.page.url()).href);
  const scene = (await set.page.evaluateHandle(
    `import('/test/pages/player.tsx')`,
  )) as JSHandle<Scene>;
  /** What the player reported so far. */
  const told = () => scene.evaluate(({ told }) => told);
  return {
    ...set,
    demo,
    scene,
    /** The address of one of the demo's streams. */
    address(place: keyof typeof places, format: keyof typeof files = 'hls', file = files[format]) {
      const ticket = ticketTo(places[place], demo.world, DAY);
      return `${demo.address}/media/${format}/${places[place]}/${ticket}/${file}`;
    },
    /** Moves the clock of the service to so many seconds before the end of the match. */
    goToEnd: (seconds: number) =>
      demo.world.clock.forward((match?.end ?? 0) - seconds * SECOND - demo.world.clock.now()),
    show: (shown?: Shown) => scene.evaluate(({ show }, shown) => show(shown), shown),
    /** Shows a film from where the viewer left it, as the client does. */
    resume: (uri: string, seconds: number) =>
      scene.evaluate(
        ({ show, player }, [uri, seconds]) => {
          show({ source: { uri } });
          player.current?.seekToResume(seconds);
        },
        [uri, seconds] as const,
      ),
    setNativeProps: (props: Parameters<NativePlayer['setNativeProps']>[0]) =>
      scene.evaluate(({ player }, props) => player.current?.setNativeProps(props), props),
    seekTo: (seconds: number) =>
      scene.evaluate(({ player }, seconds) => player.current?.seekTo(seconds), seconds),

    position: () => set.page.$eval('video', ({ currentTime }) => currentTime),
    isPaused: () => set.page.$eval('video', ({ paused }) => paused),
    told,
    /** The same in short and without the progress: "onPlaybackRateChange 1". */
    reports: async () =>
      (await told())
        .filter(({ name }) => name !== 'onProgress')
        .map(({ name, report }) => [name, ...Object.values(report ?? {})].join(' ')),
    /** The files of streams that it asked for. */
    asked: () =>
      demo.world.log.entries.map(({ path }) => path).filter((path) => path.startsWith('/media/')),
  };
}
