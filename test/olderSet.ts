import { execFileSync, spawn } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Readable, Writable } from 'node:stream';
import { brotliDecompressSync } from 'node:zlib';
import { inject, onTestFinished } from 'vitest';
import { startDemo } from '../demo/server';
import { avoidDoublePresses } from './keys';
import type { BuiltSet } from './setup';

const folder = join(process.cwd(), 'node_modules/.cache/ktx-tv/older-set');
const program = join(folder, 'chromium-80');

/** Chromium 80, the closest to sets of 2021 that can be had; the registry holds it for Linux alone. */
export const hasOlderSet = process.platform === 'linux' && process.arch === 'x64';

/** Installs the browser if it is missing. */
export function prepareOlderSet() {
  if (existsSync(program)) return;
  mkdirSync(folder, { recursive: true });
  // Alone: its companions would drive it, which a few lines here do.
  const words = ['--no-save', '--ignore-scripts', '--legacy-peer-deps', '--no-audit', '--silent'];
  execFileSync('npm', ['install', '--prefix', folder, ...words, 'chrome-aws-lambda@2.1.1']);
  const packed = readFileSync(join(folder, 'node_modules/chrome-aws-lambda/bin/chromium.br'));
  writeFileSync(`${program}.new`, brotliDecompressSync(packed), { mode: 0o755 });
  renameSync(`${program}.new`, program);
}

type Answer = { id?: number; result?: unknown; error?: Error; method?: string; params?: unknown };

/** Starts the browser. The drivers of today do not understand one of that age. */
function startBrowser() {
  const words = ['--headless', '--no-sandbox', '--disable-gpu', '--remote-debugging-pipe'];
  const browser = spawn(program, [...words, '--autoplay-policy=no-user-gesture-required'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
    // It takes its language from there.
    env: { ...process.env, LC_ALL: 'en_US.UTF-8' },
  });
  onTestFinished(() => void browser.kill());
  const [, , , input, output] = browser.stdio as unknown as [0, 0, 0, Writable, Readable];

  const waiting = new Map<number, (answer: Answer) => void>();
  const errors: unknown[] = [];
  let rest = '';
  output.setEncoding('utf8').on('data', (text: string) => {
    const messages = (rest + text).split('\0');
    rest = messages.pop() ?? '';
    for (const message of messages) {
      const answer: Answer = JSON.parse(message);
      if (answer.id) waiting.get(answer.id)?.(answer);
      else if (answer.method === 'Runtime.exceptionThrown') errors.push(answer.params);
    }
  });
  let count = 0;
  async function send<Result>(method: string, params: object = {}, sessionId?: string) {
    const id = ++count;
    const answered = new Promise<Answer>((resolve) => waiting.set(id, resolve));
    input.write(`${JSON.stringify({ id, method, params, sessionId })}\0`);
    const { result, error } = await answered;
    if (error) throw new Error(`${method}: ${error.message}`);
    return result as Result;
  }
  return { send, errors };
}

/** A set of 2021 with the client that was built for it, and a service of its own behind it. */
export async function turnOnOlderSet(platform: BuiltSet, path = '/') {
  const demo = await startDemo({ root: inject('clients')[platform] });
  onTestFinished(demo.close);
  const { send, errors } = startBrowser();
  const page = { url: 'about:blank', width: 1920, height: 1080 };
  const { targetId } = await send<{ targetId: string }>('Target.createTarget', page);
  const target = { targetId, flatten: true };
  const { sessionId } = await send<{ sessionId: string }>('Target.attachToTarget', target);
  const tell = <Result>(method: string, params?: object) => send<Result>(method, params, sessionId);

  await tell('Runtime.enable');
  await tell('Network.enable');
  await tell('Page.navigate', { url: demo.address + path });

  /** What a script of the page gives. */
  async function read<Value>(script: () => Value): Promise<Value> {
    const asked = { expression: `(${script})()`, returnByValue: true };
    const { result } = await tell<{ result: { value: Value } }>('Runtime.evaluate', asked);
    return result.value;
  }
  return {
    /** Errors that nobody caught. */
    errors,
    read,
    focus: () => read(() => document.activeElement?.getAttribute('data-focus-key') ?? undefined),
    /** Presses a key by its name, or by the code of one that has none. */
    press: avoidDoublePresses(async (key: string | number) => {
      const pressed = typeof key === 'string' ? { key } : { windowsVirtualKeyCode: key };
      for (const type of ['keyDown', 'keyUp']) {
        await tell('Input.dispatchKeyEvent', { type, ...pressed });
      }
    }),
    loseNetwork: () =>
      tell('Network.emulateNetworkConditions', {
        offline: true,
        latency: 0,
        downloadThroughput: -1,
        uploadThroughput: -1,
      }),
  };
}
