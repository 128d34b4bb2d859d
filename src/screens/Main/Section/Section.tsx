import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorView } from '../../../components/ErrorView';
import { Loader } from '../../../components/Loader';
import { useIsScreenVisible } from '../../../components/useIsScreenVisible';
import { useLoadError } from '../../../components/useLoadError';
import { useRetry } from '../../../components/useRetry';
import { FocusKeys } from '../../../focus/focusKeys';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { ContentActions } from '../../../lib/store/content/actions';
import { sectionInitialState } from '../../../lib/store/content/initialState';
import { defaultSectionLoadProps } from '../../../lib/store/content/loadProps';
import { isReplacedByList, loadSection } from '../../../lib/store/content/refresh';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { ContentSection } from '../../../lib/store/content/vocabulary';
import { getState, getStore } from '../../../lib/store/core/holder';
import { useStore } from '../../../lib/store/useStore';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
} from '../../../localisation/labelKeys';
import { navigateToHome, navigateToLogin } from '../../../navigation/navigator';
import type { RouteName } from '../../../navigation/routes';
import { $authentication } from '../../../session/authentication';
import { fetchMoreRows } from '../../../views/ContentRow/rowPaging';
import { Buckets } from './Buckets';
import { useRenewal } from './useRenewal';
import { useSectionDataHook } from './useSectionData';

const fetchSection = (section: string) =>
  getStore()?.dispatch(
    ContentActions.fetchContentRequest({ section, sectionProps: defaultSectionLoadProps() }),
  );

/** The error message of a section. If rows were loaded before, the message covers them. */
const SectionError = memo(({ sectionId, onRetry }: { sectionId: string; onRetry(): void }) => (
  <ErrorView
    title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
    subtitle={ERROR_DESCRIPTION_LABELS.APPLE_TV_ERROR_MESSAGE}
    buttons={[
      {
        text: BUTTON_LABELS.TRY_AGAIN,
        focusKey: `${FocusKeys.ERROR_BUTTON}-tryAgain-${sectionId}`,
        onPress: onRetry,
      },
      // Add a sign-in button if no guest's session could be started: the side menu, which normally has
      // this button, is missing then.
      ...($authentication.isLoggedOut
        ? [
            {
              text: BUTTON_LABELS.SIGN_IN,
              focusKey: `${FocusKeys.ERROR_BUTTON}-signIn-${sectionId}`,
              onPress: navigateToLogin,
            },
          ]
        : []),
    ]}
  />
));

function goHome() {
  fetchSection(ContentSection.HOME);
  navigateToHome();
}

const EmptySection = ({ sectionId }: { sectionId: string }) => (
  <ErrorView
    testID="noContentAvailable"
    title={
      sectionId === ContentSection.SCHEDULE ? 'noContentAvailableSchedule' : 'noContentAvailable'
    }
    buttons={[
      {
        text: BUTTON_LABELS.HOME,
        focusKey: `${FocusKeys.ERROR_BUTTON}-home`,
        onPress: goHome,
      },
    ]}
  />
);

/** The hero and the rows of a section, or a message if there are none. */
const Section = memo(function Section({ sectionId }: { sectionId: string }) {
  const data = useSectionDataHook({ sectionId });
  const { buckets, heroes, isFetchingNext, lastSeen, moreDataAvailable, section } = data;
  const hasFailed = useStore((state) => ContentSelectors.hasSectionFailed(state, sectionId));
  const hasContent = buckets.length > 0 || heroes.length > 0;
  // If the first page had only empty rows, keep loading until the next ones have arrived.
  const isFetching = data.isFetching || (isFetchingNext && !hasContent);
  const areRowsMissing = buckets.length === 0 && moreDataAvailable;
  const { hasError, retry } = useLoadError(
    {
      hasFailed: hasFailed || (areRowsMissing && !hasContent && !isFetching),
      isFetching,
      isGone: section.isNotFound,
      hasContent,
    },
    () => fetchSection(sectionId),
  );
  // If the rows below the heroes can't be loaded, retry while the heroes stay usable.
  useRetry(
    { isMissing: areRowsMissing && hasContent, isFetching: isFetching || isFetchingNext },
    () => fetchMoreRows(sectionId, lastSeen),
  );
  if (!isFetching && !hasContent && !hasError) return <EmptySection sectionId={sectionId} />;
  return (
    <>
      {hasError && <SectionError sectionId={sectionId} onRetry={retry} />}
      {isFetching && buckets.length === 0 ? (
        !hasError && <Loader />
      ) : (
        // Make the rows inert while the message covers them, so that the arrow keys can't focus them.
        <View testID="contentContainer" {...{ inert: hasError }} style={styles.content}>
          <Buckets sectionId={sectionId} hasParentError={hasError} />
        </View>
      )}
    </>
  );
});

interface Props {
  sectionId: string;
  screenName: RouteName;
  hasSidebar: boolean;
}

/** The screen of a section, which is a page of rows from the service. */
export const SectionContainer = memo(function SectionContainer(props: Props) {
  const { sectionId, screenName, hasSidebar } = props;
  // Whether the section isn't in the store yet, or was removed from it, for example after a purchase.
  const isMissing = useStore(
    (state) => ContentSelectors.getSection(state, sectionId) === sectionInitialState,
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: load again when the section was removed
  useEffect(() => loadSection(sectionId), [sectionId, isMissing]);
  const isScreenVisible = useIsScreenVisible();
  useEffect(() => {
    const { isAnswered } = ContentSelectors.getSection(getState(), sectionId);
    // Load the section at once when the viewer returns to it after a failure, or from a list of the
    // account that has replaced it.
    if (isScreenVisible && (!isAnswered || isReplacedByList(sectionId))) loadSection(sectionId);
  }, [sectionId, isScreenVisible]);
  useRenewal(sectionId);
  return (
    <ScreenContainer hasSidebar={hasSidebar} screenName={screenName}>
      {/* Render each section as a new page, so that it starts at the top and with its first hero. */}
      <Section key={sectionId} sectionId={sectionId} />
    </ScreenContainer>
  );
});

const styles = StyleSheet.create({ content: { flex: 1, overflow: 'hidden' } });
