import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { ErrorView } from '../../components/ErrorView';
import { BUTTON_LABELS, ERROR_TITLE_LABELS } from '../../localisation/labelKeys';

/** In the place of a screen that could not be loaded. Who comes back to it tries again, too. */
export function FailedScreen({ onRetry }: { onRetry: () => void }) {
  const screen = useContext(NavigationContext);
  useEffect(() => screen?.addListener('focus', () => onRetry()), [screen, onRetry]);
  return (
    <ErrorView
      title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
      buttons={[{ text: BUTTON_LABELS.TRY_AGAIN, focusKey: 'TRY_AGAIN', onPress: onRetry }]}
    />
  );
}
