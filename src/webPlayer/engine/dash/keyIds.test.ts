import { describe, expect, test, vi } from 'vitest';
import { KeySystems } from '../core/constants';
import { bigEndianToLittleEndianUuid, isDrmKeyIdPlayable, parseDrmStatusKeyId } from './keyIds';

const id = '00112233445566778899aabbccddeeff';
const turned = '33221100554477668899aabbccddeeff';

test.each([
  ['an id is turned field by field', id, turned],
  ['one digit less is no id', id.slice(1), undefined],
  ['another letter is no id', id.replace('a', 'x'), undefined],
])('%s', (_, given, expected) => expect(bigEndianToLittleEndianUuid(given)).toBe(expected));

describe('a key id of the set', () => {
  const bytes = Uint8Array.from(Buffer.from(`ffff${id}`, 'hex'));
  test.each([
    ['is read as it is', KeySystems.PLAYREADY, 'Chrome/120', id],
    ['is turned for PlayReady in Edge', KeySystems.PLAYREADY, 'Chrome/120 Edg/120', turned],
    ['is turned for PlayReady on a console', KeySystems.PLAYREADY, 'PlayStation 4/11', turned],
    ['is never turned for Widevine', KeySystems.WIDEVINE, 'Chrome/120 Edg/120', id],
  ])('%s', (_, keySystem, userAgent, expected) => {
    vi.stubGlobal('navigator', { userAgent });
    // A view that begins later than its buffer.
    expect(parseDrmStatusKeyId(bytes.subarray(2), keySystem)).toBe(expected);
  });
});

test.each([
  ['a usable key', { [id]: 'usable' }, true],
  ['a key that is on its way, in the other order', { [turned]: 'status-pending' }, true],
  ['an expired key', { [id]: 'expired' }, false],
  ['a key that is missing', {}, false],
  ['a key of which nothing is known yet', undefined, true],
] as const)('%s', (_, statuses, expected) => {
  const asInManifests = '00112233-4455-6677-8899-AABBCCDDEEFF';
  expect(isDrmKeyIdPlayable(asInManifests, statuses)).toBe(expected);
});
