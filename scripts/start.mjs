/*
 * Starts the client with its demo service on the port in `PORT`, 8084 by default. With `--dev`,
 * Vite serves the source; otherwise the demo server gets the function that builds the client. Both
 * ways yield the demo accounts, which are printed unless the environment describes a release.
 * Errors about the port end the command with one sentence.
 */
import { stop } from './ready.mjs';

const requested = process.env.PORT || '8084';
const port = Number(requested);
// `Number` alone would accept texts such as `1e3`, so the pattern allows digits only.
if (!/^\d+$/.test(requested) || port < 1 || port > 65535) {
  stop(`PORT is "${requested}"; it must be a number from 1 to 65535.`);
}

/**
 * Node.js reports a taken port with a code, but Vite with `strictPort` throws an error that has
 * only a message.
 */
const isTaken = (error) =>
  error.code === 'EADDRINUSE' || /port \d+ is already in use/i.test(error.message);

function printAccounts({ email, password, withPin, withoutProfiles, withPlan }) {
  console.log(`The demo account is ${email}, its password ${password}`);
  console.log(
    `The same password opens ${withPin.email}, whose profiles have the PIN ${withPin.profilePin}, ${withoutProfiles.email}, who has no profiles yet, and ${withPlan.email}, who has a plan from the website`,
  );
}

const isDevServer = process.argv.includes('--dev');

try {
  // Import Vite here and not at the top: static imports are resolved before `ready.mjs` runs,
  // which may first have to install the packages.
  const { createServer, runnerImport } = await import('vite');
  let signIn;
  if (isDevServer) {
    // With `strictPort`, Vite fails if the port is taken instead of moving to the next one.
    const server = await createServer({ server: { port, strictPort: true } }).catch(({ message }) =>
      stop(message),
    );
    await server.listen();
    console.log(`KTX TV is at http://localhost:${port} and follows the source`);
    signIn = (await server.ssrLoadModule('/demo/people/accounts.ts')).demoSignIn();
  } else {
    const { buildClient } = await import('./build.mjs');
    const { startDemo } = (await runnerImport('./demo/server.ts')).module;
    // Use one folder for each port, so that two servers don't overwrite each other's build.
    const root = `node_modules/.cache/ktx-tv/port-${port}`;
    ({ signIn } = await startDemo({ port, root, build: buildClient }));
    console.log(`KTX TV is at http://localhost:${port}`);
  }
  const { isRelease } = (await runnerImport('./config/environment.ts')).module;
  if (!isRelease(process.env)) printAccounts(signIn);
} catch (error) {
  if (isTaken(error)) {
    const command = isDevServer ? 'run dev' : 'start';
    stop(`Port ${port} is taken; choose another one: PORT=8090 npm ${command}`);
  }
  if (error.code === 'EACCES') stop(`Port ${port} is not allowed here; choose one above 1023.`);
  throw error;
}
