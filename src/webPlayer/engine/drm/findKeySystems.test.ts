import { expect, test } from 'vitest';
import {
  KEY_SYSTEM_PLAYREADY_RECOMMENDATION as HARDWARE_PLAYREADY,
  KeySystems,
} from '../core/constants';
import { findKeySystems } from './findKeySystems';
import { standOn } from './testing';

const { PLAYREADY, WIDEVINE } = KeySystems;

const softwareWidevine = `${WIDEVINE} SW_SECURE_CRYPTO`;
const hardwareWidevine = `${WIDEVINE} HW_SECURE_ALL`;
const hardwarePlayReady = `${HARDWARE_PLAYREADY} 3000`;

const all = [softwareWidevine, hardwareWidevine, PLAYREADY, hardwarePlayReady];
const options = { licenseServerUrl: 'https://licences.test', headers: {} };

test.each([
  [
    'in software, Widevine comes first',
    all,
    { enableHardwareDrm: false },
    { [WIDEVINE]: '', [PLAYREADY]: '' },
  ],
  [
    'PlayReady comes first where it alone decrypts in hardware',
    [softwareWidevine, PLAYREADY, hardwarePlayReady],
    {},
    { [HARDWARE_PLAYREADY]: '3000', [PLAYREADY]: '3000', [WIDEVINE]: 'SW_SECURE_CRYPTO' },
  ],
  [
    'Widevine stays first where both do',
    all,
    {},
    { [WIDEVINE]: 'HW_SECURE_ALL', [HARDWARE_PLAYREADY]: '3000', [PLAYREADY]: '3000' },
  ],
  [
    'a switch of its own keeps PlayReady out of the hardware',
    all,
    { enablePlayReadyHardwareDrm: false },
    { [WIDEVINE]: 'HW_SECURE_ALL', [PLAYREADY]: '' },
  ],
  [
    'one that failed is left out, under all its names',
    all,
    { selectedKeySystem: HARDWARE_PLAYREADY },
    { [WIDEVINE]: 'HW_SECURE_ALL' },
  ],
  ['one that the set lacks is left out', [PLAYREADY], {}, { [PLAYREADY]: '' }],
])('%s', async (_, granted, wanted, expected) => {
  standOn(granted);
  const drm = { playReady: options, widevine: options };
  const found = await findKeySystems({ drm, enableHardwareDrm: true, ...wanted });
  const levels = found.flatMap(({ names, videoRobustness }) =>
    names.map((name) => [name, videoRobustness]),
  );
  expect(levels).toEqual(Object.entries(expected));
});
