import { stop } from './ready.mjs';

/**
 * Builds the client for the platform in `PLATFORM`. Builds for the demo service also get `player.html`,
 * the page with the web player alone.
 */
export async function buildClient(outDir = 'dist') {
  // Set this explicitly: tests that ran Vite in the same process leave another value behind.
  process.env.NODE_ENV = 'production';
  const { build, createLogger, runnerImport } = await import('vite');
  const { environmentOf, isRelease, missingIn } = (await runnerImport('./config/environment.ts'))
    .module;
  // Don't print errors: Vite throws them as well, and they are printed below.
  const customLogger = { ...createLogger('warn'), error() {} };
  const write = (options) =>
    build({ logLevel: 'warn', customLogger, build: { outDir, ...options } });
  try {
    // Leave out `home-screen.html` where the client doesn't open it on exit.
    const copyPublicDir = environmentOf(process.env).television.exit === 'homeScreen';
    await write({ emptyOutDir: true, copyPublicDir });
    if (isRelease(process.env)) return warnAbout(missingIn(process.env));
    // Build `player.html` separately. In one build with the client, both would share files and the
    // client would start more slowly.
    const rolldownOptions = { input: 'player.html' };
    await write({ emptyOutDir: false, copyPublicDir: false, rolldownOptions });
  } catch (error) {
    stop(error.message);
  }
}

function warnAbout(missing) {
  if (missing.length === 0) return;
  console.warn(
    `Not set: ${missing.join(', ')}. The client looks on its own host for what has no address.`,
  );
}

if (process.argv[1] === import.meta.filename) await buildClient(process.argv[2]);
