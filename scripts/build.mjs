import { stop } from './ready.mjs';

/** Builds the client into `dist/`, for the set that PLATFORM names. */
export async function buildClient() {
  const { build } = await import('vite');
  try {
    await build({ logLevel: 'warn' });
  } catch (error) {
    stop(error.message);
  }
}

if (process.argv[1] === import.meta.filename) await buildClient();
