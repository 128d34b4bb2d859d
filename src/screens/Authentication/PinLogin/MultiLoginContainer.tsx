import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { Loader } from '../../../components/Loader';
import { FocusKeys } from '../../../focus/focusKeys';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import { useTranslate } from '../../../localisation/context';
import { TTS_LABELS } from '../../../localisation/labelKeys';
import { navigate } from '../../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../../navigation/routes';
import { LoginHeader } from '../../../views/LoginHeader/LoginHeader';
import { Backdrop } from '../Backdrop';
import { LoginPage } from '../Login/LoginPage';
import { BackToCode } from './BackToCode';
import { PinLogin } from './PinLogin';
import { useCodeSignIn } from './useCodeSignIn';
import { useLoginViews } from './useLoginViews';

const openForgotPassword = () =>
  navigate(STACK_NAMES.Authentication, { screen: ROUTE_NAMES.ForgotPassword });

/**
 * The sign-in screen. It displays a code that the viewer enters on another device, a form for an e-mail
 * address and a password, or both.
 */
export function MultiLoginContainer() {
  const { translate } = useTranslate();
  const { hasCode, hasForm, showCode, showForm, isBackFromForgotPassword } = useLoginViews();
  const { step, requestPinAndAnchor } = useCodeSignIn(hasCode || showCode !== undefined);
  const isFocused = useIsScreenFocused();
  const isEntered = step.name === 'entered';
  // Replace the form with the view of the sign-in code when the viewer has entered the code on another
  // device. That view also displays the error if the sign-in fails.
  const displayCode = useEffectEvent(() => showCode?.());
  useEffect(() => {
    if (isEntered) displayCode();
  }, [isEntered]);

  return (
    <ScreenContainer screenName={ROUTE_NAMES.Login}>
      <Backdrop />
      {isEntered && <Loader loaderText={translate(TTS_LABELS.PIN_LOGIN_WAIT)} />}
      {!isEntered && isFocused && (
        <View style={styles.views}>
          {hasCode && (
            <PinLogin
              step={step}
              requestPinAndAnchor={requestPinAndAnchor}
              isBesideForm={hasForm}
              onGoToEmail={showForm}
            />
          )}
          {hasForm && (
            <>
              {showCode && <BackToCode onBack={showCode} />}
              <LoginPage
                onForgotPassword={openForgotPassword}
                isBackFromForgotPassword={isBackFromForgotPassword}
              />
            </>
          )}
        </View>
      )}
      {/* Render the header last, so that the focus doesn't start there. */}
      <LoginHeader focusKeySuffix={FocusKeys.MULTI_LOGIN_SUFFIX} showLanguageToggle={!isEntered} />
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  views: { flex: 1, flexDirection: 'row' },
});
