import { expect, test } from 'vitest';
import type { EpgProgramme } from './model';
import {
  fillGaps,
  generatePlaceholderProgramme,
  getProgrammeFromMessage,
  getProgrammesWithinTimeRange,
  type MessageProgramme,
} from './programmes';

const times = { startDate: '2026-01-01T10:00:00Z', endDate: 1_767_263_400_000 };

test('a programme whose text has no languages has no text', () => {
  expect(getProgrammeFromMessage({ ...times, genre: {} }, 'en_US').genre).toBeUndefined();
});

test.each([
  [
    'the text in the exact locale, even if another region comes first',
    'en_US',
    ['en_GB', 'en_US'],
    'en_US',
  ],
  ['the text for another region if its own is missing', 'es_MX', ['en_US', 'es_ES'], 'es_ES'],
  ['the first text if the language is missing', 'es_MX', ['en_US', 'fr_FR'], 'en_US'],
  ['no text if the service sends none', 'en_US', [], undefined],
])('a programme has %s', (_, locale, locales, shown) => {
  const localisedValues = Object.fromEntries(locales.map((key) => [key, key]));
  const programme = getProgrammeFromMessage({ ...times, genre: { localisedValues } }, locale);
  expect(programme).toStrictEqual({ ...times, duration: 30 * 60_000, genre: shown });
});

test('values that are not texts are ignored', () => {
  const description = { localisedValues: { en_US: { text: 'News' }, fr_FR: 'Infos' } };
  const programme = { ...times, description, thumbnailUrl: {} } as unknown as MessageProgramme;
  const { thumbnailUrl, ...texts } = getProgrammeFromMessage(programme, 'en_US');
  expect([texts.description, thumbnailUrl]).toEqual(['Infos', undefined]);
});

const at = (hour: number) => hour * 3_600_000;
const programme = (start: number, end: number): EpgProgramme => ({
  id: start,
  startDate: at(start),
  endDate: at(end),
});
/** Describes programmes as texts: "10-11" for a programme, "(11-12)" for a placeholder. */
const describeProgrammes = (programmes: EpgProgramme[]) =>
  programmes.map(({ startDate, endDate, placeholder }) => {
    const hours = `${startDate / at(1)}-${endDate / at(1)}`;
    return placeholder ? `(${hours})` : hours;
  });

test.each([
  [
    [programme(10, 11), programme(11.5, 12)],
    ['(9-10)', '10-11', '(11-11.5)', '11.5-12', '(12-13)'],
  ],
  [
    [programme(9, 11), programme(11 + 1 / 60, 13)],
    ['9-11', `${11 + 1 / 60}-13`],
  ],
  [[], []],
])('gaps of more than a minute are filled', (programmes, expected) => {
  expect(describeProgrammes(fillGaps(programmes, at(9), at(13)))).toEqual(expected);
  expect(fillGaps(programmes, undefined, at(13))).toBe(programmes);
});

test('programmes outside the window are left out', () => {
  const day = [programme(1, 2), programme(10, 11), programme(11, 12), programme(20, 21)];
  expect(describeProgrammes(fillGaps(day, at(10), at(12), true))).toEqual(['10-11', '11-12']);
  expect(
    describeProgrammes(getProgrammesWithinTimeRange(day, [at(2), at(11)], at(1), at(21))),
  ).toEqual(['(2-10)', '10-11']);
});

test('the placeholder before the first programme ends when that begins', () => {
  expect(describeProgrammes([generatePlaceholderProgramme(programme(10, 11))])).toEqual([
    '(8.5-10)',
  ]);
});
