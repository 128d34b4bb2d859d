/*
 * Checks which programmes and fillers a window gets. Times are written in hours, and the results
 * are turned into short texts such as '10.5-11 filler', so that a case reads like a timetable.
 */
import { expect, test } from 'vitest';
import { ONE_HOUR } from '../../../localisation/dates';
import { shownProgrammes } from './shownProgrammes';

/**
 * Hours count from 1970, so 10.5 is half past ten on the first day in UTC.
 */
const at = (hour: number) => hour * ONE_HOUR;
const programme = (from: number, to: number, placeholder?: boolean) => ({
  id: from,
  startDate: at(from),
  endDate: at(to),
  placeholder,
});

// Each case uses the window from 10 to 12. Programmes that cross its edges keep their full times,
// as 8-10.5 shows.
test.each([
  [
    'what touches the window',
    [
      [7, 8],
      [8, 10.5],
      [10.5, 13],
      [13, 14],
    ],
    ['8-10.5', '10.5-13'],
  ],
  [
    'a filler in a gap',
    [
      [10, 10.5],
      [11, 13],
    ],
    ['10-10.5', '10.5-11 filler', '11-13'],
  ],
  ['one filler before the first', [[10.75, 13]], ['10-10.75 filler', '10.75-13']],
  ['nothing when all of it lies far off', [[2, 3]], []],
])('%s', (_, times, expected) => {
  const programmes = times.map(([from = 0, to = 0]) => programme(from, to));
  const shown = shownProgrammes(programmes, { fromTs: at(10), toTs: at(12) });
  const texts = shown.map(
    ({ startDate, endDate, placeholder }) =>
      `${startDate / ONE_HOUR}-${endDate / ONE_HOUR}${placeholder ? ' filler' : ''}`,
  );
  expect(texts).toEqual(expected);
});

test('fillers that follow each other are one', () => {
  // The fillers 9.5-10 and 10-10.5 and the gap up to 11 must become one filler from 9.5 to 11.
  const programmes = [programme(9.5, 10, true), programme(10, 10.5, true), programme(11, 13)];
  const [filler, ...others] = shownProgrammes(programmes, { fromTs: at(9.5), toTs: at(11.5) });
  expect(filler).toMatchObject({ startDate: at(9.5), endDate: at(11), placeholder: true });
  expect(others).toEqual([programmes[2]]);
});
