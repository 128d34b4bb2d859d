/*
 * Catches rendering errors of a screen and replaces it with a message, a reload button and the
 * start of the component stack. `CrashBoundary` holds the error state and calls the fallback
 * twice, first with an empty stack and then with the real one. Both calls return the same element
 * type, so React keeps the button mounted, with its state, while the stack fills in below it.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { reloadApp } from '../foundation/reloadApp';
import { $besideWhite } from '../foundation/theme/colors';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { Text } from '../platform/Text';
import { Touchable } from '../platform/Touchable';
import { CrashBoundary } from './CrashBoundary';

const { WHITE_COLOR, BLACK_COLOR, TEXT_COLOR } = getTheme();

function ReloadButton() {
  // The button inverts its colours by this state: black on white while it has the focus, otherwise
  // white on the resting colour.
  const [isFocused, setIsFocused] = useState(false);
  // Ask for the theme at each render, unlike the constants above, which are read once when the
  // module loads.
  const restingColor = $besideWhite(getTheme().PRIMARY_COLOR);
  return (
    <Touchable
      focusKey="ERROR_BUTTON"
      hasPreferredFocus
      onFocus={() => setIsFocused(true)}
      onBlur={() => setIsFocused(false)}
      onPress={reloadApp}
      style={[styles.button, { backgroundColor: isFocused ? WHITE_COLOR : restingColor }]}
    >
      <Text style={[styles.buttonText, { color: isFocused ? BLACK_COLOR : WHITE_COLOR }]}>
        Reload App
      </Text>
    </Touchable>
  );
}

/** The error screen. Its texts aren't translated, because the translations may be what has failed. */
function Failure({ componentStack }: { componentStack: string }) {
  // The stack is trimmed and its indents are removed, so that blank space doesn't use up the few
  // displayed lines: "\n    at Broken\n    at View" becomes "AT BROKEN\nAT VIEW".
  return (
    <View style={styles.screen}>
      <Text style={styles.text}>Sorry, something went wrong!</Text>
      <ReloadButton />
      <Text numberOfLines={MAX_STACK_LINES} style={styles.details}>
        {componentStack
          .trim()
          .replace(/\s*\n\s*/g, '\n')
          .toUpperCase()}
      </Text>
    </View>
  );
}

/**
 * If the screen inside fails to render, displays an error message and a button that reloads the client.
 */
export function ErrorBoundary({ children }: { children: ReactNode }) {
  return (
    <CrashBoundary fallback={(stack) => <Failure componentStack={stack} />}>
      {children}
    </CrashBoundary>
  );
}

/**
 * Number of displayed lines of the component stack. These are enough for support to find the failed
 * component.
 */
const MAX_STACK_LINES = 6;

const styles = StyleSheet.create({
  screen: {
    width: Styles.DEVICE_WIDTH,
    height: Styles.DEVICE_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: BLACK_COLOR,
  },
  text: { color: WHITE_COLOR, fontFamily: 'Roboto-Medium', fontSize: Styles.FONT_SIZE_BIGGER },
  button: {
    width: Styles.LARGE_BUTTON_WIDTH,
    height: Styles.BUTTON_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: Styles.GUTTER_BIGGER,
    borderRadius: Styles.BORDER_RADIUS,
  },
  buttonText: { fontFamily: 'Roboto-Medium', fontSize: Styles.FONT_SIZE_BIG },
  details: {
    maxWidth: Styles.CONTENT_MAX_WIDTH,
    color: TEXT_COLOR,
    fontFamily: 'Roboto-Regular',
    fontSize: Styles.FONT_SIZE_SMALLER,
  },
});
