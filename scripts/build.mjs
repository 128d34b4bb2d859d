import { stop } from './ready.mjs';

/** Builds the client for the set that PLATFORM names, and the page of the player alone beside it. */
export async function buildClient(outDir = 'dist') {
  // Left open, it would follow whatever else ran Vite in this process.
  process.env.NODE_ENV = 'production';
  const { build, createLogger } = await import('vite');
  // What goes wrong is thrown as well; once is enough.
  const customLogger = { ...createLogger('warn'), error() {} };
  const write = (options) =>
    build({ logLevel: 'warn', customLogger, build: { outDir, ...options } });
  try {
    await write({ emptyOutDir: true });
    // Apart from the client, which would have to give it some of its own files.
    const rolldownOptions = { input: 'player.html' };
    await write({ emptyOutDir: false, copyPublicDir: false, rolldownOptions });
  } catch (error) {
    stop(error.message);
  }
}

if (process.argv[1] === import.meta.filename) await buildClient(process.argv[2]);
