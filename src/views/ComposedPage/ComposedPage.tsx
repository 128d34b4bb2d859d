import { useMemo } from 'react';
import { ErrorView } from '../../components/ErrorView';
import { Loader } from '../../components/Loader';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys } from '../../focus/focusKeys';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
} from '../../localisation/labelKeys';
import { goBack } from '../../navigation/navigator';
import type { PageView } from '../../uikit/PageManager';
import { ThemeProvider } from '../../uikit/theme';
import {
  ComposedPageContext,
  ComposedPageType,
  type ComposedPageValue,
} from './ComposedPageContext';
import { LAYOUT, pageManager } from './pageManager';
import { playlistKitTheme, tvKitTheme } from './tvKitTheme';
import { useView } from './useView';

function Content({ view, type }: { view: PageView; type: ComposedPageType }) {
  // As long as the description is the same, nothing is built anew.
  const drawn = useMemo(() => pageManager.render(LAYOUT, view), [view]);
  return (
    <FocusContainer focusKey={`${FocusKeys.COMPOSED_PAGE_PREFIX}${type}`} shouldStealFocus>
      {drawn}
    </FocusContainer>
  );
}

function Page({ page }: { page: ComposedPageValue }) {
  const { view, hasFailed, load } = useView(page);
  if (view) {
    return (
      <ThemeProvider
        theme={page.type === ComposedPageType.PLAYLIST ? playlistKitTheme : tvKitTheme}
      >
        <ComposedPageContext value={page}>
          <Content view={view} type={page.type} />
        </ComposedPageContext>
      </ThemeProvider>
    );
  }
  if (!hasFailed) return <Loader />;
  const isThere = page.id !== null;
  return (
    <ErrorView
      title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
      subtitle={ERROR_DESCRIPTION_LABELS.CONTENT_NOT_AVAILABLE}
      trapFocus
      buttons={[
        isThere
          ? { text: BUTTON_LABELS.TRY_AGAIN, focusKey: FocusKeys.ERROR_BUTTON, onPress: load }
          : { text: BUTTON_LABELS.GO_BACK, focusKey: FocusKeys.ERROR_BUTTON, onPress: goBack },
      ]}
    />
  );
}

/** A page that the platform describes. Another title is another page, which begins anew. */
export const ComposedPage = (page: ComposedPageValue) => (
  <Page key={`${page.type}-${page.id}`} page={page} />
);
