import { execFile } from 'node:child_process';
import { existsSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { runnerImport } from 'vite';
import type { TestProject } from 'vitest/node';
import { buildModules } from './modules';

/** One set with a player of its own, and one that runs the client in its browser. */
const sets = ['androidtv', 'webos'] as const;
export type BuiltSet = (typeof sets)[number];

declare module 'vitest' {
  interface ProvidedContext {
    /** The folders of the built clients. */
    clients: Record<BuiltSet, string>;
    /** Where the source files are served, for tests of single modules in the browser. */
    modules: string;
  }
}

const cache = resolve('node_modules/.cache/ktx-tv');

/** The client as a user gets it. */
async function buildClient(platform: BuiltSet, folder: string) {
  const { API_ROOT, ...others } = process.env;
  const env = { ...others, PLATFORM: platform };
  await promisify(execFile)(process.execPath, ['scripts/build.mjs', folder], { env });
}

/**
 * Serves the built modules under the paths of their sources, with a demo service beside them. Who
 * asks too early waits until all is built.
 */
async function serveModules(folder: string, built: () => Promise<unknown>) {
  const load = async <Module>(file: string) => (await runnerImport<Module>(file)).module;
  const loading = Promise.all([
    load<typeof import('../demo/service')>('./demo/service.ts'),
    load<typeof import('../demo/server')>('./demo/server.ts'),
  ]).then(([{ DemoService }, { sendFile }]) => ({ service: new DemoService(), sendFile }));
  const server = createServer(async (request, response) => {
    try {
      await built();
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

/** Builds what all tests in the browser share, while the others run already. */
export async function setup(project: TestProject) {
  const modules = join(cache, 'modules');
  const clients = { androidtv: join(cache, 'androidtv'), webos: join(cache, 'webos') };
  let building: Promise<unknown>;
  const buildAll = () => {
    building = Promise.all([
      ...sets.map((device) => buildClient(device, clients[device])),
      buildModules(modules),
    ]);
    // Whoever waits for it hears of a failure.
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
