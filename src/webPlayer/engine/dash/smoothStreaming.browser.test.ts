import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

const SEGMENT = 4;
const CHUNKS = 30;

/** What a decoder must know in advance, as the beginning of an MP4 holds it. */
function readStart(start: Buffer) {
  const sets = start.indexOf('avcC') + 10;
  const first = start.subarray(sets + 2, sets + 2 + start.readUInt16BE(sets));
  const rest = start.subarray(sets + 2 + first.length + 1);
  const second = rest.subarray(2, 2 + rest.readUInt16BE(0));
  return {
    codecData: [first, second].map((set) => `00000001${set.toString('hex')}`).join(''),
    timescale: start.readUInt32BE(start.indexOf('mdhd') + 16),
  };
}

test('a film in Smooth Streaming plays', async () => {
  const { address, load, page, player, seePlaying } = await openWebPlayer([
    ['dash/addDashHandlerAsync', 'addDashHandlerAsync'],
  ]);
  const read = async (file: string) =>
    Buffer.from(await (await fetch(address('film', 'dash', `432/${file}`))).arrayBuffer());
  const { codecData, timescale } = readStart(await read('init.mp4'));
  const length = SEGMENT * timescale;
  const manifest = `
    <SmoothStreamingMedia MajorVersion="2" MinorVersion="2" Duration="${CHUNKS * length}" TimeScale="${timescale}">
      <StreamIndex Type="video" Chunks="${CHUNKS}" QualityLevels="1" Url="{bitrate}/{start time}">
        <QualityLevel Index="0" Bitrate="300000" FourCC="H264" MaxWidth="768" MaxHeight="432" CodecPrivateData="${codecData}"/>
        ${`<c d="${length}"/>`.repeat(CHUNKS)}
      </StreamIndex>
    </SmoothStreamingMedia>`;
  await page.route('**/film.ism/**', async (route) => {
    const place = /300000\/(\d+)$/.exec(route.request().url())?.[1];
    const body = place ? await read(`${Number(place) / length}.m4s`) : manifest;
    await route.fulfill({ body });
  });
  await load(address('film', 'dash', 'film.ism/manifest'));
  await seePlaying();
  expect(await player.evaluate((player) => player.getLevels()[0]?.height)).toBe(432);
});
