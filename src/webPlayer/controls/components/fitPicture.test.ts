/*
 * Checks the size, margin and font size of the layer over the video for each relation between the
 * shapes of player and video.
 */
import { expect, test } from 'vitest';
import { fitPicture } from './fitPicture';

const fitting = {
  resizeBehaviour: 'content',
  dynamicFontSize: true,
  dynamicFontSizeUnit: 7 / 240,
} as const;
const picture = { videoWidth: 1920, videoHeight: 1080 };

// The ratio 1080 / 1920 is rounded to 0.56, so the wider player gives 800 / 0.56 = 1428.57.
// Without a video the ratio is NaN, both comparisons fail, and the result equals that of the same
// shape.
test.each([
  ['a wider player', { width: 1920, height: 800 }, picture, [1428.57, 'auto', '0 auto', 41.67]],
  ['a taller player', { width: 1000, height: 1000 }, picture, ['auto', 560, 'auto 0', 29.17]],
  ['the same shape', { width: 1280, height: 720 }, picture, ['auto', 'auto', 'initial', 37.33]],
  [
    'no video yet',
    { width: 1280, height: 720 },
    { videoWidth: 0, videoHeight: 0 },
    ['auto', 'auto', 'initial', 37.33],
  ],
])('a box covers the video: %s', (_, player, picture, expected) => {
  const { width, height, margin, fontSize } = fitPicture(picture, player, fitting);
  // Round pixel lengths to hundredths and keep keywords such as "auto".
  const read = [width, height, margin, fontSize].map((size = '') =>
    size.endsWith('px') ? Math.round(Number.parseFloat(size) * 100) / 100 : size,
  );
  expect(read).toEqual(expected);
});
