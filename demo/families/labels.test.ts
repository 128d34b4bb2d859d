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
])('somebody who asks in %s reads %s', async (asked, locale, signIn) => {
  const client = await demoForTest();
  const { body } = await client.get('/label', { headers: { 'Accept-Language': asked } });
  expect([body.default_locale, body.selected_locale]).toEqual(['en_US', locale]);
  expect(body.translations[locale].signIn).toBe(signIn);
});

const translations = { german, french, arabic, japanese };

test.each(Object.entries(translations))(
  '%s texts fill in the same values as the English ones',
  (_, texts) => {
    const valuesIn = (text: string) => (text.match(/{{\w+}}/g) ?? []).sort();
    const original: Record<string, string> = english;
    for (const [key, text] of Object.entries(texts)) {
      expect([key, valuesIn(text)]).toEqual([key, valuesIn(original[key] ?? '')]);
    }
  },
);

test.each(Object.entries(translations))('%s has every text that a screen asks for', (_, texts) => {
  const asked = Object.values(labelKeys).flatMap((table) => Object.values<string>(table));
  expect(asked.filter((key) => !Object.hasOwn(texts, key))).toEqual([]);
});

test('what nobody has translated yet is read in English, not as a key', () => {
  expect(german).not.toHaveProperty('golfScorecard');
  expect(labels.de_DE.golfScorecard).toBe('Scorecard');
  expect(labels.de_DE.signIn).toBe('Anmelden');
});
