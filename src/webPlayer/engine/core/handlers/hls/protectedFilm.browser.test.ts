/*
 * Plays an encrypted HLS film in a real browser, first with a working licence server and then with
 * a failing one. The test rewrites the playlists on their way to the page, adding the tag that
 * names each track's key, and passes the licence address and headers with the load request.
 */
import { expect, test } from 'vitest';
import { box, u32 } from '../../../../../../demo/media/boxes';
import type { TrackName } from '../../../../../../demo/media/clips';
import { keysOf } from '../../../../../../demo/media/keys';
import { installKeySystems, WIDEVINE } from '../../../../../../test/keySystems';
import { withTelevision } from '../../../../../../test/television';
import { openWebPlayer } from '../../../../../../test/webPlayer';

withTelevision();

const SYSTEM = 'edef8ba9-79d6-4ace-a3c8-27dcd51d21ed';

/** Returns an `EXT-X-KEY` tag, which names the decryption key of a playlist's segments. */
function createKeyTag(id: Buffer) {
  // Remove the hyphens first: `Buffer.from` stops decoding at the first character that isn't a hex
  // digit, so only 4 of the 16 bytes would remain.
  const systemId = Buffer.from(SYSTEM.replaceAll('-', ''), 'hex');
  const pssh = box('pssh', u32(0x1000000), systemId, u32(1), id, u32(0)).toString('base64');
  const format = `KEYFORMAT="urn:uuid:${SYSTEM}",KEYFORMATVERSIONS="1"`;
  const about = `URI="data:text/plain;base64,${pssh}",KEYID=0x${id.toString('hex')}`;
  return `#EXT-X-KEY:METHOD=SAMPLE-AES-CTR,${about},${format}`;
}

test('a protected film plays with the keys of its licence server, and fails without', async () => {
  const { streamUrl, demo, load, page, waitForPlayback, getEvents } = await openWebPlayer();
  await installKeySystems(page, WIDEVINE);
  const url = streamUrl('protected');
  // The stream's address holds both the place, which is also part of the licence path, and the
  // ticket that the licence server receives as a bearer token.
  const [, place = '', ticket] = /hls\/(\w+\/\w+)\/([^/]+)/.exec(url) ?? [];
  await page.route(/(216|432|720|en|de)\.m3u8/, async (route) => {
    const response = await route.fetch();
    const [, track] = /(\w+)\.m3u8/.exec(route.request().url()) ?? [];
    const { id } = keysOf(place, demo.world)(track as TrackName);
    // The key tag has to stand before `#EXT-X-MAP`, because it applies only to what follows it in
    // the playlist.
    const body = (await response.text()).replace('#EXT-X-MAP', `${createKeyTag(id)}\n#EXT-X-MAP`);
    await route.fulfill({ response, body });
  });

  const licences = `/media/licence/${place}`;
  const headers = { Authorization: `Bearer ${ticket}` };
  const drm = { widevine: { licenseServerUrl: demo.address + licences, headers } };
  expect(await load(url, { source: { url, drm } })).toBeUndefined();
  await waitForPlayback();

  // Only the licence path fails from here on. Playlists and segments still load, so the error can
  // only stem from the missing licence.
  demo.world.faults.add({ path: licences, status: 500 });
  const message = await load(url, { source: { url, drm } });
  expect(await getEvents('ERROR')).toEqual([{ type: 'UNKNOWN', message }]);
});
