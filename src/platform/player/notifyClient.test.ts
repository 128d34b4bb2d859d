import { expect, test } from 'vitest';
import { createEndingReporter } from './notifyClient';

test('a video is about to end from its last ten seconds on, and again after each seek back', () => {
  const reports: string[] = [];
  let position = 0;
  const ending = createEndingReporter(() => ({
    onVideoAboutToEnd: ({ isAboutToEnd }) => reports.push(`${position} ${isAboutToEnd}`),
  }));
  for (position of [80, 91, 92, 100, 95, 96, 97, 50, 51, 92]) ending.update(position, 100);
  expect(reports).toEqual(['91 true', '95 false', '96 true', '50 false', '92 true']);
});
