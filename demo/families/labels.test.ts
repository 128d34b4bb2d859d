/*
 * Checks the label endpoint and the tables of texts behind it. The first test asks a demo server
 * for labels in several languages, while the others compare the tables directly. A translation may
 * lack a text only if no label key refers to it, and the English text then takes its place.
 */
import { expect, test } from 'vitest';
import * as labelKeys from '../../src/localisation/labelKeys';
import { arabic } from '../labels/arabic';
import { english } from '../labels/english';
import { french } from '../labels/french';
import { german } from '../labels/german';
import { japanese } from '../labels/japanese';
import { labels } from '../labels/labels';
import { demoForTest } from '../testing';

test.each([
  ['de-DE', 'de_DE', 'Anmelden'],
  ['ja_JP', 'ja_JP', 'ログイン'],
  ['fr-CA', 'fr_FR', 'Se connecter'],
  ['tlh', 'en_US', 'Sign In'],
])('for the language %s, the texts are in %s', async (language, locale, signIn) => {
  const client = await demoForTest();
  const { body } = await client.get('/label', { headers: { 'Accept-Language': language } });
  expect([body.default_locale, body.selected_locale]).toEqual(['en_US', locale]);
  expect(body.translations[locale].signIn).toBe(signIn);
});

const translations = { german, french, arabic, japanese };

test.each(Object.entries(translations))(
  '%s texts have the same placeholders as the English ones',
  (_, texts) => {
    // Sorting allows a translation to use the placeholders in another order. Repeated ones are
    // kept, so their number must match as well.
    const valuesIn = (text: string) => (text.match(/{{\w+}}/g) ?? []).sort();
    const original: Record<string, string> = english;
    for (const [key, text] of Object.entries(texts)) {
      // The key is on both sides only so that a failure shows which text is wrong.
      expect([key, valuesIn(text)]).toEqual([key, valuesIn(original[key] ?? '')]);
    }
  },
);

test.each(Object.entries(translations))('%s has the texts of all label keys', (_, texts) => {
  const keys = Object.values(labelKeys).flatMap((table) => Object.values<string>(table));
  expect(keys.filter((key) => !Object.hasOwn(texts, key))).toEqual([]);
});

test('texts without a translation are in English', () => {
  expect(german).not.toHaveProperty('golfScorecard');
  expect(labels.de_DE.golfScorecard).toBe('Scorecard');
  expect(labels.de_DE.signIn).toBe('Anmelden');
});
