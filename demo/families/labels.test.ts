import { expect, test } from 'vitest';
import { demoForTest } from '../testing';
import { english } from '../texts/english';
import { labels } from '../texts/labels';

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

test('every translation fills in the same values as the English text', () => {
  const valuesIn = (text: string) => (text.match(/{{\w+}}/g) ?? []).sort();
  const values = (texts: Record<string, string>) =>
    Object.entries(texts).map(([key, text]) => [key, valuesIn(text)]);
  const expected = Object.fromEntries(values(english));
  for (const texts of Object.values(labels)) {
    expect(Object.fromEntries(values(texts))).toEqual(expected);
  }
});
