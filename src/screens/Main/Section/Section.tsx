import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorView } from '../../../components/ErrorView';
import { Loader } from '../../../components/Loader';
import { useLoadError } from '../../../components/useLoadError';
import { FocusKeys } from '../../../focus/focusKeys';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { ContentActions } from '../../../lib/store/content/actions';
import { sectionInitialState } from '../../../lib/store/content/initialState';
import { defaultSectionLoadProps } from '../../../lib/store/content/loadProps';
import { loadSection } from '../../../lib/store/content/refresh';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { ContentSection } from '../../../lib/store/content/vocabulary';
import { getStore } from '../../../lib/store/core/holder';
import { useStore } from '../../../lib/store/useStore';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
} from '../../../localisation/labelKeys';
import { navigateToHome, navigateToLogin } from '../../../navigation/navigator';
import type { RouteName } from '../../../navigation/routes';
import { $authentication } from '../../../session/authentication';
import { Buckets } from './Buckets';
import { useRenewal } from './useRenewal';
import { useSectionDataHook } from './useSectionData';

const fetchSection = (section: string) =>
  getStore()?.dispatch(
    ContentActions.fetchContentRequest({ section, sectionProps: defaultSectionLoadProps() }),
  );

/** The error above the rows that have arrived. */
const LoadingFailed = memo(({ sectionId, onRetry }: { sectionId: string; onRetry(): void }) => (
  <ErrorView
    title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
    subtitle={ERROR_DESCRIPTION_LABELS.APPLE_TV_ERROR_MESSAGE}
    buttons={[
      {
        text: BUTTON_LABELS.TRY_AGAIN,
        focusKey: `${FocusKeys.ERROR_BUTTON}-tryAgain-${sectionId}`,
        onPress: onRetry,
      },
      // Where the service lets no guest in, the menu with the way to sign in is missing, too.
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

const NothingThere = ({ sectionId }: { sectionId: string }) => (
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

/** Hero and rows of a section, or why there are none. */
const Section = memo(function Section({ sectionId }: { sectionId: string }) {
  const { buckets, heroes, isFetching, section } = useSectionDataHook({ sectionId });
  const isFilled = buckets.length > 0 || heroes.length > 0;
  const { hasError, retry } = useLoadError(
    { hasFailed: section.error, isFetching, isGone: section.isNotFound, hasContent: isFilled },
    () => fetchSection(sectionId),
  );
  if (!isFetching && !isFilled && !hasError) return <NothingThere sectionId={sectionId} />;
  return (
    <>
      {hasError && <LoadingFailed sectionId={sectionId} onRetry={retry} />}
      {isFetching && buckets.length === 0 ? (
        !hasError && <Loader />
      ) : (
        // The message lies over the rows, so that no key must lead behind it.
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

/** The screen of one section of the service. */
export const SectionContainer = memo(function SectionContainer(props: Props) {
  const { sectionId, screenName, hasSidebar } = props;
  // Also when the store forgets everything while the page stands, as after a purchase.
  const isUnknown = useStore(
    (state) => ContentSelectors.getSection(state, sectionId) === sectionInitialState,
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is loaded once more when forgotten
  useEffect(() => loadSection(sectionId), [sectionId, isUnknown]);
  useRenewal(sectionId);
  return (
    <ScreenContainer hasSidebar={hasSidebar} screenName={screenName}>
      {/* Another section is another page, with its own slides and its own place. */}
      <Section key={sectionId} sectionId={sectionId} />
    </ScreenContainer>
  );
});

const styles = StyleSheet.create({ content: { flex: 1, overflow: 'hidden' } });
