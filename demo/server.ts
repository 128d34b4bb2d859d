import { createReadStream } from 'node:fs';
import { stat } from 'node:fs/promises';
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { isRelease } from '../config/environment';
import { demoSignIn } from './people/accounts';
import { realmChangesOf } from './records/realmDocument';
import { DemoService } from './service';

const types: Record<string, string> = {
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
 * What the pages of the client may load, and from where: a foreign script could read the tokens that
 * they keep.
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

/** A file of the built client; an address that names no file opens the client itself. */
export async function sendFile(root: string, path: string, response: ServerResponse) {
  const file = join(root, extname(path) ? normalize(path) : 'index.html');
  const isThere = await stat(file).then(
    (entry) => entry.isFile(),
    () => false,
  );
  if (!isThere) {
    response.writeHead(404).end();
    return;
  }
  response.writeHead(200, {
    'Content-Type': types[extname(file)] ?? 'application/octet-stream',
    'Cache-Control': path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache',
  });
  createReadStream(file).pipe(response);
}

/**
 * The demo service and the built client on one port of this machine. `realm` has the fields of the
 * tenant's settings that shall be different. `build` writes the client to `root` once the port is
 * this one's; a page that is opened meanwhile waits for it.
 */
export async function startDemo({
  port = 0,
  root = 'dist',
  realm = {},
  build,
}: {
  port?: number;
  root?: string;
  realm?: Record<string, unknown>;
  build?: (root: string) => Promise<void>;
} = {}) {
  const service = new DemoService();
  realmChangesOf(service).first = realm;
  let built: Promise<void> | undefined;
  const server = createServer(async (request, response) => {
    if (await service.handle(request, response)) return;
    await built;
    // It knows no other hosts, which a client for a real service needs.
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
