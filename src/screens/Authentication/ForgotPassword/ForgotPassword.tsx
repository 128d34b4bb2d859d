/*
 * Displays the form that requests the e-mail for a new password, and a confirmation in its place
 * once isSent is true. The hook usePasswordReset owns the state: its field props are spread into
 * the input, and its submit function runs when the button is pressed. The back key and the back
 * button share one function, so both lead to the same sign-in form.
 */
import { StyleSheet } from 'react-native';
import { AccessibilityLabels } from '../../../components/accessibilityLabels';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { Text } from '../../../components/Text';
import { BackPressComponent } from '../../../focus/BackPressComponent';
import { FocusKeys } from '../../../focus/focusKeys';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { BUTTON_LABELS, TTS_LABELS } from '../../../localisation/labelKeys';
import { navigate } from '../../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../../navigation/routes';
import { LoginHeader } from '../../../views/LoginHeader/LoginHeader';
import { AuthenticationField } from '../AuthenticationField';
import { AuthenticationView } from '../AuthenticationView';
import { Backdrop } from '../Backdrop';
import { usePasswordReset } from './usePasswordReset';

/**
 * Returns to the sign-in screen and displays the form for an e-mail address and a password, not the
 * sign-in code.
 */
const returnToSignIn = () =>
  navigate(STACK_NAMES.Authentication, {
    screen: ROUTE_NAMES.Login,
    params: { showPinLogin: false, isBackFromForgotPassword: true },
    pop: true,
  });

/** The screen on which the viewer requests an e-mail for resetting the password. */
export function ForgotPassword() {
  // The heading and the confirmation are translated here. The buttons and the error of the field
  // get label keys instead, and AuthenticationField translates its error itself.
  const { translate } = useTranslate();
  // The field props include the focus key to which the hook returns the focus after a failed
  // check, so they must reach the input unchanged.
  const { field, submit, isSending, isSent } = usePasswordReset();
  // The back button is outside the condition, so the viewer can still leave after the field and
  // the submit button have given way to the confirmation.
  return (
    <ScreenContainer screenName={ROUTE_NAMES.ForgotPassword}>
      <BackPressComponent
        callback={() => {
          returnToSignIn();
          // By the convention of React Native's back handlers, true means that the press was
          // handled and needs no default action.
          return true;
        }}
      />
      <Backdrop />
      <LoginHeader focusKeySuffix={FocusKeys.FORGOT_PASSWORD_SUFFIX} showLanguageToggle={false} />
      <AuthenticationView
        heading={translate(TTS_LABELS.FORGOT_PASSWORD)}
        accessibilityLabel={AccessibilityLabels.FORGOT_PASSWORD_PAGE_TITLE}
      >
        {isSent ? (
          <Text style={styles.sent}>{translate(TTS_LABELS.RESET_PASSWORD_SENT)}</Text>
        ) : (
          <>
            <AuthenticationField
              type="email"
              accessibilityLabel={AccessibilityLabels.FORGOT_PASSWORD_EMAIL}
              forceFocus
              {...field}
            />
            <Button
              focusKey={FocusKeys.FORGOT_PASSWORD_SUBMIT}
              label={BUTTON_LABELS.SUBMIT}
              accessibilityLabel={AccessibilityLabels.FORGOT_PASSWORD_SUBMIT_BUTTON}
              backgroundColor={BackgroundColor.PRIMARY}
              loading={isSending}
              onPress={submit}
            />
          </>
        )}
        <Button
          focusKey={FocusKeys.FORGOT_PASSWORD_BACK}
          label={BUTTON_LABELS.BACK}
          accessibilityLabel={AccessibilityLabels.FORGOT_PASSWORD_BACK_BUTTON}
          backgroundColor={BackgroundColor.SECONDARY}
          onPress={returnToSignIn}
        />
      </AuthenticationView>
    </ScreenContainer>
  );
}

/**
 * The margin separates the confirmation from the back button, which follows it directly.
 */
const styles = StyleSheet.create({
  sent: { marginBottom: Styles.GUTTER_BIG, textAlign: 'center' },
});
