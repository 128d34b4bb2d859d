import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../../../config/environment';
import type { SessionVideo } from '../../../lib/store/video/model';

beforeEach(() => vi.resetModules());

const ORIGIN = 'https://ads.test';

/** Loads the module `adParameters` for a tenant with advertisements and for a signed-in viewer. */
async function client(settings: Record<string, string> = { AD_STREAMS_ORIGIN: ORIGIN }) {
  vi.doMock('../../../../config/build', () => environmentOf(settings));
  const { $realm } = await import('../../../foundation/realm/service');
  Object.assign($realm.data.settings, { gamNetworkId: '21', gamProductName: 'Corvane' });
  const { $authentication } = await import('../../../session/authentication');
  vi.spyOn($authentication, 'isLoggedIn', 'get').mockReturnValue(true);
  return import('./adParameters');
}

test('streams of the advertising service are recognised by their URL', async () => {
  const own = `${ORIGIN}/linear/hls/event/one/master.m3u8`;
  const { isIMAStream } = await client();
  expect([own, 'https://cdn.test/one.m3u8'].map(isIMAStream)).toEqual([true, false]);

  vi.resetModules();
  const withoutService = await client({});
  expect([own, '/demo/one.m3u8'].map(withoutService.isIMAStream)).toEqual([false, false]);
});

test.each([
  [
    'a video on demand',
    '/ondemand/hls/content/25/vid/film-7/master.m3u8?auth-token=exp%3D9%7Ehmac%3Dab%3D%3D',
    { contentSourceId: '25', videoId: 'film-7', authToken: 'exp=9~hmac=ab==' },
  ],
  ['a video without a token', '/ondemand/hls/content/25/vid/film-7/master.m3u8', {}],
  ['a live stream', '/linear/hls/event/one/master.m3u8', { assetKey: 'one' }],
  ['another stream', '/linear/hls/master.m3u8', {}],
])('the parameters in the URL of %s', async (_, path, config) => {
  const { getIMAConfig } = await client();
  expect(getIMAConfig(ORIGIN + path)).toEqual(config);
});

const film: SessionVideo = {
  id: 7,
  type: 'VOD',
  title: 'The  Night!',
  ssai: { neighbourhood: 'Prime-Time 2', daiKeyValues: { genre: ['Comédie', 'Science Fiction'] } },
};

test('the parameters describe a film and where it was selected', async () => {
  const { getIMAConfigWithAdTagParams } = await client();
  const url = `${ORIGIN}/ondemand/hls/content/25/vid/film-7/master.m3u8?auth-token=a`;
  const adConfig = { iuLevelFour: 'home', row: 'New  this week' };
  const page = 'https://www.corvane.example/video/7/the-night';
  expect(getIMAConfigWithAdTagParams(url, film, adConfig)).toEqual({
    contentSourceId: '25',
    videoId: 'film-7',
    authToken: 'a',
    adTagParameters: {
      an: 'corvane',
      cust_params:
        'genre=comedie,sciencefiction&appbundle=tv.ktx.client&deep_link=0&subscriber=1&row=new-this-week',
      description_url: page,
      iu: '/21/corvane/vod/androidtv/primetime',
      output: 'xml_vmap4',
      url: page,
      vpa: '1',
    },
  });
});

test.each([
  ['as ISO 8601 strings', '2026-01-01T20:00:00.400Z', '2026-01-01T21:00:00.000Z'],
  ['as numbers', 1_767_297_600_400, 1_767_301_200_000],
])(
  'the parameters describe the programme of a channel, with its times %s',
  async (_, start, end) => {
    const { getIMAConfigWithAdTagParams } = await client();
    const daiKeyValues = { team: ['Reds', 'Reds', 'Blues'], neighbourhood: ['sport'] };
    const currentProgramme = { startDate: start, endDate: end, daiKeyValues };
    const channel: SessionVideo = { id: 3, type: 'LIVE', programmingInfo: { currentProgramme } };
    const url = `${ORIGIN}/linear/hls/event/one/master.m3u8`;
    expect(
      getIMAConfigWithAdTagParams(url, channel, { neighbourhood: 'On Now', row: '今夜' }),
    ).toMatchObject({
      assetKey: 'one',
      startDate: 1_767_297_600,
      endDate: 1_767_301_200,
      adTagParameters: {
        cust_params:
          'team=reds,blues&neighbourhood=on-now&appbundle=tv.ktx.client&deep_link=0&subscriber=1',
        iu: '/21/corvane/live/androidtv',
        output: 'xml_vast4',
        url: 'https://www.corvane.example/live/3',
      },
    });
  },
);

test('missing data of the video and the tenant leaves no undefined parameters', async () => {
  const { getIMAConfigWithAdTagParams } = await client();
  const { $realm } = await import('../../../foundation/realm/service');
  Object.assign($realm.data.settings, { gamNetworkId: undefined, gamProductName: undefined });
  const { adTagParameters, ...others } = getIMAConfigWithAdTagParams('', {});
  expect(others).toEqual({});
  expect(Object.values(adTagParameters ?? {}).join()).not.toMatch(/undefined|null|NaN/);
});
