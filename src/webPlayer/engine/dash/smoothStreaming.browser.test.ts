/*
 * Checks that the DASH handler also plays Smooth Streaming. No such stream is stored: the test
 * builds a manifest from the initialisation segment of a DASH film and answers the segment
 * requests with that film's files. The routes must therefore be in place before the stream is
 * loaded.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

const SEGMENT_SECONDS = 4;
const SEGMENTS = 30;

/** Reads the decoder configuration and the timescale from the initialisation segment of an MP4 file. */
function readInitSegment(initSegment: Buffer) {
  // Skips the four letters of the box type and six bytes of fixed fields. The two-byte length of
  // the SPS follows.
  const spsOffset = initSegment.indexOf('avcC') + 10;
  const sps = initSegment.subarray(
    spsOffset + 2,
    spsOffset + 2 + initSegment.readUInt16BE(spsOffset),
  );
  // The extra byte is the number of PPS entries, which comes before the length of the first one.
  const afterSps = initSegment.subarray(spsOffset + 2 + sps.length + 1);
  const pps = afterSps.subarray(2, 2 + afterSps.readUInt16BE(0));
  // `CodecPrivateData` expects a start code before each parameter set. The timescale follows the
  // type, version and two four-byte times of a version 0 `mdhd` box, hence 16 bytes.
  return {
    codecData: [sps, pps].map((device) => `00000001${device.toString('hex')}`).join(''),
    timescale: initSegment.readUInt32BE(initSegment.indexOf('mdhd') + 16),
  };
}

test('a film plays with Smooth Streaming', async () => {
  const { streamUrl, load, page, player, waitForPlayback } = await openWebPlayer([
    ['dash/addDashHandlerAsync', 'addDashHandlerAsync'],
  ]);
  const read = async (file: string) =>
    Buffer.from(await (await fetch(streamUrl('film', 'dash', `432/${file}`))).arrayBuffer());
  const { codecData, timescale } = readInitSegment(await read('init.mp4'));
  const length = SEGMENT_SECONDS * timescale;
  const manifest = `
    <SmoothStreamingMedia MajorVersion="2" MinorVersion="2" Duration="${SEGMENTS * length}" TimeScale="${timescale}">
      <StreamIndex Type="video" Chunks="${SEGMENTS}" QualityLevels="1" Url="{bitrate}/{start time}">
        <QualityLevel Index="0" Bitrate="300000" FourCC="H264" MaxWidth="768" MaxHeight="432" CodecPrivateData="${codecData}"/>
        ${`<c d="${length}"/>`.repeat(SEGMENTS)}
      </StreamIndex>
    </SmoothStreamingMedia>`;
  await page.route('**/film.ism/**', async (route) => {
    // The chunks state only durations, so their start times are multiples of `length`: a start of
    // 2 × `length` leads to `2.m4s`. A request without a start time gets the manifest.
    const place = /300000\/(\d+)$/.exec(route.request().url())?.[1];
    const body = place ? await read(`${Number(place) / length}.m4s`) : manifest;
    await route.fulfill({ body });
  });
  await load(streamUrl('film', 'dash', 'film.ism/manifest'));
  await waitForPlayback();
  expect(await player.evaluate((player) => player.getLevels()[0]?.height)).toBe(432);
});
