import { describe, expect, test, vi } from 'vitest';
import { KeySystems } from '../core/constants';
import { bigEndianToLittleEndianUuid, isDrmKeyIdPlayable, parseDrmStatusKeyId } from './keyIds';

const id = '00112233445566778899aabbccddeeff';
const reversed = '33221100554477668899aabbccddeeff';

test.each([
  ['the bytes of the first three fields are reversed', id, reversed],
  ['an id that is too short is rejected', id.slice(1), undefined],
  ['an id that is not hexadecimal is rejected', id.replace('a', 'x'), undefined],
])('%s', (_, given, expected) => expect(bigEndianToLittleEndianUuid(given)).toBe(expected));

describe('a key id that the browser reports', () => {
  const bytes = Uint8Array.from(Buffer.from(`ffff${id}`, 'hex'));
  test.each([
    ['is not changed in other browsers', KeySystems.PLAYREADY, 'Chrome/120', id],
    ['is reversed for PlayReady in Edge', KeySystems.PLAYREADY, 'Chrome/120 Edg/120', reversed],
    ['is reversed for PlayReady on a console', KeySystems.PLAYREADY, 'PlayStation 4/11', reversed],
    ['is never reversed for Widevine', KeySystems.WIDEVINE, 'Chrome/120 Edg/120', id],
  ])('%s', (_, keySystem, userAgent, expected) => {
    vi.stubGlobal('navigator', { userAgent });
    // Pass a part of a larger buffer. The bytes before that part must be ignored.
    expect(parseDrmStatusKeyId(bytes.subarray(2), keySystem)).toBe(expected);
  });
});

test.each([
  ['a usable key', { [id]: 'usable' }, true],
  ['a pending key whose id is reversed', { [reversed]: 'status-pending' }, true],
  ['an expired key', { [id]: 'expired' }, false],
  ['a key that is missing', {}, false],
  ['a key without any known status', undefined, true],
] as const)('whether a video can be played with %s', (_, statuses, expected) => {
  const asInManifests = '00112233-4455-6677-8899-AABBCCDDEEFF';
  expect(isDrmKeyIdPlayable(asInManifests, statuses)).toBe(expected);
});
