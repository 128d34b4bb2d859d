import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { Styles } from '../foundation/theme/metrics';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
} from '../localisation/labelKeys';
import { ErrorView } from './ErrorView';

/** The error message below the heading of a page whose list couldn't be loaded. */
export const ListError = memo(({ onRetry }: { onRetry(): void }) => (
  <ErrorView
    title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
    subtitle={ERROR_DESCRIPTION_LABELS.APPLE_TV_ERROR_MESSAGE}
    // Don't let the button take the focus, because the viewer may be in the side menu. If not, the
    // screen focuses the button.
    buttons={[{ text: BUTTON_LABELS.TRY_AGAIN, onPress: onRetry, noForceFocus: true }]}
    contentContainerStyles={styles.message}
  />
));

const styles = StyleSheet.create({ message: { marginStart: Styles.GUTTER } });
