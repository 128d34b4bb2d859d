import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { Styles } from '../foundation/theme/metrics';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
} from '../localisation/labelKeys';
import { ErrorView } from './ErrorView';

/** The error below the heading of a page whose list failed to load. */
export const ListError = memo(({ onRetry }: { onRetry(): void }) => (
  <ErrorView
    title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
    subtitle={ERROR_DESCRIPTION_LABELS.APPLE_TV_ERROR_MESSAGE}
    // The screen gives the button the focus, unless the viewer is in the menu.
    buttons={[{ text: BUTTON_LABELS.TRY_AGAIN, onPress: onRetry, noForceFocus: true }]}
    contentContainerStyles={styles.message}
  />
));

const styles = StyleSheet.create({ message: { marginStart: Styles.GUTTER } });
