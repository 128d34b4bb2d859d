import { expect, onTestFinished, test, vi } from 'vitest';
import { HlsParser } from './HlsParser';

const master = `#EXTM3U
#EXT-X-STREAM-INF:BANDWIDTH=1
low/main.m3u8`;
const breakAt = (id: number) =>
  `#EXT-X-DATERANGE:ID="${id}",X-TEXT="one, two",DURATION=30.5,SCTE35-OUT=0xFC`;

/** Reads for a minute from a server that gives these answers; without one, the network is gone. */
async function read(answers: (string | undefined)[], contentType = 'application/x-mpegURL') {
  vi.useFakeTimers();
  const headers = new Headers({ 'Content-Type': contentType });
  const readText = vi.fn((text: string) => text);
  const ask = vi.fn(async (url: string) => {
    const text = answers.shift();
    if (text === undefined) throw new Error('No network');
    return { ok: true, headers, url, text: async () => readText(text) };
  });
  vi.stubGlobal('fetch', ask);
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  const found: unknown[] = [];
  const parser = new HlsParser(({ dateRanges }) => found.push(dateRanges));
  onTestFinished(() => parser.stop());

  parser.start('https://tv.test/main.m3u8');
  await vi.advanceTimersByTimeAsync(60_000);
  return { asked: ask.mock.calls.map(([url]) => url), found, readText };
}

test('a live playlist is read again until the end, also after a failure', async () => {
  const { asked, found } = await read([
    master,
    `#EXTM3U\n#EXT-X-TARGETDURATION:2\n${breakAt(1)}`,
    undefined,
    `#EXTM3U\r\n${breakAt(1)}\r\n${breakAt(2)}\r\n#EXT-X-ENDLIST`,
  ]);
  const tag = { ID: '1', 'X-TEXT': 'one, two', DURATION: '30.5', 'SCTE35-OUT': '0xFC' };
  expect(found).toEqual([[tag], [tag, { ...tag, ID: '2' }]]);
  expect(asked).toEqual([
    'https://tv.test/main.m3u8',
    ...Array(3).fill('https://tv.test/low/main.m3u8'),
  ]);
});

test.each([
  ['video/mp4', 0],
  ['application/octet-stream', 1],
])('a film in one file is left alone: %s', async (contentType, times) => {
  const { asked, found, readText } = await read(['ftypisom', 'ftypisom'], contentType);
  expect(asked).toHaveLength(1);
  expect(readText).toHaveBeenCalledTimes(times);
  expect(found).toEqual([]);
});
