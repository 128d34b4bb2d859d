import { use } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import type { AlertButton, AlertOptions } from '../../alerts/showAlert';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { Text } from '../../components/Text';
import { BackPressComponent } from '../../focus/BackPressComponent';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys } from '../../focus/focusKeys';
import { ScreenContainer } from '../../focus/ScreenContainer';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { useTranslate } from '../../localisation/context';
import { ALERTS } from '../../localisation/labelKeys';
import { getActiveSceneId, goBack } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';
import { withMappedNavigationProps } from '../../navigation/withMappedNavigationProps';
import { BlurView } from '../../platform/BlurView';
import { DialogTitleId } from '../../platform/DialogView';
import { isPlatformTvos, isWebBased } from '../../platform/detection';
import { FocusView } from '../../platform/FocusView';
import { Markdown } from './Markdown';

/** Like the options of `showAlert`, but the texts of the buttons are already translated. */
type Props = Partial<Omit<AlertOptions, 'showCustomAlert'>>;

function press(button: AlertButton | undefined) {
  button?.onPress?.();
  if (button?.dismissAlert) goBack();
}

const keyOf = (text: string) => `${FocusKeys.ALERT_BUTTON}_${text.toUpperCase()}`;

function Message({ title, subtitle, translatedTitle, translatedSubTitle, tokens }: Props) {
  const { translate } = useTranslate();
  const heading = translatedTitle || (title && translate(title, tokens));
  const message = translatedSubTitle || (subtitle && translate(subtitle, tokens));
  return (
    <>
      {heading ? (
        <Text heading level={2} style={styles.text}>
          {heading}
        </Text>
      ) : null}
      {message ? (
        <Text subheading style={[styles.text, styles.message]} testID="alert-message">
          {message}
        </Text>
      ) : null}
    </>
  );
}

/**
 * Contains the texts that screen readers announce when the alert opens. The viewer can't reach these
 * texts with the remote, since only buttons can have the focus.
 */
const AnnouncedTexts = (props: ViewProps) => <View id={use(DialogTitleId)} {...props} />;

/**
 * The client's own alert, which covers the whole screen. Used where the device has no alert, or can't
 * display the message in it.
 */
export function Alert(props: Props) {
  const { buttons = [], markdown, errorCode, isGuarded } = props;
  const { translate } = useTranslate();
  const { title, subtitle, translatedTitle, translatedSubTitle } = props;
  const message = [title, subtitle, translatedTitle, translatedSubTitle, markdown].join();
  const visibleButtons = buttons.length
    ? buttons
    : [{ text: translate(ALERTS.OK), dismissAlert: true }];
  // Hide the alert while a newer screen is displayed, such as one that a button has opened. Otherwise,
  // the alert would cover that screen.
  const isCurrentScreen = useIsScreenFocused();
  if (!isCurrentScreen) return null;

  /**
   * Called when the viewer presses the back key. Presses the last button, which changes nothing by
   * convention, such as "Cancel". Closes the alert if the button hasn't done so.
   */
  function handleBack() {
    const alert = getActiveSceneId();
    press(visibleButtons.at(-1));
    if (getActiveSceneId() === alert) goBack();
    return true;
  }
  return (
    <FocusContainer isFocusBoundary>
      <BackPressComponent callback={handleBack} />
      <FocusView isLayer style={[styles.screen, isWebBased && styles.unblurred]}>
        {!isWebBased && (
          <BlurView
            blurType={isPlatformTvos ? 'extraDark' : 'dark'}
            style={StyleSheet.absoluteFill}
          />
        )}
        <AnnouncedTexts style={markdown ? styles.markdown : styles.column}>
          {markdown ? <Markdown>{markdown}</Markdown> : <Message {...props} />}
        </AnnouncedTexts>
        {/* Render new buttons if another message replaces this one. Otherwise, guarded buttons would
            accept a press before the viewer has read the new message. */}
        <View key={message} style={styles.buttons}>
          {visibleButtons.map((button, index) => (
            <Button
              key={button.text}
              text={button.text}
              toUpperCase
              size={buttons.length ? undefined : 'small'}
              backgroundColor={BackgroundColor.SECONDARY}
              focusKey={keyOf(button.text)}
              forceFocus={index === 0}
              isGuarded={isGuarded}
              onPress={() => press(button)}
              style={buttons.length > 0 && styles.button}
              testID={button.text}
            />
          ))}
        </View>
        {errorCode && <Text style={styles.code}>{errorCode}</Text>}
      </FocusView>
    </FocusContainer>
  );
}

export const PureAlertContainer = (props: Props) => (
  <ScreenContainer screenName={STACK_NAMES.Alert}>
    <Alert {...props} />
  </ScreenContainer>
);

export const AlertContainer = withMappedNavigationProps(PureAlertContainer);

const styles = StyleSheet.create({
  /**
   * Background where the client runs in a device's browser, which is too slow to blur the screen behind
   * the alert.
   */
  unblurred: { backgroundColor: getTheme().OVERLAY_BACKGROUND_COLOR },
  screen: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: Styles.GUTTER_LARGE,
  },
  column: { alignItems: 'center', maxWidth: '60%' },
  text: { textAlign: 'center' },
  message: { fontSize: Styles.FONT_SIZE_BIG, lineHeight: em(1.75) },
  // Cut off a long text, so that the buttons below remain visible.
  markdown: { flexShrink: 1, overflow: 'hidden' },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: Styles.GUTTER,
    marginTop: Styles.GUTTER_BIG,
  },
  button: {
    minWidth: em(9),
    maxWidth: Styles.LARGE_BUTTON_WIDTH,
    paddingHorizontal: Styles.PADDING,
  },
  code: { position: 'absolute', bottom: Styles.GUTTER_BIGGER },
});
