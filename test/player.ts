import type { JSHandle } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { SECOND } from '../demo/core/clock';
import { startDemo } from '../demo/server';
import type { NativePlayer } from '../src/platform/player/contract';
import type { Shown } from './pages/player';
import { match, streamsOf } from './streams';
import { openModules } from './television';

/** What a player reports when a video begins by itself. */
export const begun = ['onLoad', 'onReadyForDisplay', 'onPlaybackRateChange 1'];

/** Sets that bring no player get the client's own, which keeps the same promises. */
export const owners = ['set', 'client'] as const;
type PlayerOwner = (typeof owners)[number];

type Scene = typeof import('./pages/player');

/** A player alone on the screen, with a service of its own behind it; see pages/player.tsx. */
export async function openPlayer({
  direction = 'ltr',
  of = 'set' as PlayerOwner,
  /** Whether the test moves the clock of the page, by `page.clock`. */
  hasFakeClock = false,
} = {}) {
  const demo = await startDemo();
  onTestFinished(demo.close);
  const set = await openModules({ isIsolated: hasFakeClock });
  if (hasFakeClock) await set.page.clock.install();
  await set.page.evaluate((kept) => localStorage.setItem('textDirection', kept), direction);
  await set.page.goto(
    new URL(`/test/pages/player.html${of === 'client' ? '?own' : ''}`, set.page.url()).href,
  );
  const scene = (await set.page.evaluateHandle(
    `import('/test/pages/player.tsx')`,
  )) as JSHandle<Scene>;
  /** What the player reported so far. */
  const told = () => scene.evaluate(({ told }) => told);
  return {
    ...set,
    demo,
    scene,
    address: streamsOf(demo),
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
