import { expect, test } from 'vitest';
import { transformAdUnits, transformSourceUrl } from './serverSideAds';

const url = 'https://cdn.test/one.m3u8';
const units = [
  { adProvider: 'DIRECT_MANIFEST', adManifestParams: [{ key: 'a', value: '1' }] },
  { adProvider: 'YOSPACE', insertionType: 'CSAI', adManifestParams: [{ key: 'b', value: '2' }] },
  { adProvider: 'DIRECT_MANIFEST' },
  { adProvider: 'DIRECT_MANIFEST', adManifestParams: [{ key: 'c', value: '3' }] },
];

test.each([
  ['its own URL without advertisements', url, undefined, url],
  [
    'the URL of the provider',
    url,
    { provider: 'YOSPACE', vmapUrl: 'https://y.test' },
    'https://y.test',
  ],
  ['its own URL if the provider has none', url, { provider: 'YOSPACE' }, url],
  ['a URL with parameters', url, { provider: 'DIRECT_MANIFEST' }, `${url}?a=1&c=3`],
  [
    'a URL with additional parameters',
    `${url}?t=0`,
    { provider: 'DIRECT_MANIFEST' },
    `${url}?t=0&a=1&c=3`,
  ],
])('a stream is played from %s', (_, given, ads, expected) => {
  expect(transformSourceUrl(given, ads, units)).toBe(expected);
});

test('a stream without advertising parameters keeps its URL', () => {
  expect(transformSourceUrl(url, { provider: 'DIRECT_MANIFEST' }, units.slice(1, 3))).toBe(url);
});

const serverSide = { adProvider: 'YOSPACE', insertionType: 'SSAI' };

test.each([
  [
    'those that the provider inserts into the stream',
    [...units, serverSide],
    'YOSPACE',
    [serverSide],
  ],
  ['the default one if none is configured', [], 'YOSPACE', [serverSide]],
  ['none without a configuration', undefined, 'YOSPACE', undefined],
  ['none of another provider', [serverSide], 'DIRECT_MANIFEST', undefined],
])('the player receives ad units: %s', (_, given, provider, expected) => {
  expect(transformAdUnits(given, provider)).toEqual(expected);
});
