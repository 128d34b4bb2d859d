import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorView } from '../../components/ErrorView';
import { Loader } from '../../components/Loader';
import { Text } from '../../components/Text';
import { FocusKeys } from '../../focus/focusKeys';
import { currentFocusKeyRef } from '../../focus/focusMemory';
import { setFocus } from '../../focus/registry';
import { Styles } from '../../foundation/theme/metrics';
import { useTranslate } from '../../localisation/context';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
} from '../../localisation/labelKeys';
import { getActiveSceneName } from '../../navigation/navigator';
import { TitledPage } from './TitledPage';

interface Props {
  /** The key of its text. */
  title: string;
  isFetching: boolean;
  hasFailed: boolean;
  isEmpty: boolean;
  onRetry(): void;
  /** The list itself. */
  children: ReactNode;
  testID: string;
}

function NothingHere() {
  const { translate } = useTranslate();
  // The last title may have been taken away in the player. Then only the menu is left.
  useEffect(() => {
    if (currentFocusKeyRef.current !== FocusKeys.HIDDEN_FORCE_FOCUS) return;
    setFocus(`${FocusKeys.SIDE_NAV_BAR}-${getActiveSceneName()}`.toUpperCase());
  }, []);
  return (
    <View style={styles.middle}>
      <Text heading>{translate(ERROR_TITLE_LABELS.NO_RESULTS)}</Text>
    </View>
  );
}

/** A list of the viewer's own under its title, or why there is none. */
export function ListPage(props: Props) {
  const { title, isFetching, hasFailed, isEmpty, onRetry, children, testID } = props;
  const hasError = hasFailed && !isFetching;
  return (
    <TitledPage title={title} testID={hasError ? `${testID}-if-error` : testID}>
      {isFetching ? (
        <Loader />
      ) : hasError ? (
        <ErrorView
          title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
          subtitle={ERROR_DESCRIPTION_LABELS.APPLE_TV_ERROR_MESSAGE}
          // The screen gives it the focus, unless the viewer has gone on in the menu.
          buttons={[{ text: BUTTON_LABELS.TRY_AGAIN, onPress: onRetry, noForceFocus: true }]}
          contentContainerStyles={styles.message}
        />
      ) : isEmpty ? (
        <NothingHere />
      ) : (
        children
      )}
    </TitledPage>
  );
}

const styles = StyleSheet.create({
  message: { marginStart: Styles.GUTTER },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
