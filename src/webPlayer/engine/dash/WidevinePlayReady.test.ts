import { expect, test, vi } from 'vitest';
import {
  KEY_SYSTEM_PLAYREADY_RECOMMENDATION as HARDWARE,
  KeySystems,
  WidevineRobustnessLevels,
} from '../core/constants';
import type { DashEngine } from './dashEngine';
import { WidevinePlayReady } from './WidevinePlayReady';

const { PLAYREADY, WIDEVINE } = KeySystems;
const { HW_SECURE_ALL, SW_SECURE_CRYPTO } = WidevineRobustnessLevels;

/** A set that grants these key systems, Widevine up to a certain level. */
function standOn(systems: string[], strongest: string) {
  const levels = Object.values(WidevineRobustnessLevels) as string[];
  const isWeakEnough = ({ robustness = '' }: MediaKeySystemMediaCapability) =>
    levels.indexOf(robustness) <= levels.indexOf(strongest);
  vi.stubGlobal('navigator', {
    userAgent: '',
    requestMediaKeySystemAccess: async (
      system: string,
      [{ videoCapabilities = [] }]: [MediaKeySystemConfiguration],
    ) => {
      if (!systems.includes(system)) throw new Error('Not here');
      if (system === WIDEVINE && !videoCapabilities.every(isWeakEnough))
        throw new Error('Too weak');
      return {};
    },
  });
}

/** An engine that remembers what it is told. */
function engine() {
  const getRequestHeadersFromMessage = () => ({ 'Content-Type': 'text/xml' });
  return {
    getKeySystems: () => [{ systemString: PLAYREADY, getRequestHeadersFromMessage }],
    setProtectionData: vi.fn(),
  };
}

const options = { licenseServerUrl: 'https://licences.test', headers: {} };
const drm = { playReady: options, widevine: options };

test.each([
  ['both, in software', [WIDEVINE, PLAYREADY], '', {}, { [WIDEVINE]: 1, [PLAYREADY]: 2 }],
  [
    'PlayReady first where it alone is in hardware',
    [WIDEVINE, PLAYREADY, HARDWARE],
    SW_SECURE_CRYPTO,
    { enableHardwareDrm: true },
    { [WIDEVINE]: 3, [PLAYREADY]: 2 },
  ],
  [
    'Widevine first where both are in hardware',
    [WIDEVINE, PLAYREADY, HARDWARE],
    HW_SECURE_ALL,
    { enableHardwareDrm: true },
    { [WIDEVINE]: 1, [PLAYREADY]: 2 },
  ],
  [
    'not the one that failed',
    [WIDEVINE, PLAYREADY],
    '',
    { selectedKeySystem: HARDWARE },
    { [WIDEVINE]: 1 },
  ],
  ['not one that the set lacks', [PLAYREADY], '', {}, { [PLAYREADY]: 2 }],
])('key systems to try: %s', async (_, systems, strongest, request, expected) => {
  standOn(systems, strongest || SW_SECURE_CRYPTO);
  const dash = engine();
  const keySystems = new WidevinePlayReady(dash as unknown as DashEngine, {});
  await keySystems.init({ drm, enableHardwareDrm: false, ...request });
  const [data] = dash.setProtectionData.mock.lastCall ?? [];
  const priorities = Object.entries<{ priority: number }>(data).map(([name, { priority }]) => [
    name,
    priority,
  ]);
  expect(Object.fromEntries(priorities)).toEqual(expected);
});

test('headers of the service go beside those that the set asks for', async () => {
  standOn([PLAYREADY], SW_SECURE_CRYPTO);
  const dash = engine();
  const [system] = dash.getKeySystems();
  dash.getKeySystems = () => (system ? [system] : []);
  const playReady = { ...options, headers: () => ({ Authorization: 'Bearer one' }) };
  const keySystems = new WidevinePlayReady(dash as unknown as DashEngine, {});
  await keySystems.init({ drm: { playReady }, enableHardwareDrm: false });
  expect(system?.getRequestHeadersFromMessage()).toEqual({
    'Content-Type': 'text/xml',
    Authorization: 'Bearer one',
  });
});
