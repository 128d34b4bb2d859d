/*
 * Checks the licence settings for two key systems: first the static part, then the callback that
 * prepares each licence request. A fake request records what the callback does, so no network or
 * hls.js instance is involved.
 */
import { expect, test } from 'vitest';
import { KeySystems } from '../../constants';
import { createLicenceConfig } from './licences';

test('each licence is requested with the current headers of its key system', () => {
  // The Widevine headers come from a function that closes over this variable, so a later
  // assignment must show up in the next request.
  let token = 'first';
  const { emeEnabled, drmSystems, licenseXhrSetup } = createLicenceConfig({
    widevine: { licenseServerUrl: '/widevine', headers: () => ({ Authorization: token }) },
    playReady: { licenseServerUrl: '/playready', headers: { Authorization: 'fixed' } },
  });
  expect(emeEnabled).toBe(true);
  expect(drmSystems).toEqual({
    [KeySystems.WIDEVINE]: { licenseUrl: '/widevine' },
    [KeySystems.PLAYREADY]: { licenseUrl: '/playready' },
  });

  const sent: string[][] = [];
  // Both methods write to one list, so it also holds the `open` calls, which the filter on the
  // header name removes below.
  const request = {
    open: (...given: string[]) => sent.push(given),
    setRequestHeader: (...given: string[]) => sent.push(given),
  };
  const requestLicence = (keySystem: string) =>
    licenseXhrSetup?.apply(undefined as never, [
      request as never,
      '/licence',
      { keySystem } as never,
      new Uint8Array(),
    ]);
  requestLicence(KeySystems.WIDEVINE);
  token = 'second';
  requestLicence(KeySystems.WIDEVINE);
  requestLicence(KeySystems.PLAYREADY);
  expect(sent.filter(([name]) => name === 'Authorization').map(([, value]) => value)).toEqual([
    'first',
    'second',
    'fixed',
  ]);
});
