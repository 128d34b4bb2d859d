import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';
import { demoForTest } from '../../../demo/testing';
import type { ImageLength } from './imageUrls';

beforeEach(() => vi.resetModules());

/** Imports `imageUrls` in a client that was started on a screen of this width. */
async function onScreen(width: number, scale = 1, PLATFORM = 'androidtv') {
  vi.doMock('../../../config/build', () => environmentOf({ PLATFORM }));
  const { Dimensions } = await import('react-native');
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width, height: 1080, scale, fontScale: 1 });
  return import('./imageUrls');
}

test.each<[string, number, number, ImageLength, ImageLength, string]>([
  ['an odd length is rounded up to an even one', 1920, 1, 301, 302, '302x302'],
  ['a small window requests images of twice the size', 1440, 1, 301, 302, '604x604'],
  ['the size is converted to device pixels', 960, 2, 262.5, 'AUTO', '1052xAUTO'],
])('%s', async (_, window, scale, width, height, size) => {
  const { generateImageUrlWithDimension } = await onScreen(window, scale);
  expect(generateImageUrlWithDimension('/prod/original/a.jpg', width, height)).toBe(
    `/prod/${size}/a.jpg`,
  );
});

test('in a browser, layout units are used as pixels', async () => {
  const { generateImageUrlWithDimension } = await onScreen(1920, 2, 'tizen');
  expect(generateImageUrlWithDimension('/original/a', 100.5, 210.94)).toBe('/101x211/a');
  expect(generateImageUrlWithDimension('/original/a', 301.6, 301.4)).toBe('/302x302/a');
});

test.each([
  ['/10x20.5/original/a', '/100x50/original/a'],
  ['/10x20/30x40/a', '/100x50/30x40/a'],
  ['/10X20/a', '/10X20/a'],
  ['https://cdn.test/a.jpg', 'https://cdn.test/a.jpg'],
  ['', ''],
  [undefined, ''],
])('%s is requested as %s', async (url, sized) => {
  const { generateImageUrlWithDimension } = await onScreen(1920);
  expect(generateImageUrlWithDimension(url, 100, 50)).toBe(sized);
});

test.each([
  ['/a%20b%2Fc%3F.jpg', '/a b%2Fc%3F.jpg'],
  ['/100%.jpg', '/100%.jpg'],
])('%s is decoded to %s', async (url, uri) => {
  expect((await onScreen(1920)).getSourceUri(url)).toEqual({ uri });
});

test('SVG images are recognised by their extension', async () => {
  const { isSVGUrl } = await onScreen(1920);
  expect(['/a.SVG?ts=1.png', '/a.png?b=.svg', undefined].map(isSVGUrl)).toEqual([
    true,
    false,
    false,
  ]);
});

test('the image service provides every size that the client requests', async () => {
  const { DEFAULT_IMAGE_DIMENSIONS, getSourceUriWithDimension } = await onScreen(960, 2);
  const { LOGO, LANDING_PAGE_BG } = DEFAULT_IMAGE_DIMENSIONS;
  const demo = await demoForTest();
  const { settings } = (await demo.get('/realm-settings/realm/ktx.corvane')).body;
  const still = `${demo.address}/images/prod/original/ktx.corvane/video/1001/wide.jpg`;
  const sources = [
    getSourceUriWithDimension(settings.LOGO, LOGO.width, LOGO.height),
    getSourceUriWithDimension(settings.LANDING_BG_WEB, LANDING_PAGE_BG.width, 'AUTO'),
    getSourceUriWithDimension(still, 'AUTO', 61.1),
    getSourceUriWithDimension(still, 262.5, 147.65625),
  ];
  const responses = await Promise.all(sources.map(({ uri }) => demo.get(uri)));
  expect(responses.map(({ status }) => status)).toEqual([200, 200, 200, 200]);
});
