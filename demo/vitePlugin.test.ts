/*
 * Checks that the plugin reloads the client after a change to the service's code, using a Vite
 * server without a port or file watcher.
 */
import { resolve } from 'node:path';
import { createServer } from 'vite';
import { expect, onTestFinished, test, vi } from 'vitest';
import { demoWhileDeveloping } from './vitePlugin';

test('a change to the code of the demo service loads the client again', async () => {
  const server = await createServer({
    configFile: false,
    logLevel: 'silent',
    plugins: [demoWhileDeveloping()],
    server: { middlewareMode: true, ws: false, watch: null },
    optimizeDeps: { noDiscovery: true },
  });
  onTestFinished(() => server.close());
  const send = vi.spyOn(server.environments.client.hot, 'send');
  // The module must be loaded first: the plugin ignores changes that affect no loaded module.
  await server.ssrLoadModule('/demo/core/clock.ts');
  server.watcher.emit('change', resolve('demo/core/clock.ts'));
  await vi.waitFor(() => expect(send).toHaveBeenCalledWith({ type: 'full-reload' }));
});
