/*
 * Checks that neighbouring placeholders of `LoadingCard` pulse in opposite phase, and that they
 * stand still on a slow device. The page script pauses the animations and sets their time by hand,
 * so the opacities don't depend on how fast the test runs.
 */
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

/**
 * Returns code that renders placeholders in the page. The result of this code is the opacity of each
 * placeholder at the start of the animation, and 800 ms later.
 */
const pulseInPage = (props: object) => `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { flushSync } = (await import('/@id/react-dom')).default;
  const { LoadingCard } = await import('/src/components/LoadingCard.tsx');
  const root = ReactDOM.createRoot(document.body);
  flushSync(() => root.render(React.createElement(LoadingCard, ${JSON.stringify(props)})));
  return [0, 800].map((time) => {
    for (const animation of document.getAnimations()) {
      animation.pause();
      animation.currentTime = time;
    }
    return [...document.querySelectorAll('body > div > div')].map(
      (card) => getComputedStyle(card).opacity,
    );
  });
})()`;

// Each row holds the platform, the props, and the opacities at 0 ms and at 800 ms. On `panasonic`
// both lists are equal, because nothing moves.
test.each([
  ['androidtv', {}, ['1', '0.4', '1', '0.4'], ['0.4', '1', '0.4', '1']],
  ['androidtv', { paginatingRow: true }, ['1', '0.4'], ['0.4', '1']],
  ['panasonic', { paginatingRow: true }, ['1', '0.4'], ['1', '0.4']],
])(
  'on %s, placeholders with the props %j pulse alternately unless the device is slow',
  async (...values) => {
    // The rest element gathers the last two columns into one array, the same shape as the result
    // of the page script.
    const [platform, props, ...opacities] = values;
    const { page } = await openModules({ platform });
    expect(await page.evaluate(pulseInPage(props))).toEqual(opacities);
  },
);
