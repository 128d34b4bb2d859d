import { createReadStream } from 'node:fs';
import { stat } from 'node:fs/promises';
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { isRelease } from '../config/environment';
import { demoSignIn } from './people/accounts';
import { realmChangesOf } from './records/realmDocument';
import { DemoService } from './service';

const mimeTypes: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.woff2': 'font/woff2',
  '.woff': 'font/woff',
};

/**
 * The Content-Security-Policy of the client's pages. It blocks scripts of other hosts, because they
 * could read the tokens that the client stores in the page.
 */
const contentPolicy = [
  "default-src 'self'",
  "script-src 'self'",
  "style-src 'self' 'unsafe-inline'",
  "img-src 'self' data: blob:",
  "font-src 'self' data:",
  "media-src 'self' blob: data:",
  "connect-src 'self' data: blob:",
  "worker-src 'self' blob:",
  "object-src 'none'",
  "base-uri 'none'",
  "frame-ancestors 'none'",
  "form-action 'none'",
].join('; ');

/** Sends a file of the built client. Paths without a file extension get the client's start page. */
export async function sendFile(root: string, path: string, response: ServerResponse) {
  const file = join(root, extname(path) ? normalize(path) : 'index.html');
  const exists = await stat(file).then(
    (entry) => entry.isFile(),
    () => false,
  );
  if (!exists) {
    response.writeHead(404).end();
    return;
  }
  response.writeHead(200, {
    'Content-Type': mimeTypes[extname(file)] ?? 'application/octet-stream',
    'Cache-Control': path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache',
  });
  createReadStream(file).pipe(response);
}

/**
 * Starts the demo service and a web server for the built client on one port of this machine. `realm`
 * has fields that replace the tenant's default settings. `omitsDefaultValues` leaves out the fields of
 * responses that have their default value. `build` writes the client to `root`. It is called after the
 * port has been reserved, and requests for the client's files wait until it has finished.
 */
export async function startDemo({
  port = 0,
  root = 'dist',
  realm = {},
  omitsDefaultValues,
  build,
}: {
  port?: number;
  root?: string;
  realm?: Record<string, unknown>;
  omitsDefaultValues?: boolean;
  build?: (root: string) => Promise<void>;
} = {}) {
  const service = new DemoService(undefined, omitsDefaultValues);
  realmChangesOf(service).initial = realm;
  let built: Promise<void> | undefined;
  const server = createServer(async (request, response) => {
    if (await service.handle(request, response)) return;
    await built;
    // Send no policy with a release: it would block the hosts of a real service.
    if (!isRelease(process.env)) response.setHeader('Content-Security-Policy', contentPolicy);
    await sendFile(root, new URL(request.url ?? '/', 'http://localhost').pathname, response);
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, 'localhost', resolve);
  });
  built = build?.(root);
  await built;
  return {
    service,
    world: service.world,
    signIn: demoSignIn(service.world.secrets),
    address: `http://localhost:${(server.address() as AddressInfo).port}`,
    async close() {
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}
