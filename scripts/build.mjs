import { stop } from './ready.mjs';

/** Builds the client for the set that PLATFORM names. */
export async function buildClient(outDir = 'dist') {
  // Left open, it would follow whatever else ran Vite in this process.
  process.env.NODE_ENV = 'production';
  const { build, createLogger } = await import('vite');
  // What goes wrong is thrown as well; once is enough.
  const customLogger = { ...createLogger('warn'), error() {} };
  try {
    await build({ logLevel: 'warn', customLogger, build: { outDir, emptyOutDir: true } });
  } catch (error) {
    stop(error.message);
  }
}

if (process.argv[1] === import.meta.filename) await buildClient(process.argv[2]);
