import { useLayoutEffect, useMemo, useState } from 'react';
import { ErrorView } from '../../components/ErrorView';
import { Loader } from '../../components/Loader';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys } from '../../focus/focusKeys';
import { screenFocusKeys } from '../../focus/focusMemory';
import { setFocus } from '../../focus/registry';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
} from '../../localisation/labelKeys';
import { getActiveSceneId, goBack } from '../../navigation/navigator';
import type { PageView } from '../../uikit/PageManager';
import { ThemeProvider } from '../../uikit/theme';
import { ComposedPageContext, type ComposedPageValue } from './ComposedPageContext';
import { LAYOUT, pageManager } from './pageManager';
import { tvKitTheme } from './tvKitTheme';
import { useView } from './useView';

/** Which control of each page had the focus last. */
type Places = Map<string, string>;

/** Sends the focus back. A control that arrives later asks for it, unless the viewer has moved on. */
function returnTo(key: string) {
  setFocus(key);
  const screen = getActiveSceneId();
  if (screen) screenFocusKeys[screen] = key;
}

interface Props {
  page: ComposedPageValue;
  name: string;
  places: Places;
}

function Content({ view, page, name, places }: Props & { view: PageView }) {
  const [before] = useState(() => places.get(name));
  useLayoutEffect(() => {
    if (before) returnTo(before);
  }, [before]);
  // As long as the description is the same, nothing is built anew.
  const drawn = useMemo(() => pageManager.render(LAYOUT, view), [view]);
  return (
    <FocusContainer
      focusKey={`${FocusKeys.COMPOSED_PAGE_PREFIX}${page.type}`}
      shouldStealFocus
      onFocusInside={(key) => places.set(name, key)}
    >
      {drawn}
    </FocusContainer>
  );
}

function Page(props: Props) {
  const { page } = props;
  const { view, hasFailed, load } = useView(page);
  if (view) {
    return (
      <ThemeProvider theme={tvKitTheme}>
        <ComposedPageContext value={page}>
          <Content {...props} view={view} />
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

/** A page that the platform describes. */
export function ComposedPage(page: ComposedPageValue) {
  const [places] = useState<Places>(() => new Map());
  const name = `${page.type}-${page.id}`;
  // Another title is another page, which begins anew; the viewer finds the place on each again.
  return <Page key={name} page={page} name={name} places={places} />;
}
