/*
 * Checks the English texts for slips that would cause no error: placeholders that differ between
 * singular and plural, stray braces, lost spaces and a sign-in address outside the tenant's
 * domains.
 */
import { expect, test } from 'vitest';
import { builtInRealmSettings } from './builtInRealmSettings';
import labels, { type LabelDocument } from './labels';

const document: LabelDocument = labels;
const english = document.translations[document.selected_locale] ?? {};
const valuesIn = (text = '') => (text.match(/{{\w+}}/g) ?? []).sort();

test.each([
  ['videoCount', 'videoCountPlural'],
  ['episodeCount', 'episodeCountPlural'],
  ['seasonCount', 'seasonCountPlural'],
  ['nbCharacter', 'nbCharacters'],
  ['nbDay', 'nbDays'],
  ['nbHour', 'nbHours'],
  ['nbMinute', 'nbMinutes'],
  ['freeForDay', 'freeForDays'],
  ['licenceDiscountPeriods', 'licenceDiscountsPeriods'],
])('%s and %s have the same placeholders', (one, many) => {
  // A missing text yields an empty list, so without this line two missing labels would pass as
  // equal.
  expect(valuesIn(english[one])).not.toEqual([]);
  expect(valuesIn(english[many])).toEqual(valuesIn(english[one]));
});

test('no placeholder is incomplete, and no text is the name of its key', () => {
  // Complete placeholders are removed first, so a brace that remains belongs to a broken one. A
  // text may equal its key unless the key is in camel case.
  const faulty = Object.entries(english).filter(
    ([key, text]) =>
      /[{}]/.test(text.replaceAll(/{{\w+}}/g, '')) || (text === key && /[a-z][A-Z]/.test(key)),
  );
  expect(faulty).toEqual([]);
});

test.each([
  ['connectedToAirplay ', ' Connected to Airplay'],
  ['selectedPaymentMethod_ZERO_BALANCE\t', 'WITH PROMO CODE'],
  ['', ''],
  ['signUpSplashSub', 'Get Started '],
  ['shareText', '{{shareTitle}}\\n\\n{{shareDescription}} Check out {{shareTitle}} on {{appName}}'],
])('the spaces and escapes of %j are still there after the file was formatted', (key, text) => {
  expect(english[key]).toBe(text);
});

test('the address for signing in is on a domain of the tenant', () => {
  const [host = '', path] = (english.pinLoginUrl ?? '').split('/');
  expect(builtInRealmSettings.domains).toContain(host);
  expect(path).toBe('tv-login');
});
