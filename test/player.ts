import { onTestFinished } from 'vitest';
import { SECOND } from '../demo/core/clock';
import { startDemo } from '../demo/server';
import type { NativePlayer } from '../src/platform/player/contract';
import type { Shown } from './pages/player';
import { runInPage } from './runInPage';
import { createStreamUrls, match } from './streams';
import { openModules } from './television';

/** The events of a player when a video starts by itself, as returned by `getEventLog`. */
export const startEvents = ['onLoad', 'onReadyForDisplay', 'onPlaybackRateChange 1'];

/** The native player and the web player. Both implement `src/platform/player/contract.ts`. */
export const playerKinds = ['native', 'web'] as const;
type PlayerKind = (typeof playerKinds)[number];

type TestPage = typeof import('./pages/player');

/**
 * Opens pages/player.tsx, a page that contains only a player. The streams come from a demo service that
 * is started for this test.
 */
export async function openPlayer({
  direction = 'ltr',
  kind = 'native' as PlayerKind,
  /** Whether the test moves the page's clock with `page.clock`. */
  hasFakeClock = false,
} = {}) {
  const demo = await startDemo();
  onTestFinished(demo.close);
  const device = await openModules({ isIsolated: hasFakeClock });
  if (hasFakeClock) await device.page.clock.install();
  await device.page.evaluate((value) => localStorage.setItem('textDirection', value), direction);
  await device.page.goto(
    new URL(`/test/pages/player.html${kind === 'web' ? '?web' : ''}`, device.page.url()).href,
  );
  const testPage = await runInPage<TestPage>(device.page, `import('/test/pages/player.tsx')`);
  /** Returns the calls of the player's callbacks so far. */
  const getEvents = () => testPage.evaluate(({ events }) => events);
  return {
    ...device,
    demo,
    testPage,
    streamUrl: createStreamUrls(demo),
    /**
     * Moves the service's clock to this number of seconds before the end of the live event `match`. A
     * negative number moves it after the end.
     */
    moveClockToMatchEnd: (seconds: number) =>
      demo.world.clock.forward((match?.end ?? 0) - seconds * SECOND - demo.world.clock.now()),
    show: (shown?: Shown) => testPage.evaluate(({ show }, shown) => show(shown), shown),
    /** Displays a film and continues it at this position, as the client does. */
    resume: (uri: string, seconds: number, source: Shown['source'] = {}) =>
      testPage.evaluate(
        ({ show, player }, [source, seconds]) => {
          show({ source });
          player.current?.seekToResume(seconds);
        },
        [{ ...source, uri }, seconds] as const,
      ),
    setNativeProps: (props: Parameters<NativePlayer['setNativeProps']>[0]) =>
      testPage.evaluate(({ player }, props) => player.current?.setNativeProps(props), props),
    seekTo: (seconds: number) =>
      testPage.evaluate(({ player }, seconds) => player.current?.seekTo(seconds), seconds),

    /** Returns when the displayed part of a live stream was on air, in seconds since 1970. */
    airTime: () => testPage.evaluate(({ resumeState }) => Number(resumeState.airedAt) / 1000),
    position: () => device.page.$eval('video', ({ currentTime }) => currentTime),
    isPaused: () => device.page.$eval('video', ({ paused }) => paused),
    getEvents,
    /** Returns the player's events as texts such as "onPlaybackRateChange 1", without `onProgress`. */
    getEventLog: async () =>
      (await getEvents())
        .filter(({ name }) => name !== 'onProgress')
        .map(({ name, data }) => [name, ...Object.values(data ?? {})].join(' ')),
    /** Returns the paths of all files of streams that were requested. */
    getStreamRequests: () =>
      demo.world.log.entries.map(({ path }) => path).filter((path) => path.startsWith('/media/')),
  };
}
