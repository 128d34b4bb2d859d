import { expect, test } from 'vitest';
import { DEFAULT_CONFIG } from '../config/defaultConfig';
import { canPlayType } from './canPlayType';
import { createConfig } from './config';

test.each([
  ['Application/DASH+XML; charset=utf-8', 'PROBABLY'],
  ['application/vnd.ms-sstr+xml', 'PROBABLY'],
  ['application/x-mpegURL', 'NO'],
])('%s is played: %s', (type, expected) => expect(canPlayType(type)).toBe(expected));

test('dash.js limits the quality to the size of the video element unless configured otherwise', () => {
  const abr = { limitBitrateByPortal: false };
  const { dashConfig } = createConfig({ dashConfig: { streaming: { abr } } }, DEFAULT_CONFIG);
  expect(dashConfig.streaming?.abr).toMatchObject({
    limitBitrateByPortal: false,
    usePixelRatioInLimitBitrateByPortal: true,
  });
});
