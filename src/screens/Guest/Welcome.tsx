/*
 * Draws the column that greets guests: logo, translated title and subtitle, and the buttons, while
 * the same two texts go to speech output. The realm settings decide whether the sign-up part
 * exists, and that choice also changes where the down key leads from the sign-in button. Both
 * buttons call the same navigation function, so they differ in label and colour but not in
 * destination. The parent supplies the view above and says whether there is anything beside the
 * column to move to.
 */
import { useEffect } from 'react';
import { StyleSheet, type TextStyle, View } from 'react-native';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { HeaderLogo } from '../../components/Logo';
import { Text } from '../../components/Text';
import { useFocusGuideDestinationRef } from '../../focus/FocusGuide';
import { FocusKeys } from '../../focus/focusKeys';
import { TextToSpeech } from '../../focus/textToSpeech';
import { useRealmSettings } from '../../foundation/realm/RealmContext';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { useTranslate } from '../../localisation/context';
import { BUTTON_LABELS } from '../../localisation/labelKeys';
import { navigateToLogin } from '../../navigation/navigator';
import { FocusView } from '../../platform/FocusView';

interface Props {
  /** The control above the sign-in button. The up key leads there, even if an event is nearer. */
  above: View | null;
  /**
   * Whether the welcome text is alone on the screen, without a list of events. The left and right keys
   * then do nothing.
   */
  isOnlyContent: boolean;
}

/** Introduces the service to guests, with buttons to sign in and to sign up. */
export function Welcome({ above, isOnlyContent }: Props) {
  const { translate } = useTranslate();
  const { pinLoginEnabled, allowSelfRegistration } = useRealmSettings().settings;
  // Both settings have to be truthy, and a missing one counts as off. The divider, the second
  // button and the prompt below them depend on this one value, so they appear and disappear
  // together.
  const canSignUp = Boolean(pinLoginEnabled && allowSelfRegistration);
  // The two halves of this result belong together: `ref` goes to the sign-in button and
  // `destinations` to the `FocusView` around it. Attach the ref to another button if that one
  // should become the destination.
  const signIn = useFocusGuideDestinationRef();

  const title = translate(BUTTON_LABELS.SIGN_UP_SPLASH_HERO);
  const subtitle = translate(BUTTON_LABELS.SIGN_UP_SPLASH_SUB);
  // The effect depends on the two strings, so it speaks after the first render and again if a
  // translation changes. Other renders, such as the one after `above` changes from null to a view,
  // don't repeat the speech.
  useEffect(() => {
    // Announce the texts before the label of the focused button.
    TextToSpeech.speak(`${title} ${subtitle}`, undefined, { readFirst: true });
  }, [title, subtitle]);

  // `above` is null until the header has mounted and reported its button, so the up key stays on
  // the sign-in button until then. The down key is left undefined only if there is a sign-up
  // button below; the last button in the column names itself.
  return (
    <FocusView
      destinations={signIn.destinations}
      trapFocusLeft={isOnlyContent}
      trapFocusRight={isOnlyContent}
      style={styles.column}
    >
      <HeaderLogo />
      <Text level={1} numberOfLines={2} style={styles.title}>
        {title}
      </Text>
      <Text numberOfLines={2} style={styles.text}>
        {subtitle}
      </Text>
      <View style={styles.buttons}>
        <Button
          focusKey={FocusKeys.WELCOME_SCREEN_LOGIN_BUTTON}
          focusableRef={signIn.ref}
          label={BUTTON_LABELS.SIGN_IN}
          backgroundColor={BackgroundColor.PRIMARY}
          forceFocus
          disableZoom
          nextFocusUp={above ?? 'self'}
          nextFocusDown={canSignUp ? undefined : 'self'}
          onPress={navigateToLogin}
          style={styles.button}
          textStyle={styles.label}
          numberOfLines={1}
          testID="signin-button"
        />
        {canSignUp && (
          <>
            <View style={styles.divider} />
            <Button
              focusKey={FocusKeys.WELCOME_SCREEN_SIGNUP_BUTTON}
              label={BUTTON_LABELS.SIGN_UP}
              backgroundColor={BackgroundColor.SECONDARY}
              disableZoom
              nextFocusDown="self"
              onPress={navigateToLogin}
              style={styles.button}
              textStyle={styles.label}
              numberOfLines={1}
              testID="signup-button"
            />
          </>
        )}
      </View>
      {canSignUp && (
        <Text numberOfLines={2} style={styles.text}>
          {translate(BUTTON_LABELS.TV_SUB_PROMPT)}
        </Text>
      )}
    </FocusView>
  );
}

/**
 * The theme is read once, when the module is evaluated, so these colours stay fixed afterwards.
 * Declaring them below the component works because `Welcome` uses `styles` only when it renders.
 */
const { WHITE_COLOR, GREY_COLOR, WHITE_TRANSLUCENT, SECONDARY_FONT } = getTheme();
/** Makes the lines of a text similarly long, so that no word is alone on the last line. */
const centred = { alignSelf: 'stretch', textAlign: 'center', textWrap: 'balance' } as TextStyle;
/**
 * The column's width is also part of the calculations of the centre offset in `WelcomeScreen` and
 * of the space for events in `layout.ts`. Use the same constant in all three places, or the column
 * is no longer centred.
 */
const styles = StyleSheet.create({
  column: {
    width: Styles.GUEST_SCHEDULE_SIDEBAR_WIDTH,
    height: Styles.DEVICE_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: {
    ...centred,
    marginTop: Styles.GUTTER,
    color: WHITE_COLOR,
    fontSize: Styles.FONT_SIZE_TITLE,
    fontWeight: 'bold',
  },
  text: {
    ...centred,
    marginTop: Styles.GUTTER_SMALL,
    color: GREY_COLOR,
    fontFamily: SECONDARY_FONT,
    fontSize: Styles.FONT_SIZE_SMALL,
  },
  buttons: { alignItems: 'center', gap: Styles.GUTTER, marginVertical: Styles.GUTTER_BIG },
  button: { width: Styles.LARGE_BUTTON_WIDTH, marginBottom: 0 },
  label: { fontFamily: SECONDARY_FONT },
  divider: { width: em(7.5), height: 1, backgroundColor: WHITE_TRANSLUCENT },
});
