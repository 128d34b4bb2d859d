import { expect, onTestFinished, test, vi } from 'vitest';
import { HlsParser } from './HlsParser';

const master = `#EXTM3U
#EXT-X-STREAM-INF:BANDWIDTH=1
low/main.m3u8`;
const breakAt = (id: number) =>
  `#EXT-X-DATERANGE:ID="${id}",X-TEXT="one, two",DURATION=30.5,SCTE35-OUT=0xFC`;

test('a live playlist is read again until the end, also after a failure', async () => {
  vi.useFakeTimers();
  const answers = [
    master,
    `#EXTM3U\n#EXT-X-TARGETDURATION:2\n${breakAt(1)}`,
    undefined,
    `#EXTM3U\r\n${breakAt(1)}\r\n${breakAt(2)}\r\n#EXT-X-ENDLIST`,
  ];
  const ask = vi.fn(async (url: string) => {
    const text = answers.shift();
    if (text === undefined) throw new Error('No network');
    return { ok: true, url, text: async () => text };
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
  const tag = { ID: '1', 'X-TEXT': 'one, two', DURATION: '30.5', 'SCTE35-OUT': '0xFC' };
  expect(found).toEqual([[tag], [tag, { ...tag, ID: '2' }]]);
  expect(ask.mock.calls.map(([url]) => url)).toEqual([
    'https://tv.test/main.m3u8',
    ...Array(3).fill('https://tv.test/low/main.m3u8'),
  ]);
});
