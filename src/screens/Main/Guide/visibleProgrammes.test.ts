/*
 * Checks what a channel displays between 10 and 12 o'clock: programmes that overlap the period,
 * and placeholders where there are none. Start and end are given in hours and compared as texts
 * such as '10.5-11 placeholder'.
 */
import { expect, test } from 'vitest';
import { ONE_HOUR } from '../../../localisation/dates';
import { getVisibleProgrammes } from './visibleProgrammes';

const at = (hour: number) => hour * ONE_HOUR;
/**
 * The start hour is also the id, which is unique as long as no two programmes of a case start
 * together.
 */
const programme = (from: number, to: number, placeholder?: boolean) => ({
  id: from,
  startDate: at(from),
  endDate: at(to),
  placeholder,
});

test.each([
  [
    'programmes that overlap the period',
    [
      [7, 8],
      [8, 10.5],
      [10.5, 13],
      [13, 14],
    ],
    ['8-10.5', '10.5-13'],
  ],
  [
    'a placeholder in a gap',
    [
      [10, 10.5],
      [11, 13],
    ],
    ['10-10.5', '10.5-11 placeholder', '11-13'],
  ],
  [
    'one placeholder before the first programme',
    [[10.75, 13]],
    ['10-10.75 placeholder', '10.75-13'],
  ],
  ['nothing if all programmes are at other times', [[2, 3]], []],
])('a channel in the guide displays %s', (_, times, expected) => {
  // The defaults satisfy the type checker, for which an element of a number array may be missing.
  // Each case gives both hours.
  const programmes = times.map(([from = 0, to = 0]) => programme(from, to));
  const shown = getVisibleProgrammes(programmes, { fromTs: at(10), toTs: at(12) });
  const texts = shown.map(
    ({ startDate, endDate, placeholder }) =>
      `${startDate / ONE_HOUR}-${endDate / ONE_HOUR}${placeholder ? ' placeholder' : ''}`,
  );
  expect(texts).toEqual(expected);
});

test('consecutive placeholders are joined', () => {
  // Two given placeholders touch the gap from 10.5 to 11. All three become one from 9.5 to 11, and
  // the programme after them stays unchanged.
  const programmes = [programme(9.5, 10, true), programme(10, 10.5, true), programme(11, 13)];
  const [placeholder, ...others] = getVisibleProgrammes(programmes, {
    fromTs: at(9.5),
    toTs: at(11.5),
  });
  expect(placeholder).toMatchObject({ startDate: at(9.5), endDate: at(11), placeholder: true });
  expect(others).toEqual([programmes[2]]);
});
