/*
 * Renders the time selector and the time bar in a browser page, joined by a start time that a
 * small component holds as state. Key presses then move that state back until the button for
 * earlier hours can no longer keep the focus.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { openModules, withTelevision } from '../../../../test/television';

withTelevision();

/**
 * The page evaluates this string, so it imports modules by their served paths and creates elements
 * without JSX.
 */
const guideInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { EPGTimebar } = await import('/src/screens/Main/Guide/EPGTimebar.tsx');
  const { EPGTimeSelector } = await import('/src/screens/Main/Guide/EPGTimeSelector.tsx');
  const { connectRemote } = await import('/src/platform/remote.ts');
  const { $translation } = await import('/src/localisation/service.ts');
  const { default: labels } = await import('/config/labels.ts');
  await $translation.update(labels);
  connectRemote();

  const TWO_HOURS = 7200000;
  function Guide() {
    const [start, setStart] = React.useState(+new Date(2026, 10, 28, 23));
    const range = [start, start + TWO_HOURS].map((time) => new Date(time).toISOString());
    return [
      React.createElement(EPGTimeSelector, {
        key: 'selector',
        visibleTimeRange: range,
        handleFetchRequest: (way) => () => setStart(start + (way === 0 ? TWO_HOURS : -TWO_HOURS)),
        goToToday: () => {},
      }),
      React.createElement(EPGTimebar, { key: 'bar', from: range[0], to: range[1] }),
    ];
  }
  document.body.innerHTML = '<div></div>';
  ReactDOM.createRoot(document.body.firstChild).render(React.createElement(Guide));
})()`;

test('the guide ends a day ago, where the focus moves to the button for the present time', async () => {
  const { page, press } = await openModules({ isIsolated: true });
  await page.clock.install({ time: new Date(2026, 10, 28, 23, 10) });
  await runInPage(page, guideInPage);
  const read = () => page.locator('body').innerText();
  // The date belongs to the start of the range, so it stays the 28th although two of the four
  // slots begin after midnight.
  await expect.poll(read).toMatch(/^Sat, 28th Nov.*11:00 PM\s11:30 PM\s12:00 AM\s12:30 AM$/s);

  // Focus the button for earlier hours, and press it twelve times.
  await press('ArrowLeft', ...Array(12).fill('Enter'));
  // Twelve steps of two hours lead back 24 hours. Polling also makes sure that the last press is
  // rendered before the focus is read, just once, below.
  await expect.poll(read).toMatch(/^Fri, 27th Nov.*11:00 PM/s);
  expect(await page.evaluate(() => document.activeElement?.textContent)).toBe('TODAY');
});
