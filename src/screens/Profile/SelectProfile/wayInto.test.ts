import { expect, test } from 'vitest';
import { wayInto } from './wayInto';

const open = { isPinProtected: false, isKidsProfile: false };
const closed = { ...open, isPinProtected: true };

test.each([
  ['an adult of an open account', 'ADULT', open, 'watch'],
  ['an adult of a protected account', 'ADULT', closed, 'pin'],
  ['a child of a protected account', 'CHILD', closed, 'watch'],
  ['an adult whose PIN is known', 'ADULT', { ...closed, pin: '4711' }, 'watch'],
  ['an adult after a child', 'ADULT', { ...closed, pin: '4711', isKidsProfile: true }, 'pin'],
  ['an adult after a child, all open', 'ADULT', { ...open, isKidsProfile: true }, 'watch'],
  ['somebody of unknown age', undefined, closed, 'pin'],
  ['anybody before the set-up', 'ADULT', { ...closed, flow: 'CREATE_PROFILE' }, 'editor'],
] as const)('%s', (_, type, account, way) => {
  expect(wayInto({ type: type as 'ADULT' }, account)).toBe(way);
});
