import { resolveObjectURL } from 'node:buffer';
import { expect, test, vi } from 'vitest';
import { previewsAt } from './previews';

const ADDRESS = 'https://media.test/a-secret-ticket/previews.bif';

/** A file whose pictures are their names, one at each of these times. */
function fileWith(pictures: [time: number, name: string][], unit = 0) {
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

const everyTenSeconds = (count: number) =>
  fileWith(
    Array.from({ length: count }, (_, number) => [number, `<${number}>`]),
    10_000,
  );

/** A viewer who searches through a video with this file. */
function search(file: Buffer, { knowsParts = true } = {}) {
  const service = {
    /** The parts that were asked for. */
    asked: [] as string[],
    status: 206,
    /** Answers wait for it. */
    isReady: Promise.resolve(),
  };
  vi.stubGlobal('fetch', async (address: string, { headers, signal }: RequestInit) => {
    // Ignore late requests of other tests: one worker runs many files.
    if (address !== ADDRESS) throw new TypeError('Failed to fetch');
    const range = new Headers(headers).get('Range') ?? '';
    const [from, last] = range.replace('bytes=', '').split('-').map(Number);
    const { status, isReady } = service;
    service.asked.push(range);
    await isReady;
    signal?.throwIfAborted();
    if (!knowsParts) return new Response(new Uint8Array(file));
    return new Response(new Uint8Array(file.subarray(from, Number(last) + 1)), { status });
  });
  const shown: (string | undefined)[] = [];
  const previews = previewsAt(ADDRESS, (picture) => shown.push(picture));
  const read = (picture = '') => resolveObjectURL(picture)?.text();
  return {
    ...previews,
    service,
    shown,
    read,
    /** What stands above the bar. */
    picture: () => read(shown.at(-1)),
    names: () => Promise.all(shown.map(read)),
  };
}

test.each([
  ['the first moment', 0, '<0>'],
  ['the last moment before the next picture', 19.9, '<1>'],
  ['the moment of a picture', 20, '<2>'],
  ['the end', 5000, '<3>'],
])('%s has its picture, whether or not the service sends parts', async (_, place, name) => {
  for (const knowsParts of [true, false]) {
    const { seek, picture, service } = search(everyTenSeconds(4), { knowsParts });
    seek([place]);
    await expect.poll(picture).toBe(name);
    expect(service.asked).toHaveLength(knowsParts ? 2 : 1);
  }
});

test('times are in seconds where the file names no other unit', async () => {
  const { seek, picture } = search(
    fileWith([
      [0, 'early'],
      [7, 'late'],
    ]),
  );
  seek([7]);
  await expect.poll(picture).toBe('late');
});

test('of a long film, only the index and what the viewer may see is read, and that once', async () => {
  const { seek, picture, rest, service } = search(everyTenSeconds(2000));
  expect(service.asked).toEqual([]);
  seek([19_000, 19_010]);
  await expect.poll(picture).toBe('<1900>');
  seek([19_010]);
  await expect.poll(picture).toBe('<1901>');
  rest();
  seek([19_000]);
  expect(await picture()).toBe('<1900>');
  expect(service.asked).toHaveLength(4);
  expect(service.asked[1]).toBe('bytes=0-16071');
});

test('a picture that comes late for a place that was left is not shown', async () => {
  const { seek, picture, names, service } = search(everyTenSeconds(9));
  seek([0]);
  await expect.poll(picture).toBe('<0>');
  let answer = () => {};
  service.isReady = new Promise((resolve) => {
    answer = resolve;
  });
  seek([10]);
  service.isReady = Promise.resolve();
  seek([20]);
  await expect.poll(picture).toBe('<2>');
  answer();
  seek([30]);
  await expect.poll(picture).toBe('<3>');
  expect(await names()).not.toContain('<1>');
});

test('a failure shows no picture until the next search, and is logged once without the address', async () => {
  const log = vi.spyOn(console, 'warn').mockReturnValue();
  const { seek, rest, picture, shown, service } = search(everyTenSeconds(9));
  service.status = 403;
  for (const searches of [1, 2]) {
    seek([0]);
    await expect.poll(() => shown.length).toBeGreaterThan(0);
    seek([10]);
    expect(service.asked).toHaveLength(searches);
    expect(shown.filter(Boolean)).toEqual([]);
    rest();
    shown.length = 0;
  }
  expect(log.mock.calls).toEqual([[expect.not.stringContaining('ticket')]]);
  service.status = 206;
  seek([0]);
  await expect.poll(picture).toBe('<0>');
});

test('nothing is kept once the player is gone', async () => {
  const { seek, picture, read, shown, close, service } = search(everyTenSeconds(9));
  seek([0]);
  await expect.poll(picture).toBe('<0>');
  seek([10]);
  close();
  seek([20]);
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(await Promise.all(shown.map(read))).toEqual([undefined]);
  expect(service.asked).toHaveLength(3);
});
