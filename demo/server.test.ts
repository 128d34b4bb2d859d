/*
 * Starts real servers on local ports to check the order of startup: the port is reserved first,
 * then the client is built, and only then are its files served.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { expect, onTestFinished, test, vi } from 'vitest';
import { startDemo } from './server';

const portOf = ({ address }: { address: string }) => Number(new URL(address).port);

test('pages that are opened during the build wait for it', async () => {
  const root = await mkdtemp(join(tmpdir(), 'client-'));
  onTestFinished(() => rm(root, { recursive: true }));
  // Port 0 lets the system pick a free port. Closing this server frees it, so that the address is
  // known before the second one starts.
  const before = await startDemo();
  await before.close();

  let early: Promise<Response> | undefined;
  const demo = await startDemo({
    port: portOf(before),
    root,
    async build(folder) {
      early = fetch(before.address);
      // Gives the request time to arrive while index.html doesn't exist yet. A server that didn't
      // wait for the build would answer 404.
      await setTimeout(100);
      await writeFile(join(folder, 'index.html'), 'the client');
    },
  });
  onTestFinished(demo.close);
  expect(await (await early)?.text()).toBe('the client');
});

test('the client is not built if the port is in use', async () => {
  const demo = await startDemo();
  onTestFinished(demo.close);
  const build = vi.fn();
  await expect(startDemo({ port: portOf(demo), build })).rejects.toThrow('EADDRINUSE');
  expect(build).not.toHaveBeenCalled();
});
