import { useMemo } from 'react';
import { DelayedLoader } from '../../components/DelayedLoader';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys } from '../../focus/focusKeys';
import type { PageView } from '../../uikit/PageManager';
import { ThemeProvider } from '../../uikit/theme';
import {
  ComposedPageContext,
  ComposedPageType,
  type ComposedPageValue,
} from './ComposedPageContext';
import { MissingPage } from './MissingPage';
import { LAYOUT, pageManager } from './pageManager';
import { playlistKitTheme, tvKitTheme } from './tvKitTheme';
import { useView } from './useView';

function Content({ view, type }: { view: PageView; type: ComposedPageType }) {
  const content = useMemo(() => pageManager.render(LAYOUT, view), [view]);
  return (
    <FocusContainer focusKey={`${FocusKeys.COMPOSED_PAGE_PREFIX}${type}`} shouldStealFocus>
      {content}
    </FocusContainer>
  );
}

function Page({ page }: { page: ComposedPageValue }) {
  const { view, isOutdated, hasFailed, load } = useView(page);
  // Keep the same object between renders, so that the buttons of the page aren't rendered again.
  const context = useMemo(() => ({ ...page, isOutdated }), [page, isOutdated]);
  if (view) {
    return (
      <ThemeProvider
        theme={page.type === ComposedPageType.PLAYLIST ? playlistKitTheme : tvKitTheme}
      >
        <ComposedPageContext value={context}>
          <Content view={view} type={page.type} />
        </ComposedPageContext>
      </ThemeProvider>
    );
  }
  if (!hasFailed) return <DelayedLoader />;
  return <MissingPage onRetry={page.id === null ? undefined : load} />;
}

/** A page that the service describes. The key resets its state when another title is opened. */
export const ComposedPage = (page: ComposedPageValue) => (
  <Page key={`${page.type}-${page.id}`} page={page} />
);
