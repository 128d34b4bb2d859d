/*
 * Checks which key systems `findKeySystems` returns, in which order and with which security level.
 * Each row stubs the key systems that the device grants, overrides some of the request's options
 * and lists the expected ids with their levels.
 */
import { expect, test } from 'vitest';
import {
  KEY_SYSTEM_PLAYREADY_RECOMMENDATION as HARDWARE_PLAYREADY,
  KeySystems,
} from '../core/constants';
import { findKeySystems } from './findKeySystems';
import { stubKeySystems } from './testing';

const { PLAYREADY, WIDEVINE } = KeySystems;

/**
 * A granted entry is a key system id, followed by a space and a security level if it has one.
 */
const softwareWidevine = `${WIDEVINE} SW_SECURE_CRYPTO`;
const hardwareWidevine = `${WIDEVINE} HW_SECURE_ALL`;
const hardwarePlayReady = `${HARDWARE_PLAYREADY} 3000`;

const all = [softwareWidevine, hardwareWidevine, PLAYREADY, hardwarePlayReady];
const options = { licenseServerUrl: 'https://licences.test', headers: {} };

// The order of the expected properties counts. In the second row, Widevine reaches only a software
// level while PlayReady has hardware, so both PlayReady ids come first, each with level 3000.
test.each([
  [
    'Widevine comes first if both decrypt in software',
    all,
    { enableHardwareDrm: false },
    { [WIDEVINE]: '', [PLAYREADY]: '' },
  ],
  [
    'PlayReady comes first if only PlayReady decrypts in hardware',
    [softwareWidevine, PLAYREADY, hardwarePlayReady],
    {},
    { [HARDWARE_PLAYREADY]: '3000', [PLAYREADY]: '3000', [WIDEVINE]: 'SW_SECURE_CRYPTO' },
  ],
  [
    'Widevine comes first if both decrypt in hardware',
    all,
    {},
    { [WIDEVINE]: 'HW_SECURE_ALL', [HARDWARE_PLAYREADY]: '3000', [PLAYREADY]: '3000' },
  ],
  [
    'hardware decryption can be disabled for PlayReady alone',
    all,
    { enablePlayReadyHardwareDrm: false },
    { [WIDEVINE]: 'HW_SECURE_ALL', [PLAYREADY]: '' },
  ],
  [
    'a key system that has failed is left out, under each of its ids',
    all,
    { selectedKeySystem: HARDWARE_PLAYREADY },
    { [WIDEVINE]: 'HW_SECURE_ALL' },
  ],
  [
    'a key system that the device does not support is left out',
    [PLAYREADY],
    {},
    { [PLAYREADY]: '' },
  ],
])('%s', async (_, granted, wanted, expected) => {
  stubKeySystems(granted);
  const drm = { playReady: options, widevine: options };
  // `wanted` comes last so that a row can switch off hardware decryption, which is otherwise on.
  const found = await findKeySystems({ drm, enableHardwareDrm: true, ...wanted });
  const levels = found.flatMap(({ names, videoRobustness }) =>
    names.map((name) => [name, videoRobustness]),
  );
  // Compares lists of pairs, because `toEqual` ignores the order of properties in objects.
  expect(levels).toEqual(Object.entries(expected));
});
