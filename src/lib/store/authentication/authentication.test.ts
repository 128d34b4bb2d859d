import { expect, test } from 'vitest';
import { AccountSelectors } from '../account/selectors';
import type { AppState } from '../slices';
import { UserProfileSelector } from '../userProfile/selectors';
import { loadCountries, parsePhoneNumber } from './countries';
import type { AuthenticationState } from './model';
import { AuthenticationSelectors as Selectors } from './selectors';

const stateWith = (authentication?: AuthenticationState) => ({ authentication }) as AppState;
const formWith = (values: Record<string, string>) =>
  stateWith({
    countries: { data: [{ iso3166alpha2: 'DE' }, { iso3166alpha2: 'FR' }] },
    flows: {
      signUp: {
        fields: Object.fromEntries(
          Object.entries(values).map(([name, value]) => [name, { value }]),
        ),
      },
    },
  });

test('selectors return empty values without a session', () => {
  const state = stateWith();
  expect(Selectors.getSessionUser(state)).toBeUndefined();
  expect(Selectors.getIsGuest(state)).toBe(false);
  expect(Selectors.getIsFlowFetching(state)).toBe(false);
  expect(Selectors.getConsentAnswers(state)).toEqual([]);
  expect(UserProfileSelector.getCurrentUserProfile(state)).toBeUndefined();
});

test.each([
  ['the current profile', 'mila', { autoAdvance: false }],
  ['the account if no profile is in use', undefined, { autoAdvance: true }],
])('the preferences are those of %s', (_, id, expected) => {
  const state = {
    authentication: { session: { user: id ? { pro: { id, tp: 'c' } } : {} } },
    userProfile: { data: { mila: { preferences: { autoAdvance: false } } } },
    account: { userPreferences: { data: { autoAdvance: true } } },
  } as unknown as AppState;
  expect(AccountSelectors.getUserPreferences(state)).toEqual(expected);
});

test.each([
  ['ID', true],
  ['GENERIC_OAUTH', false],
  ['OPENID_CONNECT', false],
])('viewers who signed in with %s can delete their account: %s', (apt, isAllowed) => {
  const state = stateWith({ session: { user: { ap: { apt } } } });
  expect(AccountSelectors.getAllowAccountDeletion(state)).toBe(isAllowed);
});

test.each([
  [{ genderDropdown: 'female', genderText: 'unread' }, 'female'],
  [{ genderDropdown: 'other', genderText: 'agender' }, 'agender'],
])('the gender of %o is %s', (values, gender) =>
  expect(Selectors.getGender(formWith(values), 'signUp')).toBe(gender),
);

test('a phone number is available after the list of countries has been loaded', async () => {
  const getPhoneNumber = Selectors.makeGetPhoneNumber();
  const state = formWith({ phoneCountryCode: 'DE', phoneNumber: '30 123' });
  expect(getPhoneNumber(state, 'signUp')).toBeUndefined();
  const countries = await loadCountries();
  expect(countries.DE).toMatchObject({ countryNameEn: 'Germany', currencyCode: 'EUR' });
  expect(getPhoneNumber(state, 'signUp')).toBe('+4930 123');
  expect(getPhoneNumber(formWith({ phoneNumber: '30 123' }), 'signUp')).toBeUndefined();
  expect(parsePhoneNumber('4 9', '30 1 23')).toBe('+4930123');
});

test('the selected country must be one that the service offers', () => {
  const selected = (addressCountryCode: string) =>
    Selectors.getSelectedCountry(formWith({ addressCountryCode }), 'signUp');
  expect(selected('FR')).toEqual({ iso3166alpha2: 'FR' });
  expect(selected('JP')).toBeUndefined();
});

test('if the service offers a single country, it is the default', () => {
  const [one, other] = [{ iso3166alpha2: 'DE' }, { iso3166alpha2: 'FR' }];
  const defaultOf = (data: (typeof one)[]) =>
    Selectors.getDefaultCountry(stateWith({ countries: { data, defaultCountry: other } }));
  expect(defaultOf([one])).toBe(one);
  expect(defaultOf([one, one])).toBe(other);
});
