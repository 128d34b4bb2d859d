/** Path of a five-pointed star in a view box of 12 × 12 units, for lines of width 1. */
export const starPath =
  'M6 1.45 7.47 4.43 10.76 4.9 8.38 7.22 8.94 10.5 6 8.95 3.06 10.5 3.62 7.22 1.24 4.9 4.53 4.43z';
