/*
 * Runs the transform on PSSH data under a stubbed user agent and compares the resulting bytes. The
 * boxes are assembled here as hexadecimal text, so the expected results don't depend on the parser
 * being tested.
 */
import { expect, test, vi } from 'vitest';
import { KEY_SYSTEM_PLAYREADY_RECOMMENDATION, KeySystems } from '../core/constants';
import { createInitDataTransform } from './initDataTransform';

const ids = {
  playReady: '9a04f07998404286ab92e65be0885f95',
  widevine: 'edef8ba979d64acea3c827dcd51d21ed',
};
/**
 * Not zero, so that a downgrade that loses the flags fails the test.
 */
const FLAGS = '0a0b0c';
/**
 * The key count 2 in four bytes, then two key ids of 16 bytes each. Version 0 has no such list, so
 * the expected boxes leave it out.
 */
const KEYS = `00000002${'11'.repeat(16)}${'22'.repeat(16)}`;
const DATA = '00000003010203';

const bytes = (hex: string) => new Uint8Array(Buffer.from(hex, 'hex'));
/** Returns a PSSH box in hexadecimal digits. 70737368 is its type, "pssh". */
function box(version: string, system: string, keys = '') {
  const rest = `70737368${version}${FLAGS}${system}${keys}${DATA}`;
  // Two digits make one byte, and the size also counts its own four bytes. Without keys, 31 + 4 =
  // 35 bytes give 00000023.
  return (rest.length / 2 + 4).toString(16).padStart(8, '0') + rest;
}

const both = box('01', ids.playReady, KEYS) + box('01', ids.widevine, KEYS);
const webOs3 = 'Mozilla/5.0 (Web0S; Linux/SmartTV) Chrome/38.0.2125.122 Safari/537.36';
const playStation4 = 'Mozilla/5.0 (PlayStation 4/10.50)';
const { WIDEVINE } = KeySystems;

test.each([
  [
    'a television of 2016 gets only the box of its key system, in version 0',
    webOs3,
    WIDEVINE,
    both,
    box('00', ids.widevine),
  ],
  [
    'an old console also gets only the box of its key system',
    playStation4,
    WIDEVINE,
    both,
    box('00', ids.widevine),
  ],
  ['a newer device gets the data unchanged', 'Chrome/79.0', WIDEVINE, both, both],
  [
    'a key system without a box gets the data unchanged',
    webOs3,
    KEY_SYSTEM_PLAYREADY_RECOMMENDATION,
    both,
    both,
  ],
  ['incomplete data stays unchanged', webOs3, WIDEVINE, '000000', '000000'],
  [
    'data with an invalid box size stays unchanged',
    webOs3,
    WIDEVINE,
    `00000000${both}`,
    `00000000${both}`,
  ],
])('%s', (_, userAgent, keySystem, given, expected) => {
  vi.stubGlobal('navigator', { userAgent });
  const logger = { debug: vi.fn(), info: vi.fn(), warn: vi.fn(), error: vi.fn() };
  const transform = createInitDataTransform({ createLogger: () => logger });
  expect(transform(bytes(given), 'cenc', { keySystem })).toEqual(bytes(expected));
});
