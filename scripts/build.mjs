import { stop } from './ready.mjs';

/**
 * Builds the client for the set that PLATFORM names. Beside it lies the page of the player alone, but
 * not in a release.
 */
export async function buildClient(outDir = 'dist') {
  // Left open, it would follow whatever else ran Vite in this process.
  process.env.NODE_ENV = 'production';
  const { build, createLogger, runnerImport } = await import('vite');
  const { isRelease, missingIn } = (await runnerImport('./config/environment.ts')).module;
  // What goes wrong is thrown as well; once is enough.
  const customLogger = { ...createLogger('warn'), error() {} };
  const write = (options) =>
    build({ logLevel: 'warn', customLogger, build: { outDir, ...options } });
  try {
    await write({ emptyOutDir: true });
    if (isRelease(process.env)) return warnOf(missingIn(process.env));
    // Apart from the client, which would have to give it some of its own files.
    const rolldownOptions = { input: 'player.html' };
    await write({ emptyOutDir: false, copyPublicDir: false, rolldownOptions });
  } catch (error) {
    stop(error.message);
  }
}

function warnOf(missing) {
  if (missing.length === 0) return;
  console.warn(
    `Not set: ${missing.join(', ')}. The client looks on its own host for what has no address.`,
  );
}

if (process.argv[1] === import.meta.filename) await buildClient(process.argv[2]);
