import { StyleSheet, View } from 'react-native';
import { problemOf } from '../../alerts/problemOf';
import { showNotice } from '../../alerts/showNotice';
import { Loader } from '../../components/Loader';
import { Text } from '../../components/Text';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys } from '../../focus/focusKeys';
import { useRealmSettings } from '../../foundation/realm/SettingsContext';
import { em, Styles } from '../../foundation/theme/metrics';
import { useTranslate } from '../../localisation/context';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { toLanguageString } from '../../localisation/service';
import { FocusView } from '../../platform/FocusView';
import { Platform } from '../../platform/Platform';
import { changeLanguage } from './changeLanguage';
import { LanguageToggleOption } from './LanguageToggleOption';
import { useOverlay } from './OverlayContext';
import { type OverlayPayload, useClose } from './useClose';

/** The languages of the realm to choose from; the client starts anew in the chosen one. */
export function LanguageToggleOverlay({ payload }: { payload: OverlayPayload }) {
  const { translate, changeLocale } = useTranslate();
  const { startClosingOverlay, isOverlayClosing } = useOverlay();
  const close = useClose(payload);
  const languages = useRealmSettings()?.realmLanguages ?? [];
  const current = Platform.findCurrent(languages);

  async function choose(locale: string) {
    if (current && locale === toLanguageString(current)) return close();
    startClosingOverlay(true);
    try {
      await changeLanguage(locale, changeLocale);
    } catch (error) {
      console.warn('The language cannot be changed', error);
      close();
      showNotice(problemOf({}), TRANSLATION_LABELS.DISPLAY_LANGUAGE);
    }
  }

  return (
    <>
      <Text heading>{translate(TRANSLATION_LABELS.SELECT_LANGUAGE)}</Text>
      {isOverlayClosing ? (
        <View style={styles.row}>
          <Loader />
        </View>
      ) : (
        <FocusContainer
          focusKey={FocusKeys.LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_CONTAINER}
          isFocusBoundary
        >
          <FocusView trapFocusUp trapFocusDown trapFocusLeft trapFocusRight style={styles.row}>
            {languages.map((one) => (
              <LanguageToggleOption
                key={toLanguageString(one)}
                language={one.language}
                region={one.region}
                focusKey={`${FocusKeys.LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_ICON}-${one.language}`}
                forceFocus={one === (current ?? languages[0])}
                onLanguageSelect={choose}
              />
            ))}
          </FocusView>
        </FocusContainer>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: Styles.GUTTER,
    maxWidth: '90%',
    minHeight: em(9),
    marginTop: Styles.GUTTER_BIG,
  },
});
