/*
 * Renders small components to static markup, to check which source decides the text direction and
 * how `useLabels` fills in and joins up several texts.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test, vi } from 'vitest';
import { environmentOf } from '../../config/environment';
import { LabelsContext, useLabels } from './context';

/**
 * Receives the hook as a prop, because each test case imports its own copy of the context module.
 */
const Direction = ({ useIsRTL }: { useIsRTL: () => boolean }) => (useIsRTL() ? 'rtl' : 'ltr');

test.each([
  ['androidtv', 'the device', 'ltr'],
  ['tizen', 'the provider', 'rtl'],
])('on %s, the text direction is that of %s', async (PLATFORM, _, direction) => {
  // The order matters: `doMock` affects only later imports, so the modules are cleared first, then
  // the platform is set, and only then the context is imported.
  vi.resetModules();
  vi.doMock('../../config/build', () => environmentOf({ PLATFORM }));
  const { renderToStaticMarkup } = await import('react-dom/server');
  const { RTLContextProvider, useIsRTL } = await import('./context');
  const page = (
    <RTLContextProvider value={true}>
      <Direction useIsRTL={useIsRTL} />
    </RTLContextProvider>
  );
  expect(renderToStaticMarkup(page)).toBe(direction);
});

function Texts() {
  const { remaining, now, later } = useLabels(['remaining', 'now', 'later'], {
    remaining: { duration: '5 min' },
  });
  return [remaining.value, now.value, later.value].join();
}

test('`useLabels` returns several texts, each with its own values', () => {
  const labels = { remaining: '{{duration}} left', now: 'Now' };
  const screen = (
    <LabelsContext value={{ labels, activeLocale: 'en_US' }}>
      <Texts />
    </LabelsContext>
  );
  // "later" has no label, so its marked key appears instead.
  expect(renderToStaticMarkup(screen)).toBe('5 min left,Now,__##later##__');
});
