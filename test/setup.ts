import { execFile } from 'node:child_process';
import { existsSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { runnerImport } from 'vite';
import type { TestProject } from 'vitest/node';
import { buildModules } from './modules';

declare module 'vitest' {
  interface ProvidedContext {
    /** The folder of the built client. */
    client: string;
    /** Where the source files are served, for tests of single modules in the browser. */
    modules: string;
  }
}

const cache = resolve('node_modules/.cache/ktx-tv');

/** The client as a user gets it. */
async function buildClient(folder: string) {
  const { API_ROOT, PLATFORM, ...env } = process.env;
  await promisify(execFile)(process.execPath, ['scripts/build.mjs', folder], { env });
}

/** Serves the built modules under the paths of their sources, with a demo service beside them. */
async function serveModules(folder: string) {
  const load = async <Module>(file: string) => (await runnerImport<Module>(file)).module;
  const { DemoService } = await load<typeof import('../demo/service')>('./demo/service.ts');
  const { sendFile } = await load<typeof import('../demo/server')>('./demo/server.ts');
  const service = new DemoService();
  const server = createServer(async (request, response) => {
    if (await service.handle(request, response)) return;
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    const isModule = existsSync(join(folder, `${pathname}.js`));
    await sendFile(folder, isModule ? `${pathname}.js` : pathname, response);
  });
  await new Promise<void>((done) => server.listen(0, 'localhost', done));
  return server;
}

/** Builds what all tests in the browser share. */
export async function setup(project: TestProject) {
  const [client, modules] = [join(cache, 'client'), join(cache, 'modules')];
  const buildAll = () => Promise.all([buildClient(client), buildModules(modules)]);
  await buildAll();
  project.onTestsRerun(async () => void (await buildAll()));
  const server = await serveModules(modules);
  project.provide('client', client);
  project.provide('modules', `http://localhost:${(server.address() as AddressInfo).port}`);
  return () => {
    server.closeAllConnections();
    server.close();
  };
}
