/*
 * Runs `getVideos` against a mocked service that answers by exact path. The paths therefore also
 * prove how the stream's address is built, and the recorded requests show which parameters were
 * sent.
 */
import { expect, test } from 'vitest';
import { $realm } from '../../../foundation/realm/service';
import { em } from '../../../foundation/theme/metrics';
import { DependencyManager } from '../../../lib/store/core/DependencyManager';
import { getVideos } from './getVideos';

/** Mocks the service. `responses` contains the response for each path. Returns the list of requests. */
function mockService(responses: Record<string, object>) {
  const requests: [path: string, query: unknown][] = [];
  // Serves as both `get` and `fetch`. A path without a prepared response yields undefined data.
  const respond = async (path: string, options?: { queryParams?: object }) => {
    requests.push([path, options?.queryParams]);
    return { parsedData: responses[path] };
  };
  DependencyManager.init({
    httpService: { baseUrl: 'https://api.test/v2', get: respond, fetch: respond },
  } as never);
  return requests;
}

const entry = (eventId: number) => ({ params: { eventId } });

test('videos on demand have their streams and subtitles, locked ones only a description', async () => {
  // The address is requested with `https` and an added `dvr=true`, joined by `&` because it has a
  // query already. The live video below has none, so it gets `?`.
  const open = { id: 7, accessLevel: 'GRANTED', playerUrlCallback: 'HTTP://api.test/7?ticket=t' };
  const locked = { id: 8, accessLevel: 'DENIED', playerUrlCallback: 'http://api.test/8' };
  // The first track shows that `language` takes precedence over `lang`, the second that `lang` is
  // the fallback. The last one is dropped, because only VTT is accepted.
  const subtitles = [
    { format: 'vtt', language: 'en-GB', lang: 'en', url: 'en.vtt' },
    { format: 'vtt', lang: 'de', url: 'de.vtt' },
    { format: 'srt', lang: 'de', url: 'de.srt' },
  ];
  const hls = [{ url: 'a.m3u8', subtitles }, { url: 'b.m3u8' }];
  const display = { dimension: 'HEIGHT', percentage: 0.25 };
  const watermark = { imageUrl: 'film.png', position: 'TOP_RIGHT', display };
  mockService({
    '/vod/7': open,
    '/vod/8': locked,
    'https://api.test/7?ticket=t&dvr=true': { hls, watermark },
  });
  // The locked video has an address too, but its result must contain nothing except the
  // description.
  expect(await getVideos([entry(7), entry(8)], false)).toEqual([
    {
      eventInfo: open,
      hls,
      subtitles: [
        { ...subtitles[0], lang: 'en-GB' },
        { ...subtitles[1], lang: 'de' },
      ],
      logoOptions: { url: 'film.png', position: 'TOP_RIGHT', height: '25%' },
      requestedAt: expect.any(Number),
    },
    { eventInfo: locked },
  ]);
});

test.each([
  ['has the logo of its realm', 'TOP_LEFT', { width: `${em(8.5)}px`, maxWidth: '15%' }],
  ['has no logo if its position is unknown', 'ABOVE', undefined],
])('a live video is requested for all sports and %s', async (_, position, size) => {
  // The logo of a live video comes from these realm settings, not from the playback response.
  Object.assign($realm.data.settings, { watermarkUrl: 'r.png', watermarkPosition: position });
  const requests = mockService({
    '/event/9': { id: 9 },
    '/stream': { playerUrlCallback: 'https://api.test/9' },
    'https://api.test/9?dvr=true': { hls: { url: 'a.m3u8' } },
  });
  const [video] = await getVideos([entry(9)], true);
  const logoOptions = size && { url: 'r.png', position, ...size };
  expect(video).toMatchObject({ hls: { url: 'a.m3u8' }, logoOptions });
  const allSports = { sportId: '0', propertyId: '0', tournamentId: '0' };
  expect(requests).toContainEqual(['/stream', { eventId: 9, ...allSports }]);
});
