/*
 * Checks the texts and states of the advertising controls by rendering them to static markup,
 * without a browser or a player. The tables cover the edge cases: overlong advertisements,
 * countdowns at or below zero, and addresses that must not be opened.
 */
import type { ReactNode } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { AdsLearnMore } from './AdsLearnMore';
import { AdsSkipAd } from './AdsSkipAd';
import { BreakStatus } from './BreakStatus';

/**
 * Removes the tags, so that the tests compare only what a viewer reads.
 */
const renderText = (markup: ReactNode) => renderToStaticMarkup(markup).replace(/<[^>]*>/g, '');

// The index counts from 0, so 1 is displayed as "Ad 2". The remaining 30 - 12.4 = 17.6 seconds are
// rounded down to 0:17, and a negative rest is displayed as 0:00.
test.each([
  ['the second of three advertisements', 12.4, undefined, 'Ad 2 of 3 · 0:17'],
  ['an advertisement that is longer than announced', 31, undefined, 'Ad 2 of 3 · 0:00'],
  ['a custom pattern', 12.4, '%TIME%/%DURATION% %COUNT%/%COUNT%', '0:12/0:30 3/%COUNT%'],
])('the status of a break: %s', (_, currentBreakClipTime, labelPattern, text) => {
  const status = { breakClipCount: 3, breakClipIndex: 1, currentBreakClipDuration: 30 };
  expect(renderText(<BreakStatus {...status} {...{ currentBreakClipTime, labelPattern }} />)).toBe(
    text,
  );
});

// The countdown rounds up, so 4.6 becomes 5. At 0 the text also depends on `isBreakSkippable`.
test.each([
  ['counts whole seconds', 4.6, false, 'Skip in 5s'],
  ['can be pressed after the countdown', 0, true, 'Skip Ad'],
  ['stays after the countdown', -1, true, 'Skip Ad'],
  ['is not displayed if the advertisement cannot be skipped', undefined, true, ''],
  ['is not displayed at 0 seconds if skipping is not allowed yet', 0, false, ''],
])('the skip button %s', (_, whenSkippable, isBreakSkippable, text) => {
  expect(renderText(<AdsSkipAd breakStatus={{ whenSkippable }} {...{ isBreakSkippable }} />)).toBe(
    text,
  );
});

// Only http and https addresses can be opened, in upper or lower case. An https address inside a
// data URL doesn't count.
test.each([
  ['https://advertiser.test/', true],
  ['HTTP://advertiser.test/', true],
  ['javascript:alert(1)', false],
  ['data:text/html,https://advertiser.test/', false],
  [undefined, false],
])('the address %s of an advertiser can be opened: %s', (clickThroughUrl, canOpen) => {
  const markup = renderToStaticMarkup(<AdsLearnMore clickThroughUrl={clickThroughUrl} />);
  expect(markup.includes('aria-disabled="false"')).toBe(canOpen);
});
