import { execFile } from 'node:child_process';
import { existsSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { runnerImport } from 'vite';
import type { TestProject } from 'vitest/node';
import { buildModules } from './modules';

/** A platform with a native player, and one that runs the client in its browser. */
const platforms = ['androidtv', 'webos'] as const;
export type BuiltPlatform = (typeof platforms)[number];

declare module 'vitest' {
  interface ProvidedContext {
    clients: Record<BuiltPlatform, string>;
    /** The URL of the server for tests that load single modules in the browser. */
    modules: string;
  }
}

const cache = resolve('node_modules/.cache/ktx-tv');

/** Builds the client like a release, but for the demo service. */
async function buildClient(platform: BuiltPlatform, folder: string) {
  const { API_ROOT, ...others } = process.env;
  const env = { ...others, PLATFORM: platform };
  await promisify(execFile)(process.execPath, ['scripts/build.mjs', folder], { env });
}

/**
 * Starts a server that has the built modules under the paths of their source files, and the demo
 * service. Requests wait until the build is complete.
 */
async function serveModules(folder: string, waitForBuild: () => Promise<unknown>) {
  const load = async <Module>(file: string) => (await runnerImport<Module>(file)).module;
  const loading = Promise.all([
    load<typeof import('../demo/service')>('./demo/service.ts'),
    load<typeof import('../demo/server')>('./demo/server.ts'),
  ]).then(([{ DemoService }, { sendFile }]) => ({ service: new DemoService(), sendFile }));
  const server = createServer(async (request, response) => {
    try {
      await waitForBuild();
      const { service, sendFile } = await loading;
      if (await service.handle(request, response)) return;
      const { pathname } = new URL(request.url ?? '/', 'http://localhost');
      const isModule = existsSync(join(folder, `${pathname}.js`));
      await sendFile(folder, isModule ? `${pathname}.js` : pathname, response);
    } catch (error) {
      response.writeHead(500).end(String(error));
    }
  });
  await new Promise<void>((done) => server.listen(0, 'localhost', done));
  return server;
}

/** Starts to build the clients and modules for the browser tests. Other tests can run meanwhile. */
export async function setup(project: TestProject) {
  const modules = join(cache, 'modules');
  const clients = { androidtv: join(cache, 'androidtv'), webos: join(cache, 'webos') };
  let building: Promise<unknown>;
  const buildAll = () => {
    building = Promise.all([
      ...platforms.map((platform) => buildClient(platform, clients[platform])),
      buildModules(modules),
    ]);
    // Prevent an unhandled rejection: a failed build is reported by each request that waits for it.
    building.catch(() => undefined);
  };
  buildAll();
  project.onTestsRerun(buildAll);
  const server = await serveModules(modules, () => building);
  project.provide('clients', clients);
  project.provide('modules', `http://localhost:${(server.address() as AddressInfo).port}`);
  return () => {
    server.closeAllConnections();
    server.close();
  };
}
