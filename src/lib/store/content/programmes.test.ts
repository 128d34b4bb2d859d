import { expect, test } from 'vitest';
import { getProgrammeFromMessage } from './programmes';

const times = { startDate: '2026-01-01T10:00:00Z', endDate: 1_767_263_400_000 };

test.each([
  ['the very locale, also behind another of its language', 'en_US', ['en_GB', 'en_US'], 'en_US'],
  ['another region of the language', 'es_MX', ['en_US', 'es_ES'], 'es_ES'],
  ['the first text when the language is missing', 'es_MX', ['en_US', 'fr_FR'], 'en_US'],
  ['nothing when there is no text', 'en_US', [], undefined],
])('a programme is shown in %s', (_, locale, locales, shown) => {
  const localisedValues = Object.fromEntries(locales.map((key) => [key, key]));
  const programme = getProgrammeFromMessage({ ...times, genre: { localisedValues } }, locale);
  expect(programme).toStrictEqual({ ...times, duration: 30 * 60_000, genre: shown });
});
