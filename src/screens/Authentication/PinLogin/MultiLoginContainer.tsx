import { StyleSheet, View } from 'react-native';
import { LandingPicture } from '../../../components/LandingPicture';
import { Loader } from '../../../components/Loader';
import { BackPressComponent } from '../../../focus/BackPressComponent';
import { FocusKeys } from '../../../focus/focusKeys';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { $fade } from '../../../foundation/theme/colors';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { TTS_LABELS } from '../../../localisation/labelKeys';
import { navigate } from '../../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../../navigation/routes';
import { Gradient } from '../../../platform/Gradient';
import { LoginHeader } from '../../../views/LoginHeader/LoginHeader';
import { LoginPage } from '../Login/LoginPage';
import { PinLogin } from './PinLogin';
import { useCodeSignIn } from './useCodeSignIn';
import { useLoginViews } from './useLoginViews';

const askForPassword = () =>
  navigate(STACK_NAMES.Authentication, { screen: ROUTE_NAMES.ForgotPassword });

/** The way into an account: a code for another device, or an e-mail address and a password. */
export function MultiLoginContainer() {
  const { translate } = useTranslate();
  const views = useLoginViews();
  const { step, requestPinAndAnchor } = useCodeSignIn(views.isCodeOffered);
  const { BACKGROUND_COLOR } = getTheme();
  return (
    <ScreenContainer screenName={ROUTE_NAMES.Login}>
      <BackPressComponent callback={views.goBackToCode} />
      <LandingPicture />
      <Gradient
        to="bottom"
        colors={[$fade(BACKGROUND_COLOR, 0.5), BACKGROUND_COLOR]}
        style={StyleSheet.absoluteFill}
      />
      {step.name === 'entered' ? (
        <Loader loaderText={translate(TTS_LABELS.PIN_LOGIN_WAIT)} />
      ) : (
        <View style={styles.row}>
          {views.hasCode && (
            <PinLogin
              step={step}
              requestPinAndAnchor={requestPinAndAnchor}
              isBesideForm={views.hasForm}
              onGoToEmail={views.canShowForm ? views.showForm : undefined}
            />
          )}
          {views.hasForm && views.isInFront && (
            <View style={styles.form}>
              <LoginPage
                onForgotPassword={askForPassword}
                isBackFromForgotPassword={views.isBackFromForgotPassword}
              />
            </View>
          )}
        </View>
      )}
      {/* Last, so that the focus begins below. */}
      <LoginHeader
        focusKeySuffix={FocusKeys.MULTI_LOGIN_SUFFIX}
        showLanguageToggle={step.name !== 'entered'}
      />
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row' },
  // The form is as wide as the screen, and stands in the middle of what it is given.
  form: { flexGrow: 1, width: Styles.INPUT_FIELD_WIDTH, alignItems: 'center', overflow: 'hidden' },
});
