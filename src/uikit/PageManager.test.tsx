import { isValidElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { beforeEach, expect, test, vi } from 'vitest';
import { DEFAULT_COMPONENTS } from './defaultComponents';
import {
  type Components,
  type ElementProps,
  type LayoutProps,
  type PageElement,
  PageManager,
} from './PageManager';
import { type KitTheme, ThemeProvider } from './theme';

const renderedProps: ElementProps[] = [];
beforeEach(() => void renderedProps.splice(0));

/** A component that records its props, and renders the React elements among them. */
function Probe(props: ElementProps) {
  renderedProps.push(props);
  const inside = Object.values(props).flat();
  return <i>{inside.filter((value) => isValidElement(value))}</i>;
}
const components: Components = new Map([['probe', Probe]]);

const element = (attributes?: object, $type = 'probe', $zone?: string): PageElement => ({
  $type,
  $zone,
  attributes,
});
const unknown = ['constructor', 'toString', 'carousel'].map((type) => element({}, type));

const Layout = ({ zone, getZoneElements }: LayoutProps) => (
  <>
    <b>{zone('A')}</b>
    <b>{zone()}</b>
    <u>{getZoneElements().length}</u>
  </>
);

test('an element gets a key that describes its position on the page', () => {
  const manager = new PageManager(components);
  const page = element({ header: element(), actions: ['x', element({ icon: element() })] });
  renderToStaticMarkup(manager.build(page, { key: 'element[0]' }));
  expect(renderedProps.map(({ context }) => context.key)).toEqual([
    'element[0]',
    'element[0]-header',
    'element[0]-actions[1]',
    'element[0]-actions[1]-icon',
  ]);
});

test("attributes can't override the props that every element gets", () => {
  const manager = new PageManager(components);
  const given = { components: 1, onAction: 2, context: 3, text: 4 };
  renderToStaticMarkup(manager.build(element(given), { key: 'place' }));
  expect(renderedProps[0]).toMatchObject({
    components,
    onAction: manager.handleAction,
    context: { key: 'place' },
    text: 4,
  });
});

test('unknown elements of a page are left out', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const manager = new PageManager(components);
  manager.registerLayout({ name: 'page', component: Layout, zones: ['A'] });
  const elements = [
    ...unknown.map((one) => ({ ...one, $zone: 'A' })),
    element({ image: unknown[0], actions: [unknown[1], 'x', element()] }, 'probe', 'A'),
    element({}, 'probe', 'B'),
    element({}, 'probe'),
  ];
  const page = renderToStaticMarkup(manager.render('page', { elements }));
  expect(page).toBe('<b><i><i></i></i></b><b><i></i></b><u>1</u>');
  expect(renderedProps[0]?.image).toBeUndefined();
  expect(renderedProps[0]?.actions).toHaveLength(2);
  expect(warn).toHaveBeenCalledWith('Component type not found: constructor');
});

test('a page without a list of elements is empty', () => {
  const manager = new PageManager();
  manager.registerLayout({ name: 'page', component: Layout, zones: [] });
  const page = manager.render('page', JSON.parse('{"elements":null}'));
  expect(renderToStaticMarkup(page)).toBe('<b></b><b></b><u>0</u>');
});

test('setting a handler keeps the default handlers of other actions', () => {
  const log = vi.spyOn(console, 'log').mockReturnValue();
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const manager = new PageManager();
  manager.setHandlers(new Map([['play', (data) => [data]]]));
  expect(manager.handleAction({ type: 'play', data: 7 })).toEqual([7]);
  expect(manager.handleAction({ type: 'share', data: 8 })).toBeUndefined();
  expect(log).toHaveBeenCalledWith('action handler: ', 8);
  manager.handleAction({ type: 'constructor' });
  expect(warn).toHaveBeenCalledWith('unknown action', { type: 'constructor' });
});

test("components of one page manager aren't used by another", () => {
  new PageManager().setComponent('bucket', Probe);
  renderToStaticMarkup(new PageManager().build(element({}, 'bucket'), { key: 'row' }));
  expect(renderedProps).toEqual([]);
  expect(DEFAULT_COMPONENTS.get('bucket')).not.toBe(Probe);
});

test.each([
  ['a tag is dimmed', 'element[0]-tags[1]', {}, '#FFFFFFAA'],
  ['any other text is white', 'element[0]', {}, '#FFFFFF'],
  ['a text has the colour of its attributes', 'element[0]-tags[1]', { color: 'red' }, 'red'],
])('%s', (_, key, attributes, color) => {
  const theme = { fonts: {}, paragraphFontSize: 24 } as KitTheme;
  const renderInTheme = (attributes: object, key: string) =>
    renderToStaticMarkup(
      <ThemeProvider theme={theme}>
        {new PageManager().build(element(attributes, 'textblock'), { key })}
      </ThemeProvider>,
    );
  expect(renderInTheme(attributes, key)).toBe(renderInTheme({ color }, ''));
});
