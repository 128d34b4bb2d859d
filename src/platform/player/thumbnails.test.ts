import { resolveObjectURL } from 'node:buffer';
import { expect, test, vi } from 'vitest';
import { createThumbnailLoader } from './thumbnails';

const ADDRESS = 'https://media.test/a-secret-ticket/previews.bif';

/**
 * Creates a BIF file that contains a name in place of each image. `time` is the start of the period for
 * which the image is displayed. It is counted in units of `unit` milliseconds, or in seconds if `unit`
 * is 0.
 */
function createBifFile(pictures: [time: number, name: string][], unit = 0) {
  const head = Buffer.alloc(64 + (pictures.length + 1) * 8);
  head.write('\x89BIF\r\n\x1a\n', 'latin1');
  head.writeUInt32LE(pictures.length, 12);
  head.writeUInt32LE(unit, 16);
  let offset = head.length;
  [...pictures, [0xffffffff, ''] as const].forEach(([time, name], number) => {
    head.writeUInt32LE(time, 64 + number * 8);
    head.writeUInt32LE(offset, 64 + number * 8 + 4);
    offset += name.length;
  });
  return Buffer.concat([head, ...pictures.map(([, name]) => Buffer.from(name))]);
}

const createFile = (count: number) =>
  createBifFile(
    Array.from({ length: count }, (_, number) => [number, `<${number}>`]),
    10_000,
  );

/**
 * Creates a loader for the thumbnails of this file, with a fake server that may ignore range requests.
 */
function openFile(file: Buffer, { supportsRanges = true } = {}) {
  const server = {
    requestedRanges: [] as string[],
    status: 206,
    /** Responses are delayed until this promise resolves. */
    isReady: Promise.resolve(),
  };
  vi.stubGlobal('fetch', async (address: string, { headers, signal }: RequestInit) => {
    // Reject requests that other test files in the same process still send.
    if (address !== ADDRESS) throw new TypeError('Failed to fetch');
    const range = new Headers(headers).get('Range') ?? '';
    const [from, last] = range.replace('bytes=', '').split('-').map(Number);
    const { status, isReady } = server;
    server.requestedRanges.push(range);
    await isReady;
    signal?.throwIfAborted();
    if (!supportsRanges) return new Response(new Uint8Array(file));
    return new Response(new Uint8Array(file.subarray(from, Number(last) + 1)), { status });
  });
  const shown: (string | undefined)[] = [];
  const previews = createThumbnailLoader(ADDRESS, (picture) => shown.push(picture));
  const read = (picture = '') => resolveObjectURL(picture)?.text();
  return {
    ...previews,
    server,
    shown,
    read,
    /** Returns the text that the displayed thumbnail contains in place of an image. */
    picture: () => read(shown.at(-1)),
    names: () => Promise.all(shown.map(read)),
  };
}

test.each([
  ['the first moment', 0, '<0>'],
  ['the last moment before the next thumbnail', 19.9, '<1>'],
  ['the first moment of a thumbnail', 20, '<2>'],
  ['the end', 5000, '<3>'],
])(
  '%s has its thumbnail, whether or not the server supports range requests',
  async (_, place, name) => {
    for (const supportsRanges of [true, false]) {
      const { seek, picture, server } = openFile(createFile(4), { supportsRanges });
      seek([place]);
      await expect.poll(picture).toBe(name);
      expect(server.requestedRanges).toHaveLength(supportsRanges ? 2 : 1);
    }
  },
);

test('times are in seconds if the file contains no other unit', async () => {
  const { seek, picture } = openFile(
    createBifFile([
      [0, 'early'],
      [7, 'late'],
    ]),
  );
  seek([7]);
  await expect.poll(picture).toBe('late');
});

test('of a long film, only the index and the required thumbnails are loaded, and only once', async () => {
  const { seek, picture, hide, server } = openFile(createFile(2000));
  expect(server.requestedRanges).toEqual([]);
  seek([19_000, 19_010]);
  await expect.poll(picture).toBe('<1900>');
  seek([19_010]);
  await expect.poll(picture).toBe('<1901>');
  hide();
  seek([19_000]);
  expect(await picture()).toBe('<1900>');
  expect(server.requestedRanges).toHaveLength(4);
  expect(server.requestedRanges[1]).toBe('bytes=0-16071');
});

test('a thumbnail is not displayed if it arrives after the viewer has moved on', async () => {
  const { seek, picture, names, server } = openFile(createFile(9));
  seek([0]);
  await expect.poll(picture).toBe('<0>');
  let answer = () => {};
  server.isReady = new Promise((resolve) => {
    answer = resolve;
  });
  seek([10]);
  server.isReady = Promise.resolve();
  seek([20]);
  await expect.poll(picture).toBe('<2>');
  answer();
  seek([30]);
  await expect.poll(picture).toBe('<3>');
  expect(await names()).not.toContain('<1>');
});

test('after a failure, no thumbnail is loaded until the viewer seeks again, and the log has no URL', async () => {
  const log = vi.spyOn(console, 'warn').mockReturnValue();
  const { seek, hide, picture, shown, server } = openFile(createFile(9));
  server.status = 403;
  for (const searches of [1, 2]) {
    seek([0]);
    await expect.poll(() => shown.length).toBeGreaterThan(0);
    seek([10]);
    expect(server.requestedRanges).toHaveLength(searches);
    expect(shown.filter(Boolean)).toEqual([]);
    hide();
    shown.length = 0;
  }
  expect(log.mock.calls).toEqual([[expect.not.stringContaining('ticket')]]);
  server.status = 206;
  seek([0]);
  await expect.poll(picture).toBe('<0>');
});

test('closing the loader cancels requests and releases the images', async () => {
  const { seek, picture, read, shown, close, server } = openFile(createFile(9));
  seek([0]);
  await expect.poll(picture).toBe('<0>');
  seek([10]);
  close();
  seek([20]);
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(await Promise.all(shown.map(read))).toEqual([undefined]);
  expect(server.requestedRanges).toHaveLength(3);
});
