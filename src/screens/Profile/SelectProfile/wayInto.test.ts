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
] as const)('%s', (_, type, account, way) => {
  expect(wayInto({ type: type as 'ADULT', category: 'SECONDARY' }, account)).toBe(way);
});

test.each([
  ['the main profile', 'MAIN', closed, 'editor'],
  ['another one', 'SECONDARY', open, 'watch'],
  ['another one of a protected account', 'SECONDARY', closed, 'pin'],
  ['the main profile after a child', 'MAIN', { ...closed, isKidsProfile: true }, 'pin'],
] as const)('before the set-up, %s', (_, category, account, way) => {
  const flow = 'CREATE_PROFILE';
  expect(wayInto({ type: 'ADULT', category }, { ...account, flow })).toBe(way);
});
