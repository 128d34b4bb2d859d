import { type BrowserContext, chromium, type JSHandle, type Page } from 'playwright-core';
import { beforeAll, inject, onTestFinished } from 'vitest';
import { environmentOf } from '../config/environment';
import { demoSettings } from '../demo/core/secrets';
import { startDemo } from '../demo/server';
import { findChromium, televisionArguments } from '../scripts/chromium.mjs';
import { avoidDoublePresses } from './keys';
import type { BuiltSet } from './setup';

/**
 * The screen is drawn at half its size, since it is the processor that draws; the client does not
 * notice.
 */
const scale = 0.5;

const savingTime = [
  `--force-device-scale-factor=${scale}`,
  // Texts stay as wide as on a whole screen.
  '--font-render-hinting=none',
  // A page lives too short for optimised code to pay.
  '--js-flags=--no-opt,--no-maglev',
];

/** All test files of a worker share it; it ends with the worker. */
let browser: Awaited<ReturnType<typeof chromium.launch>>;

/** Call it at the top of a file whose tests need the browser. */
export function withTelevision() {
  beforeAll(async () => {
    const built = await fetch(`${inject('modules')}/home-screen.html`);
    if (!built.ok) throw new Error(await built.text());
    if (browser?.isConnected()) return;
    browser = await chromium.launch({
      executablePath: findChromium(),
      args: [...televisionArguments, ...savingTime],
    });
  });
}

const screen = { width: 1920, height: 1080 };

async function newPage(locale = 'en-US') {
  const context = await browser.newContext({ viewport: screen, deviceScaleFactor: scale, locale });
  // The client asks for its pictures in their whole size.
  await context.addInitScript(() =>
    Object.defineProperty(window, 'devicePixelRatio', { value: 1 }),
  );
  return { context, page: await context.newPage() };
}

/** Lets the test fail when its page does, or wants what its content policy forbids. */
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

async function openPage(locale?: string) {
  const opened = await newPage(locale);
  onTestFinished(() => opened.context.close());
  watchErrors(opened.page);
  return opened;
}

function remoteOf(page: Page) {
  const pressKey = avoidDoublePresses((key: string) => page.keyboard.press(key));
  return {
    /** Presses keys of the remote, one after another. */
    async press(...keys: string[]) {
      for (const key of keys) await pressKey(key);
    },
    /** The key of the control that has the focus. */
    focus: () =>
      page.evaluate(() => document.activeElement?.getAttribute('data-focus-key') ?? undefined),
  };
}

export interface Television extends ReturnType<typeof remoteOf> {
  context: BrowserContext;
  page: Page;
  demo: Awaited<ReturnType<typeof startDemo>>;
}

/** Tells the page that the client went behind something else, or came back. */
export const setVisibility = ({ page }: Television, state: 'hidden' | 'visible') =>
  page.evaluate((state) => {
    Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);

/** Restarts the client as it does itself from Home, for example after a change of the language. */
export const restartFromHome = ({ page }: Television, address?: string) =>
  page.evaluate((address) => {
    const viewer = localStorage.getItem('lastViewer');
    history.replaceState({ restart: { screen: 'Home', viewer } }, '', address);
    location.reload();
  }, address);

/** Run in the page: until a control has the focus, the client waits a tenth of the splash. */
function shortenSplash() {
  const { setTimeout } = window;
  const isWaiting = () => !document.activeElement?.hasAttribute('data-focus-key');
  const quick = (run: TimerHandler, wait = 0, ...given: unknown[]) =>
    setTimeout(run, wait >= 1000 && wait <= 2000 && isWaiting() ? wait / 10 : wait, ...given);
  window.setTimeout = quick as typeof setTimeout;
}

/**
 * When each set is turned on. What is live, and whether it needs a plan or has a page of its own,
 * depends on the hour, and so would the way through a journey.
 */
export const evening = Date.parse('2027-11-13T17:05:00Z');

/** Run in the page: its clock goes ahead by that much, as the service's does. */
function setClockAhead(ahead: number) {
  const OwnDate = window.Date;
  window.Date = class extends OwnDate {
    constructor(...given: [number]) {
      super(...(given.length ? given : ([OwnDate.now() + ahead] as const)));
    }

    static override now = () => OwnDate.now() + ahead;
  } as DateConstructor;
}

/** Whoever signs in is in Home at once. */
const plainRealm = {
  profileConfiguration: { status: 'NONE' },
  partitionSettings: { status: 'NOT_PARTITIONED' },
  optionalPartitionsStatus: 'DISABLED',
};

/** The built client on a set of its own, with a service of its own behind it. */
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
  platform?: BuiltSet;
  /** The language of the set. */
  locale?: string;
  /** Whether the splash stands as long as for a viewer. */
  hasSplash?: boolean;
  /** When it is turned on. */
  time?: number;
  /** Whether the test moves the clock of the set, by `page.clock`. */
  hasFakeClock?: boolean;
  /** Fields of the tenant's settings that shall be different. */
  realm?: Record<string, unknown>;
  before?: (device: Television) => unknown;
} = {}): Promise<Television> {
  const demo = await startDemo({
    root: inject('clients')[platform],
    realm: { ...plainRealm, ...realm },
  });
  onTestFinished(demo.close);
  const { context, page } = await openPage(locale);
  const device = { context, page, demo, ...remoteOf(page) };
  const ahead = time - Date.now();
  demo.world.clock.forward(ahead);
  if (hasFakeClock) await page.clock.install({ time });
  else await context.addInitScript(setClockAhead, ahead);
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

/** What the last test left, with nothing of it: there the modules load in a fraction of the time. */
let spare: Awaited<ReturnType<typeof newModulePage>> | undefined;

async function openModulePage(platform: string, isIsolated: boolean) {
  const opened = (!isIsolated && spare) || (await newModulePage(platform));
  const { page, context } = opened;
  if (opened === spare) spare = undefined;
  onTestFinished(async ({ task }) => {
    if (isIsolated || spare || task.result?.state === 'fail') return context.close();
    page.removeAllListeners();
    await page.unrouteAll({ behavior: 'ignoreErrors' });
    await page.setViewportSize(screen);
    await prepareModules(page);
    spare = opened;
  });
  watchErrors(page);
  return opened;
}

/**
 * An empty page that can load single modules of the source, as they are on one kind of set. One whose
 * clock the test sets is `isIsolated`: no other test could use it.
 */
export async function openModules({ platform = 'androidtv', isIsolated = false } = {}) {
  const { context, page } = await openModulePage(platform, isIsolated || platform !== 'androidtv');
  return {
    context,
    page,
    ...remoteOf(page),
    /** `load<typeof import('./dialog')>('platform/dialog')` */
    async load<Module>(path: string) {
      // As text, since the test runner rewrites imports that it sees.
      const module = await page.evaluateHandle(`import('/src/${path}.ts')`);
      return module as unknown as JSHandle<Module>;
    },
  };
}
