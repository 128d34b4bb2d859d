/*
 * Checks what `setDrm` receives for PlayReady and Widevine, with a fake AVPlay and a stubbed
 * `fetch`. The fake's `drmCalls` parses the JSON argument of each call, so the expectations
 * compare objects and don't depend on the order of properties in a string.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { AVPlay } from './avplay';
import { fetchLicence, installLicence, setUpLicences } from './licences';

const options = {
  licenseServerUrl: 'https://tv.test/licence',
  headers: () => ({ Authorization: 'Bearer 1', 'X-DRM-INFO': 'info' }),
};

function createAvplay() {
  const setDrm = vi.fn<AVPlay['setDrm']>();
  const drmCalls = () =>
    setDrm.mock.calls.map(([type, operation, values]) => [type, operation, JSON.parse(values)]);
  return { avplay: { setDrm } as unknown as AVPlay, drmCalls };
}

test('AVPlay gets the headers for its own PlayReady licence requests', () => {
  const { avplay, drmCalls } = createAvplay();
  // Both key systems are given here, but only one call is expected: PlayReady has precedence over
  // Widevine.
  setUpLicences(avplay, { playReady: { ...options, customData: 'mine' }, widevine: options });
  const properties = {
    DeleteLicenseAfterUse: true,
    LicenseServer: options.licenseServerUrl,
    HttpHeader: 'Authorization: Bearer 1\r\nX-DRM-INFO: info',
    CustomData: 'mine',
  };
  expect(drmCalls()).toEqual([['PLAYREADY', 'SetProperties', properties]]);
});

test('a Widevine licence is fetched and installed, but an error response is not', async () => {
  // The stub hands these out in order: the first licence request gets the 404, the second one the
  // licence.
  const answers = [new Response('Not found', { status: 404 }), new Response('licence')];
  const fetchStub = vi.fn(async (..._request: Parameters<typeof fetch>) => answers.shift());
  vi.stubGlobal('fetch', fetchStub);
  onTestFinished(() => void vi.unstubAllGlobals());
  const { avplay, drmCalls } = createAvplay();
  setUpLicences(avplay, { widevine: options });
  // Taken from the set-up call instead of being spelt out, because the installation must repeat
  // the same session, whatever its value is.
  const session = drmCalls()[0]?.[2].AppSession;
  await expect(fetchLicence(options, btoa('question'))).rejects.toThrow('404');
  installLicence(avplay, await fetchLicence(options, btoa('question')));

  // Index 1 is the second request, the one that succeeded.
  const [url, request] = fetchStub.mock.calls[1] ?? [];
  expect([url, request?.headers]).toEqual([options.licenseServerUrl, options.headers()]);
  expect(new TextDecoder().decode(request?.body as Uint8Array)).toBe('question');
  const licence = {
    widevine_license_data: btoa('licence'),
    widevine_app_session: session,
    widevine_data_type: 'MPEG-DASH',
  };
  expect(drmCalls().slice(1)).toEqual([['WIDEVINE_CDM', 'InstallLicense', licence]]);
});
