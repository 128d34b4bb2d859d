import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';
import type { TimedMetadataEventPlugin } from './TimedMetadataEventPlugin';

withTelevision();

const plugin = 'timedMetadata/TimedMetadataEventPlugin';

/**
 * Events for a DASH manifest: an advertisement break at second 60, and messages of an advertiser at
 * seconds 1 and 50.
 */
const events = `<EventStream schemeIdUri="urn:scte:scte35:2014:xml+bin" timescale="1000">
    <Event id="7" presentationTime="60000" duration="30000">
      <Signal xmlns="http://www.scte.org/schemas/35/2016"><Binary>/DA=</Binary></Signal>
    </Event>
  </EventStream>
  <EventStream schemeIdUri="urn:google:dai:2018">
    <Event id="1" presentationTime="1" messageData="google_1" />
    <Event id="2" presentationTime="50" messageData="google_2" />
  </EventStream>`;
const fromManifest = [
  { id: '7', startTime: 60, duration: 30, messageData: { 0: 0xfc, 1: 0x30 } },
  { id: 'TXXX', startTime: 1, customAttributes: { data: 'google_1' } },
];

const noon = '2026-05-01T12:00:00.000Z';
const dateRange = `#EXT-X-PROGRAM-DATE-TIME:${noon}
#EXT-X-DATERANGE:ID="7",START-DATE="${noon}",DURATION=30,SCTE35-OUT=0xFC30
#EXT-X-MAP`;
const fromPlaylist = [
  { id: '7', startTime: Date.parse(noon) / 1000, duration: 30, messageData: { 0: 0xfc, 1: 0x30 } },
];

test.each([
  ['dash.js', 'dash', ['dash/addDashHandler', 'addDashHandler'], fromManifest],
  ['Shaka Player', 'dash', ['shaka/addShakaHandler', 'addShakaHandler'], fromManifest],
  ['hls.js', 'hls', [], fromPlaylist],
] as const)(
  'the metadata of a stream is sent with %s',
  async (_, format, [file, name], expected) => {
    const engine = file ? [[file, name] as [string, string]] : [];
    const { streamUrl, load, page, player } = await openWebPlayer([
      ...engine,
      [plugin, 'addTimedMetadataEventPlugin', 'metadata'],
    ]);
    await page.route(/main\.mpd|\.m3u8/, async (route) => {
      const response = await route.fetch();
      const body = (await response.text())
        .replace(/<Period.*?>/, (period) => period + events)
        .replace('#EXT-X-MAP', dateRange);
      await route.fulfill({ response, body });
    });
    const sentMetadata = await player.evaluateHandle((player) => {
      const sentMetadata: unknown[] = [];
      const plugin = player.getPluginByName('metadata') as TimedMetadataEventPlugin;
      plugin.on('TIMED_METADATA', ({ data }) => sentMetadata.push(...data));
      return sentMetadata;
    });
    expect(await load(streamUrl('film', format))).toBeUndefined();
    await expect
      .poll(() => sentMetadata.evaluate((sentMetadata) => sentMetadata))
      .toMatchObject(expected);
    // Reset the engine. dash.js then also sends events that aren't due yet, and the plugin must ignore
    // the one for second 50.
    await player.evaluate((player) => player.getHandler().reset());
    expect(await sentMetadata.evaluate((sentMetadata) => sentMetadata)).toMatchObject(expected);
  },
);
