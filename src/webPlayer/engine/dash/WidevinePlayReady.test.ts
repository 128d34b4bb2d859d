import { expect, test, vi } from 'vitest';
import { KeySystems } from '../core/constants';
import type { DashEngine } from './DashEngine';
import { WidevinePlayReady } from './WidevinePlayReady';

const { PLAYREADY, WIDEVINE } = KeySystems;

test('dash.js gets the order of the key systems, and headers in addition to those of PlayReady', async () => {
  vi.stubGlobal('navigator', { requestMediaKeySystemAccess: async () => ({}), userAgent: '' });
  const system = {
    systemString: PLAYREADY,
    getRequestHeadersFromMessage: () => ({ 'Content-Type': 'text/xml' }),
  };
  const setProtectionData = vi.fn();
  const dash = { getKeySystems: () => [system], setProtectionData } as unknown as DashEngine;

  const licenseServerUrl = 'https://licences.test';
  const authorisation = { Authorization: 'Bearer one' };
  const drm = {
    playReady: { licenseServerUrl, headers: () => authorisation },
    widevine: { licenseServerUrl, headers: authorisation },
  };
  await new WidevinePlayReady(dash, {}).init({ drm, enableHardwareDrm: false });
  expect(setProtectionData.mock.lastCall?.[0]).toMatchObject({
    [WIDEVINE]: { priority: 1, serverURL: licenseServerUrl, httpRequestHeaders: authorisation },
    [PLAYREADY]: { priority: 2, serverURL: licenseServerUrl },
  });
  expect(system.getRequestHeadersFromMessage()).toEqual({
    'Content-Type': 'text/xml',
    ...authorisation,
  });
});
