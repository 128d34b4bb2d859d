import type { ReactNode } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { AdsLearnMore } from './AdsLearnMore';
import { AdsSkipAd } from './AdsSkipAd';
import { BreakStatus } from './BreakStatus';

const textOf = (drawn: ReactNode) => renderToStaticMarkup(drawn).replace(/<[^>]*>/g, '');

test.each([
  ['the second of three', 12.4, undefined, 'Ad 2 of 3 · 0:17'],
  ['one that takes longer than it said', 31, undefined, 'Ad 2 of 3 · 0:00'],
  ['a pattern of the page', 12.4, '%TIME%/%DURATION% %COUNT%/%COUNT%', '0:12/0:30 3/%COUNT%'],
])('the status of a break: %s', (_, currentBreakClipTime, labelPattern, text) => {
  const status = { breakClipCount: 3, breakClipIndex: 1, currentBreakClipDuration: 30 };
  expect(textOf(<BreakStatus {...status} {...{ currentBreakClipTime, labelPattern }} />)).toBe(
    text,
  );
});

test.each([
  ['counts whole seconds', 4.6, false, 'Skip in 5s'],
  ['can be pressed once they are over', 0, true, 'Skip Ad'],
  ['stays, however long ago that was', -1, true, 'Skip Ad'],
  ['is not there for one that cannot be skipped', undefined, true, ''],
  ['does not count further than to 1', 0, false, ''],
])('the skip button %s', (_, whenSkippable, isBreakSkippable, text) => {
  expect(textOf(<AdsSkipAd breakStatus={{ whenSkippable }} {...{ isBreakSkippable }} />)).toBe(
    text,
  );
});

test.each([
  ['https://advertiser.test/', true],
  ['HTTP://advertiser.test/', true],
  ['javascript:alert(1)', false],
  ['data:text/html,https://advertiser.test/', false],
  [undefined, false],
])('the address %s of an advertiser can be opened: %s', (clickThroughUrl, canOpen) => {
  const drawn = renderToStaticMarkup(<AdsLearnMore clickThroughUrl={clickThroughUrl} />);
  expect(drawn.includes('aria-disabled="false"')).toBe(canOpen);
});
