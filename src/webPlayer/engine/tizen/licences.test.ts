import { expect, onTestFinished, test, vi } from 'vitest';
import type { AVPlay } from './avplay';
import { fetchLicence, installLicence, setUpLicences } from './licences';

const options = {
  licenseServerUrl: 'https://tv.test/licence',
  headers: () => ({ Authorization: 'Bearer 1', 'X-DRM-INFO': 'info' }),
};

function standIn() {
  const setDrm = vi.fn<AVPlay['setDrm']>();
  const told = () =>
    setDrm.mock.calls.map(([type, operation, values]) => [type, operation, JSON.parse(values)]);
  return { avplay: { setDrm } as unknown as AVPlay, told };
}

test('the set asks for PlayReady licences by itself, and says who asks', () => {
  const { avplay, told } = standIn();
  setUpLicences(avplay, { playReady: { ...options, customData: 'mine' }, widevine: options });
  const properties = {
    DeleteLicenseAfterUse: true,
    LicenseServer: options.licenseServerUrl,
    HttpHeader: 'Authorization: Bearer 1\r\nX-DRM-INFO: info',
    CustomData: 'mine',
  };
  expect(told()).toEqual([['PLAYREADY', 'SetProperties', properties]]);
});

test('a Widevine licence is fetched for the set, and an error does not pass for one', async () => {
  const answers = [new Response('Not found', { status: 404 }), new Response('licence')];
  const ask = vi.fn(async (..._request: Parameters<typeof fetch>) => answers.shift());
  vi.stubGlobal('fetch', ask);
  onTestFinished(() => void vi.unstubAllGlobals());
  const { avplay, told } = standIn();
  setUpLicences(avplay, { widevine: options });
  const session = told()[0]?.[2].AppSession;
  await expect(fetchLicence(options, btoa('question'))).rejects.toThrow('404');
  installLicence(avplay, await fetchLicence(options, btoa('question')));

  const [url, request] = ask.mock.calls[1] ?? [];
  expect([url, request?.headers]).toEqual([options.licenseServerUrl, options.headers()]);
  expect(new TextDecoder().decode(request?.body as Uint8Array)).toBe('question');
  const licence = {
    widevine_license_data: btoa('licence'),
    widevine_app_session: session,
    widevine_data_type: 'MPEG-DASH',
  };
  expect(told().slice(1)).toEqual([['WIDEVINE_CDM', 'InstallLicense', licence]]);
});
