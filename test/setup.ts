import { execFileSync } from 'node:child_process';
import { join } from 'node:path';
import { createServer } from 'vite';
import type { TestProject } from 'vitest/node';

declare module 'vitest' {
  interface ProvidedContext {
    /** The folder of the built client. */
    client: string;
    /** Where the source files are served, for tests of single modules in the browser. */
    modules: string;
  }
}

/** Builds the client once for all journeys, as a user gets it. */
export async function setup(project: TestProject) {
  const client = join(process.cwd(), 'node_modules/.cache/ktx-tv/client');
  const { API_ROOT, PLATFORM, ...env } = process.env;
  execFileSync(process.execPath, ['scripts/build.mjs', client], { env, stdio: 'inherit' });
  project.provide('client', client);

  const server = await createServer({
    logLevel: 'error',
    server: { port: 0, hmr: false },
    // All packages are prepared at once: one that is found later would start every page anew.
    optimizeDeps: {
      entries: ['src/**/*.{ts,tsx}', '!**/*.test.*'],
      include: ['react', 'react-dom/client'],
      // In a test, the toolkit would end its animations at once.
      rolldownOptions: { transform: { define: { 'process.env.NODE_ENV': '"development"' } } },
    },
  });
  await server.listen();
  project.provide('modules', server.resolvedUrls?.local[0]?.replace(/\/$/, '') ?? '');
  return () => server.close();
}
