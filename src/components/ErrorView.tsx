import { memo, useReducer } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { FocusContainer } from '../focus/FocusContainer';
import { FocusKeys } from '../focus/focusKeys';
import { forgetScreensLeftFromMenu, isInMenu } from '../focus/focusMemory';
import { useTrapFocusForwardProps } from '../focus/ScreenContainer';
import { useRealmSettings } from '../foundation/realm/RealmContext';
import { NavbarPositions } from '../foundation/realm/vocabulary';
import { em, Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { isOverlayOpen } from '../lib/store/overlay/isOverlayOpen';
import { useIsRTL, useTranslate } from '../localisation/context';
import { BUTTON_LABELS, ERROR_DESCRIPTION_LABELS } from '../localisation/labelKeys';
import { getActiveSceneId, navigateToHome } from '../navigation/navigator';
import { FocusView } from '../platform/FocusView';
import { Gradient } from '../platform/Gradient';
import { $error } from '../session/errorHandling';
import { Button } from './Button';
import { BackgroundColor } from './buttonColors';
import { Text } from './Text';
import { useIsOffline } from './useIsOffline';

interface ErrorButton {
  /** Label key of the button's text. */
  text: string;
  focusKey?: string;
  onPress?: () => void;
  /**
   * Whether the focus stays where it is when the button appears. By default, the button takes the focus
   * if it is the only one.
   */
  noForceFocus?: boolean;
  /** Whether the button gets the focus when it appears, even if there are other buttons. */
  forceFocus?: boolean;
}

interface Props {
  /**
   * Label keys of the heading and the text below. If they aren't set, `translatedTitle` and
   * `translatedSubtitle` are displayed.
   */
  title?: string;
  subtitle?: string;
  translatedTitle?: string;
  translatedSubtitle?: string;
  buttons?: ErrorButton[];
  /**
   * Whether the arrow keys keep the focus on the buttons. By default, they can also move it to the side
   * menu.
   */
  trapFocus?: boolean;
  contentContainerStyles?: StyleProp<ViewStyle>;
  subheadingStyles?: StyleProp<TextStyle>;
  testID?: string;
}

interface DisplayedButton extends ErrorButton {
  testID: string;
}

function press({ onPress }: ErrorButton) {
  if (!$error.shouldBlockButton) onPress?.();
  $error.logError();
}

/**
 * The buttons below an error message. After three presses within 10 seconds, a single button that leads
 * to Home replaces them.
 */
function Buttons({ buttons, trapFocus }: { buttons: ErrorButton[]; trapFocus?: boolean }) {
  const isRTL = useIsRTL();
  const [, rerender] = useReducer((count: number) => count + 1, 0);
  // Don't take the focus while the viewer is in the side menu or an overlay is open.
  const canTakeFocus = !isOverlayOpen() && !isInMenu();
  const home: DisplayedButton = {
    text: BUTTON_LABELS.HOME,
    focusKey: FocusKeys.ERROR_BUTTON,
    testID: 'home',
    onPress() {
      $error.reset();
      forgetScreensLeftFromMenu();
      navigateToHome();
      // Render the normal buttons again. Otherwise the button "Home" would remain if the error is
      // displayed on Home itself.
      rerender();
    },
  };
  const displayedButtons: DisplayedButton[] = $error.shouldShowDefaultButton
    ? [home]
    : buttons.map((button, index) => ({
        ...button,
        testID: `error-button-${index}`,
        onPress: () => press(button),
      }));
  return (
    <View style={styles.buttons} testID="error-buttons">
      <FocusContainer
        focusKey={`${FocusKeys.ERROR_ALERT}-${getActiveSceneId()}`}
        isFocusBoundary
        boundaryExcludedDirections={trapFocus ? [] : [isRTL ? 'right' : 'left']}
        webStyles={styles.row}
      >
        {displayedButtons.map(({ text, noForceFocus, ...button }, index) => (
          <Button
            key={text}
            label={text}
            toUpperCase
            size="small"
            backgroundColor={index === 0 ? BackgroundColor.PRIMARY : BackgroundColor.SECONDARY}
            forceFocus={displayedButtons.length === 1 && !noForceFocus && canTakeFocus}
            {...button}
          />
        ))}
      </FocusContainer>
    </View>
  );
}

/** An error message with buttons, displayed in place of content. */
export const ErrorView = memo(function ErrorView(props: Props) {
  const { title, subtitle, translatedTitle, translatedSubtitle, buttons, trapFocus } = props;
  const { translate } = useTranslate();
  const { navbar } = useRealmSettings().theme.positions;
  const forward = useTrapFocusForwardProps();
  const background = getTheme().BACKGROUND_COLOR;
  const heading = title ? translate(title) : translatedTitle;
  const isOffline = useIsOffline();
  const isRetryable = buttons?.some(({ text }) => text === BUTTON_LABELS.TRY_AGAIN);
  const reason = isOffline && isRetryable ? ERROR_DESCRIPTION_LABELS.OFFLINE : subtitle;
  const message = reason ? translate(reason) : translatedSubtitle;
  const place = navbar === NavbarPositions.LEFT && styles.besideMenu;
  return (
    <FocusView
      trapFocusUp
      trapFocusDown
      {...(trapFocus ? { trapFocusLeft: true, trapFocusRight: true } : forward)}
      style={[styles.view, { backgroundColor: background }, place]}
      testID={props.testID}
    >
      <View role="alert" style={[styles.content, props.contentContainerStyles]}>
        {heading && (
          <Text heading style={styles.heading} testID="error-heading">
            {heading}
          </Text>
        )}
        {message && (
          <Text
            subheading
            style={[styles.subheading, props.subheadingStyles]}
            testID="error-sub-heading"
          >
            {message}
          </Text>
        )}
        {buttons && <Buttons buttons={buttons} trapFocus={trapFocus} />}
      </View>
      <Gradient to="bottom" colors={[background, 'transparent']} style={styles.edge} />
    </FocusView>
  );
});

const row = { flexDirection: 'row', gap: Styles.GUTTER_BIG } as const;

const styles = StyleSheet.create({
  view: {
    position: 'absolute',
    zIndex: 1,
    width: '100%',
    paddingVertical: Styles.GUTTER_LARGER,
  },
  besideMenu: { paddingStart: Styles.GUTTER_LARGER },
  content: { marginStart: Styles.GUTTER_LARGE },
  // Let the content below the error fade out, so that it has no hard edge.
  edge: { position: 'absolute', top: '100%', insetInlineStart: 0, width: '100%', height: em(3) },
  // Balance the lines, so that the last one isn't a single word.
  heading: { marginTop: Styles.GUTTER_BIG, textWrap: 'balance' } as TextStyle,
  subheading: { marginTop: Styles.GUTTER_SMALL },
  buttons: { ...row, marginTop: Styles.GUTTER_BIG },
  row,
});
