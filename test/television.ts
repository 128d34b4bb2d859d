import { setTimeout } from 'node:timers/promises';
import { type BrowserContext, chromium, type Page } from 'playwright-core';
import { beforeAll, inject, onTestFinished } from 'vitest';
import { environmentOf } from '../config/environment';
import { demoSettings } from '../demo/core/secrets';
import { startDemo } from '../demo/server';
import { findChromium, televisionArguments } from '../scripts/chromium.mjs';
import { avoidDoublePresses } from './keys';
import { runInPage } from './runInPage';
import type { BuiltPlatform } from './setup';

/**
 * Physical pixels for each CSS pixel. Pages are rendered at half their size, because the tests render
 * without a GPU. The layout stays the same.
 */
const SCALE = 0.5;

const fastArgs = [
  `--force-device-scale-factor=${SCALE}`,
  // Without hinting, texts have the same width at each scale.
  '--font-render-hinting=none',
  // Skip optimising compilers: a page is closed before their work pays off.
  '--js-flags=--no-opt,--no-maglev',
];

/** The browser for all test files that a worker runs. It closes when the worker exits. */
let browser: Awaited<ReturnType<typeof chromium.launch>>;

/** Starts the browser before the tests of a file. Call it at the top of files that need the browser. */
export function withTelevision() {
  beforeAll(async () => {
    const built = await fetch(`${inject('modules')}/home-screen.html`);
    if (!built.ok) throw new Error(await built.text());
    if (browser?.isConnected()) return;
    browser = await chromium.launch({
      executablePath: findChromium(),
      args: [...televisionArguments, ...fastArgs],
    });
  });
}

const screen = { width: 1920, height: 1080 };

async function newPage(locale = 'en-US') {
  const context = await browser.newContext({ viewport: screen, deviceScaleFactor: SCALE, locale });
  // Report a ratio of 1, so that the client requests images at their full size.
  await context.addInitScript(() =>
    Object.defineProperty(window, 'devicePixelRatio', { value: 1 }),
  );
  return { context, page: await context.newPage() };
}

/** Makes the test fail if its page throws an error or violates its Content Security Policy. */
function watchErrors(page: Page) {
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  page.on('console', (message) => {
    const text = message.text();
    if (text.includes('Content Security Policy')) errors.push(new Error(text));
  });
  onTestFinished(() => {
    if (errors[0]) throw errors[0];
  });
}

/** Closes a page. Ignores errors of route handlers that are still answering a request. */
async function closePage({ context, page }: Awaited<ReturnType<typeof newPage>>) {
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  // Leave the client first: Chromium sometimes never finishes closing a page that is still loading. Ignore
  // the error if the test has closed the page itself.
  await page.goto('about:blank').catch(() => {});
  await context.close();
}

async function openPage(locale?: string) {
  const opened = await newPage(locale);
  onTestFinished(() => closePage(opened));
  watchErrors(opened.page);
  return opened;
}

function remoteOf(page: Page) {
  const pressKey = avoidDoublePresses((key: string) => page.keyboard.press(key));
  return {
    /** Presses keys of the remote, one after the other. */
    async press(...keys: string[]) {
      for (const key of keys) await pressKey(key);
    },
    /**
     * Presses Enter on a guarded control, for example one that spends money. Waits before the press,
     * because these controls ignore hasty presses.
     */
    async confirm() {
      await setTimeout(1000);
      await page.waitForFunction(() => {
        const style = document.activeElement && getComputedStyle(document.activeElement);
        return !style?.getPropertyValue('--is-appearing');
      });
      await pressKey('Enter');
    },
    /** Returns the key of the focused control, or undefined if none has the focus. */
    focus: () =>
      page.evaluate(() => document.activeElement?.getAttribute('data-focus-key') ?? undefined),
  };
}

export interface Television extends ReturnType<typeof remoteOf> {
  context: BrowserContext;
  page: Page;
  demo: Awaited<ReturnType<typeof startDemo>>;
}

/** Makes the page behave as if the viewer opened another application, or returned to the client. */
export const setVisibility = ({ page }: Television, state: 'hidden' | 'visible') =>
  page.evaluate((state) => {
    Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);

/** Lets time pass on the device, and waits for the responses to its requests in between. */
export async function passTime({ page }: Television, seconds: number) {
  for (let second = 0; second < seconds; second++) {
    await page.clock.runFor(1000);
    await page.waitForTimeout(50);
  }
}

/** Restarts the client in the way that it restarts itself when its language changes on Home. */
export const restartFromHome = ({ page }: Television, address?: string) =>
  page.evaluate((address) => {
    const viewer = localStorage.getItem('lastViewer');
    history.replaceState({ restart: { screen: 'Home', viewer } }, '', address);
    location.reload();
  }, address);

/** Run in the page. Makes timers of the splash screen ten times faster until a control has the focus. */
function shortenSplash() {
  const { setTimeout } = window;
  const isWaiting = () => !document.activeElement?.hasAttribute('data-focus-key');
  const runSooner = (run: TimerHandler, wait = 0, ...args: unknown[]) =>
    setTimeout(run, wait >= 1000 && wait <= 2000 && isWaiting() ? wait / 10 : wait, ...args);
  window.setTimeout = runSooner as typeof setTimeout;
}

/**
 * The time at which devices are turned on by default. It is fixed, because the live events, and with
 * them the steps of a test, depend on the time.
 */
export const evening = Date.parse('2027-11-13T17:05:00Z');

/** Run in the page. Moves its clock forward by this time, in milliseconds. */
function moveClockForward(offset: number) {
  const OwnDate = window.Date;
  window.Date = class extends OwnDate {
    constructor(...args: [number]) {
      super(...(args.length ? args : ([OwnDate.now() + offset] as const)));
    }

    static override now = () => OwnDate.now() + offset;
  } as DateConstructor;
}

/** Settings with which a viewer who signs in gets to Home without choosing a profile or teams. */
const defaultRealm = {
  profileConfiguration: { status: 'NONE' },
  partitionSettings: { status: 'NOT_PARTITIONED' },
  optionalPartitionsStatus: 'DISABLED',
};

/**
 * Opens the built client on a new device, with a demo service that only this test uses. As many services
 * do, it leaves out the fields of responses that have their default value.
 */
export async function turnOn({
  path = '/',
  platform = 'androidtv',
  locale,
  hasSplash = false,
  time = evening,
  hasFakeClock = false,
  realm,
  before,
}: {
  path?: string;
  platform?: BuiltPlatform;
  /** The language of the device. */
  locale?: string;
  /** Whether the splash screen is displayed as long as for a viewer. */
  hasSplash?: boolean;
  /** The time at which the device is turned on. */
  time?: number;
  /** Whether the test moves the device's clock with `page.clock`. */
  hasFakeClock?: boolean;
  /** Changes to the tenant's settings. */
  realm?: Record<string, unknown>;
  /** Called before the client is loaded. */
  before?: (device: Television) => unknown;
} = {}): Promise<Television> {
  const demo = await startDemo({
    root: inject('clients')[platform],
    realm: { ...defaultRealm, ...realm },
    omitsDefaultValues: true,
  });
  onTestFinished(demo.close);
  const { context, page } = await openPage(locale);
  const device = { context, page, demo, ...remoteOf(page) };
  const offset = time - Date.now();
  demo.world.clock.forward(offset);
  if (hasFakeClock) await page.clock.install({ time });
  else await context.addInitScript(moveClockForward, offset);
  if (!hasSplash) await page.addInitScript(shortenSplash);
  await before?.(device);
  await page.goto(demo.address + path);
  return device;
}

async function prepareModules(page: Page) {
  await page.goto(`${inject('modules')}/home-screen.html`);
  await page.evaluate(() => localStorage.clear());
  await page.setContent('<body></body>');
}

async function newModulePage(platform: string) {
  const opened = await newPage();
  await opened.context.addInitScript(
    (build) => Object.assign(globalThis, { __BUILD__: build }),
    environmentOf({ ...demoSettings(), PLATFORM: platform }),
  );
  await prepareModules(opened.page);
  return opened;
}

/**
 * The page of a previous test, without its content. Modules load much faster in a page that has loaded
 * them before.
 */
let reusablePage: Awaited<ReturnType<typeof newModulePage>> | undefined;

async function openModulePage(platform: string, isIsolated: boolean) {
  const opened = (!isIsolated && reusablePage) || (await newModulePage(platform));
  const { page } = opened;
  if (opened === reusablePage) reusablePage = undefined;
  onTestFinished(async ({ task }) => {
    if (isIsolated || reusablePage || task.result?.state === 'fail') return closePage(opened);
    page.removeAllListeners();
    await page.unrouteAll({ behavior: 'ignoreErrors' });
    await page.setViewportSize(screen);
    await prepareModules(page);
    reusablePage = opened;
  });
  watchErrors(page);
  return opened;
}

/**
 * Opens an empty page that can load single modules of the source, built for this platform. `isIsolated`
 * creates a page that no other test uses. Tests that replace the clock need one.
 */
export async function openModules({ platform = 'androidtv', isIsolated = false } = {}) {
  const { context, page } = await openModulePage(platform, isIsolated || platform !== 'androidtv');
  return {
    context,
    page,
    ...remoteOf(page),
    /** Loads a module, for example `load<typeof import('./dialog')>('platform/dialog')`. */
    load: <Module>(path: string) => runInPage<Module>(page, `import('/src/${path}.ts')`),
  };
}
