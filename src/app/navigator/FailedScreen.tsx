import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { Failure } from '../../components/Failure';
import { ERROR_TITLE_LABELS } from '../../localisation/labelKeys';

/** In the place of a screen that could not be loaded. Who comes back to it tries again, too. */
export function FailedScreen({ onRetry }: { onRetry: () => void }) {
  const screen = useContext(NavigationContext);
  useEffect(() => screen?.addListener('focus', () => onRetry()), [screen, onRetry]);
  return <Failure message={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE} onRetry={onRetry} />;
}
