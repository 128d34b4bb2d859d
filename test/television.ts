import { type BrowserContext, chromium, type JSHandle, type Page } from 'playwright-core';
import { beforeAll, inject, onTestFinished } from 'vitest';
import { environmentOf } from '../config/environment';
import { demoSettings } from '../demo/core/secrets';
import { startDemo } from '../demo/server';
import { asTelevision, findChromium } from '../scripts/chromium.mjs';

/** All test files of a worker share it; it ends with the worker. */
let browser: Awaited<ReturnType<typeof chromium.launch>>;

/** Call it at the top of a file whose tests need the browser. */
export function withTelevision() {
  beforeAll(async () => {
    if (browser?.isConnected()) return;
    browser = await chromium.launch({ executablePath: findChromium(), args: asTelevision });
  });
}

async function openPage(locale = 'en-US') {
  const context = await browser.newContext({
    viewport: { width: 1920, height: 1080 },
    locale,
  });
  onTestFinished(() => context.close());
  const page = await context.newPage();
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  onTestFinished(() => {
    if (errors[0]) throw errors[0];
  });
  return { context, page };
}

const remoteOf = (page: Page) => ({
  /** Presses keys of the remote, one after another. */
  async press(...keys: string[]) {
    for (const key of keys) await page.keyboard.press(key);
  },
  /** The key of the control that has the focus. */
  focus: () =>
    page.evaluate(() => document.activeElement?.getAttribute('data-focus-key') ?? undefined),
});

export interface Television extends ReturnType<typeof remoteOf> {
  context: BrowserContext;
  page: Page;
  demo: Awaited<ReturnType<typeof startDemo>>;
}

/** The built client on a set of its own, with a service of its own behind it. */
export async function turnOn({
  path = '/',
  locale,
  before,
}: {
  path?: string;
  /** The language of the set. */
  locale?: string;
  before?: (set: Television) => unknown;
} = {}): Promise<Television> {
  const demo = await startDemo({ root: inject('client') });
  onTestFinished(demo.close);
  const { context, page } = await openPage(locale);
  const set = { context, page, demo, ...remoteOf(page) };
  await before?.(set);
  await page.goto(demo.address + path);
  return set;
}

/** An empty page that can load single modules of the source, as they are on one kind of set. */
export async function openModules({ platform = 'androidtv' } = {}) {
  const { context, page } = await openPage();
  await context.addInitScript(
    (build) => Object.assign(globalThis, { __BUILD__: build }),
    environmentOf({ ...demoSettings(), PLATFORM: platform }),
  );
  await page.goto(`${inject('modules')}/home-screen.html`);
  await page.setContent('<body></body>');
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
