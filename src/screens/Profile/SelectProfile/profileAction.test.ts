import { expect, test } from 'vitest';
import { getProfileAction } from './profileAction';

const unprotectedAccount = { isPinProtected: false, isKidsProfile: false };
const protectedAccount = { ...unprotectedAccount, isPinProtected: true };

test.each([
  ['an adult in an account without a PIN', 'ADULT', unprotectedAccount, 'watch'],
  ['an adult in an account with a PIN', 'ADULT', protectedAccount, 'pin'],
  ['a child in an account with a PIN', 'CHILD', protectedAccount, 'watch'],
  ['an adult after the PIN was entered', 'ADULT', { ...protectedAccount, pin: '4711' }, 'watch'],
  [
    'an adult while a child is watching',
    'ADULT',
    { ...protectedAccount, pin: '4711', isKidsProfile: true },
    'pin',
  ],
  [
    'an adult while a child is watching, in an account without a PIN',
    'ADULT',
    { ...unprotectedAccount, isKidsProfile: true },
    'watch',
  ],
  ['a viewer whose type is unknown', undefined, protectedAccount, 'pin'],
] as const)('a press on the profile of %s', (_, type, account, action) => {
  expect(getProfileAction({ type: type as 'ADULT', category: 'SECONDARY' }, account)).toBe(action);
});

test.each([
  ['the main profile', 'MAIN', protectedAccount, 'editor'],
  ['another profile', 'SECONDARY', unprotectedAccount, 'watch'],
  ['another profile in an account with a PIN', 'SECONDARY', protectedAccount, 'pin'],
  [
    'the main profile while a child is watching',
    'MAIN',
    { ...protectedAccount, isKidsProfile: true },
    'pin',
  ],
] as const)(
  'while the main profile is incomplete, a press on %s',
  (_, category, account, action) => {
    const flow = 'CREATE_PROFILE';
    expect(getProfileAction({ type: 'ADULT', category }, { ...account, flow })).toBe(action);
  },
);
