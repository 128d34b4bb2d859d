/*
 * Renders the two fields and two buttons of the sign-in form, and leaves state and checks to
 * useLogin. Each field gets its text, error and focus key from getFieldProps. The container
 * reports focus changes to handleFocus, which checks a typed address once the viewer has moved on.
 * Pressing the sign-in button checks both fields before anything is sent.
 */
import { AccessibilityLabels } from '../../../components/accessibilityLabels';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { useTranslate } from '../../../localisation/context';
import { BUTTON_LABELS, TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { AuthenticationField } from '../AuthenticationField';
import { AuthenticationView } from '../AuthenticationView';
import { useLogin } from './useLogin';

interface Props {
  /**
   * The form doesn't navigate itself. The caller decides what happens when this button is pressed.
   */
  onForgotPassword: () => void;
  /**
   * Whether the viewer has come back from the screen "Forgot password". The focus then starts at the
   * first field, not at the button that had it before.
   */
  isBackFromForgotPassword?: boolean;
}

/** The form for signing in with an e-mail address and a password. */
export function LoginPage({ onForgotPassword, isBackFromForgotPassword }: Props) {
  const { translate } = useTranslate();
  // The container must enclose the buttons as well as the fields, because the address is checked
  // when the focus reaches any other control inside it.
  const { getFieldProps, handleFocus, submit, isSending } = useLogin();
  // AuthenticationView takes a translated text and also speaks it, so both parts of the heading
  // are translated and joined here.
  const welcome = translate(TRANSLATION_LABELS.WELCOME_BACK);
  return (
    <AuthenticationView heading={`${welcome} ${translate(TRANSLATION_LABELS.SIGN_IN)}`}>
      <FocusContainer focusKey={FocusKeys.LOGIN_PAGE} onFocusInside={handleFocus}>
        <AuthenticationField
          type="email"
          accessibilityLabel={AccessibilityLabels.EMAIL}
          forceFocus
          {...getFieldProps('email')}
        />
        <AuthenticationField
          type="password"
          accessibilityLabel={AccessibilityLabels.PASSWORD}
          {...getFieldProps('password')}
        />
        <Button
          focusKey={FocusKeys.LOGIN_PAGE_LOGIN_BUTTON}
          label={BUTTON_LABELS.SIGN_IN}
          accessibilityLabel={AccessibilityLabels.SIGNIN}
          backgroundColor={BackgroundColor.PRIMARY}
          loading={isSending}
          onPress={submit}
        />
        <Button
          focusKey={
            isBackFromForgotPassword ? undefined : FocusKeys.LOGIN_PAGE_FORGOT_PASSWORD_BUTTON
          }
          label={BUTTON_LABELS.FORGOT_PASSWORD}
          accessibilityLabel={AccessibilityLabels.FORGOT_PASSWORD}
          backgroundColor={BackgroundColor.SECONDARY}
          onPress={onForgotPassword}
        />
      </FocusContainer>
    </AuthenticationView>
  );
}
