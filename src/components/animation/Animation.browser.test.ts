import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';

withTelevision();

interface Screen {
  /** Renders several animated views, and returns the scale, opacity and colour of each. */
  show(): string[];
  looks(): string[];
}

const screenInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { flushSync } = (await import('/@id/react-dom')).default;
  const { Animation } = await import('/src/components/animation/Animation.tsx');
  const { getScaleConfig, getFadeInConfig, getBackgroundColorConfig } = await import(
    '/src/components/animation/presets.ts'
  );

  const outputRange = ['rgb(200, 0, 0)', 'rgb(0, 0, 200)'];
  const animated = (toValue, hidden) =>
    React.createElement(Animation, {
      key: toValue + ' ' + hidden,
      configs: [
        getScaleConfig({ toValue, duration: 200 }),
        getFadeInConfig({ toValue, duration: 200, hidden, fromValue: 0.25 }),
        getBackgroundColorConfig({ toValue, duration: 200, outputRange }),
      ],
    });
  const text = React.createElement(Animation, { key: 'text', type: 0, configs: [] });
  const root = ReactDOM.createRoot(document.body);
  // Render a first view and wait for it: the code for animations is loaded only then.
  root.render(animated(0));
  while (!document.body.firstChild) await new Promise(requestAnimationFrame);
  flushSync(() => root.render(null));
  const looks = () =>
    [...document.body.children].map((view) => {
      const { transform, opacity, backgroundColor } = getComputedStyle(view);
      return [new DOMMatrix(transform).a, opacity, backgroundColor].join(' ');
    });
  return {
    looks,
    show() {
      flushSync(() => root.render([animated(1), animated(0), animated(0.5), animated(1, true), text]));
      return looks();
    },
  };
})()`;

const start = '1 0.25 rgb(200, 0, 0)';

test.each([
  [
    'androidtv',
    'is rendered in its final state',
    [
      '1.05 1 rgb(0, 0, 200)',
      '1 0 rgb(200, 0, 0)',
      '1.05 0.5 rgb(200, 0, 0)',
      '1.05 0.25 rgb(0, 0, 200)',
    ],
    undefined,
  ],
  [
    'tvos',
    'moves to its final state',
    [start, start, start, start],
    [
      '1.05 1 rgb(0, 0, 200)',
      '1 0 rgb(200, 0, 0)',
      '1.025 0.5 rgb(100, 0, 100)',
      '1.05 0 rgb(0, 0, 200)',
    ],
  ],
])('on %s, an animated view %s', async (platform, _, atOnce, later = atOnce) => {
  const { page } = await openModules({ platform });
  const screen = await runInPage<Screen>(page, screenInPage);
  expect(await screen.evaluate((screen) => screen.show())).toEqual(atOnce);
  await expect.poll(() => screen.evaluate((screen) => screen.looks())).toEqual(later);
});

const barsInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { flushSync } = (await import('/@id/react-dom')).default;
  const { AnimateWidth } = await import('/src/components/animation/AnimateWidth.tsx');

  const filled = [];
  const callbacks = ['whole', 'hidden', 'changed'].map((name) => () => filled.push(name));
  const bar = (props, index) =>
    React.createElement(AnimateWidth, { key: index, duration: 100, callback: callbacks[index], ...props });
  const root = ReactDOM.createRoot(document.body);
  const show = (...bars) => flushSync(() => root.render(bars.map(bar)));
  show({}, { hidden: true, fromValue: 0.5 }, { toValue: 0.2, duration: 9000 });
  await new Promise(requestAnimationFrame);
  show({}, { hidden: true, fromValue: 0.5 }, { toValue: 0.8 });
  return () => [filled, [...document.body.children].map((bar) => bar.style.width)];
})()`;

test('an animated width runs on every device, and calls its callback once unless it is hidden or interrupted', async () => {
  const { page } = await openModules();
  const bars = await runInPage<() => unknown>(page, barsInPage);
  await expect
    .poll(() => bars.evaluate((look) => look()))
    .toEqual([
      ['whole', 'changed'],
      ['100%', '50%', '80%'],
    ]);
});
