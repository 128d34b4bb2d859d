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

/** The texts of the buttons are translated already. */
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

/** All of it names the alert, since the remote reaches nothing but the buttons. */
const Said = (props: ViewProps) => <View id={use(DialogTitleId)} {...props} />;

/** The client's own alert, over the whole screen. */
export function Alert(props: Props) {
  const { buttons = [], markdown, errorCode } = props;
  const { translate } = useTranslate();
  const shown = buttons.length ? buttons : [{ text: translate(ALERTS.OK), dismissAlert: true }];
  // It would also lie over a screen that one of its buttons opens.
  const isInFront = useIsScreenFocused();
  if (!isInFront) return null;

  /** The last button leaves things as they are, and back closes the alert in any case. */
  function answerOnBack() {
    const alert = getActiveSceneId();
    press(shown.at(-1));
    if (getActiveSceneId() === alert) goBack();
    return true;
  }
  return (
    <FocusContainer isFocusBoundary>
      <BackPressComponent callback={answerOnBack} />
      <FocusView isLayer style={[styles.screen, isWebBased && styles.unblurred]}>
        {!isWebBased && (
          <BlurView
            blurType={isPlatformTvos ? 'extraDark' : 'dark'}
            style={StyleSheet.absoluteFill}
          />
        )}
        <Said style={markdown ? styles.reading : styles.column}>
          {markdown ? <Markdown>{markdown}</Markdown> : <Message {...props} />}
        </Said>
        <View style={styles.buttons}>
          {shown.map((button, index) => (
            <Button
              key={button.text}
              text={button.text}
              toUpperCase
              size={buttons.length ? undefined : 'small'}
              backgroundColor={BackgroundColor.SECONDARY}
              focusKey={keyOf(button.text)}
              forceFocus={index === 0}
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
  /** A set's browser is too slow to blur what lies behind. */
  unblurred: { backgroundColor: getTheme().OVERLAY_BACKGROUND_COLOR },
  screen: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: Styles.GUTTER_LARGE,
  },
  column: { alignItems: 'center', maxWidth: '60%' },
  text: { textAlign: 'center' },
  message: { fontSize: Styles.FONT_SIZE_BIG, lineHeight: em(1.75) },
  // However long the text is, the buttons stay in sight.
  reading: { flexShrink: 1, overflow: 'hidden' },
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
