import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { ErrorView } from '../../components/ErrorView';
import { FocusContainer } from '../../focus/FocusContainer';
import { screenKeyOf } from '../../focus/focusKeys';
import { BUTTON_LABELS, ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { onConnectivityChange } from '../../platform/connectivity';
import { FocusView } from '../../platform/FocusView';

/**
 * The error that is displayed instead of a screen whose code couldn't be loaded. Loads the code again
 * when the viewer returns to the screen or when the device is online again.
 */
export function FailedScreen({ onRetry }: { onRetry: () => void }) {
  const screen = useContext(NavigationContext);
  const route = useContext(NavigationRouteContext);
  useEffect(() => screen?.addListener('focus', () => onRetry()), [screen, onRetry]);
  useEffect(
    () => onConnectivityChange((isOnline) => isOnline && screen?.isFocused() && onRetry()),
    [screen, onRetry],
  );
  return (
    // Use the focus key of the screen that couldn't be loaded. The menu moves the focus to this key, no
    // matter whether the error or the screen is displayed.
    <FocusContainer focusKey={screenKeyOf(route?.name ?? '')} onReopen={onRetry}>
      <FocusView autoFocus style={styles.screen}>
        <ErrorView
          title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
          buttons={[{ text: BUTTON_LABELS.TRY_AGAIN, focusKey: 'TRY_AGAIN', onPress: onRetry }]}
        />
      </FocusView>
    </FocusContainer>
  );
}

const styles = StyleSheet.create({ screen: { width: '100%', height: '100%' } });
