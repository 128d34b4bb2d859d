/*
 * Renders described elements through a single `PageManager`, which gets its layout, its handler
 * and two extra components on loading. `describedPage` puts the manager's result inside the
 * English texts and the theme, ready for `render`. The handler and the recording component report
 * to the shared `records`.
 */
import labels from '../../config/labels';
import type { LabelValues } from '../../src/foundation/text';
import { TranslationContext } from '../../src/localisation/context';
import { labelOf } from '../../src/localisation/Translation';
import { type LayoutProps, type PageElement, PageManager } from '../../src/uikit/PageManager';
import { ThemeProvider } from '../../src/uikit/theme';
import { tvKitTheme } from '../../src/views/ComposedPage/tvKitTheme';
import { records } from './focus';

// Renders pages that the service describes, with the components of `src/uikit/` alone.
export { records, render } from './focus';

const Layout = ({ zone }: LayoutProps) => (
  <main style={{ marginInline: tvKitTheme.gutter }}>{zone('A')}</main>
);

const manager = new PageManager();
manager.registerLayout({ name: 'test', component: Layout, zones: ['A'] });
manager.setHandlers(new Map([['play', (data) => records.push(`plays ${data}`)]]));
// Fails during rendering, so tests can place a broken element among working ones.
manager.setComponent('broken', () => {
  throw new Error('This element cannot be rendered');
});
// Adds an entry at each rendering and displays nothing.
manager.setComponent('recorder', () => {
  records.push('rendered');
  return null;
});

const englishTexts = {
  translations: {},
  translate: (key: string, values?: LabelValues) => labelOf(labels.translations.en_US, key, values),
  changeLocale: async () => {},
  locale: '',
};

/**
 * `$zone` precedes the spread, so an element that names its own zone keeps it.
 */
export const describedPage = (elements: PageElement[]) => (
  <TranslationContext key="page" value={englishTexts}>
    <ThemeProvider theme={tvKitTheme}>
      {manager.render('test', { elements: elements.map((one) => ({ $zone: 'A', ...one })) })}
    </ThemeProvider>
  </TranslationContext>
);
