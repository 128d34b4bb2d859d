/*
 * Lists the languages of the realm in a grid and switches to the one that is pressed. An option
 * passes its locale to `selectLanguage`, which marks the overlay as closing and then waits for
 * `changeLanguage`. While the mark is set, a loader takes the place of the list. If the change
 * fails, the overlay closes and a notice appears.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { getErrorLabel } from '../../alerts/getErrorLabel';
import { showNotice } from '../../alerts/showNotice';
import { Loader } from '../../components/Loader';
import { Text } from '../../components/Text';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys } from '../../focus/focusKeys';
import { useRealmSettings } from '../../foundation/realm/SettingsContext';
import { fadingOut } from '../../foundation/theme/fadingOut';
import { em, Styles } from '../../foundation/theme/metrics';
import { useTranslate } from '../../localisation/context';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { toLanguageString } from '../../localisation/service';
import { FocusView } from '../../platform/FocusView';
import { List } from '../../platform/List';
import { Platform } from '../../platform/Platform';
import { changeLanguage } from './changeLanguage';
import { LanguageToggleOption, OPTION_WIDTH } from './LanguageToggleOption';
import { useOverlay } from './OverlayContext';
import { type OverlayPayload, useClose } from './useClose';

/**
 * The overlay in which the viewer chooses the language of the interface. A change restarts the client.
 */
export function LanguageToggleOverlay({ payload }: { payload: OverlayPayload }) {
  const { translate, changeLocale } = useTranslate();
  const { startClosingOverlay, isOverlayClosing } = useOverlay();
  const close = useClose(payload);
  // The settings or their languages can be missing. The list is then empty.
  const languages = useRealmSettings()?.realmLanguages ?? [];
  // If no language is found here, the first option gets the focus, and `selectLanguage` treats
  // every choice as a change.
  const current = Platform.findCurrent(languages);

  async function selectLanguage(locale: string) {
    // Return before the overlay is marked as closing: choosing `de_AT` while `de_AT` is current
    // needs no loader, no request and no restart.
    if (current && locale === toLanguageString(current)) return close();
    // Set the mark before waiting. It removes the options, so a second language can't be pressed
    // during the change, and the back key doesn't close the overlay.
    startClosingOverlay(true);
    try {
      await changeLanguage(locale, changeLocale);
    } catch (error) {
      console.warn('The language cannot be changed', error);
      // Close first. Otherwise the loader would stay below the notice, because the mark isn't
      // taken back here.
      close();
      showNotice(getErrorLabel({}), TRANSLATION_LABELS.DISPLAY_LANGUAGE);
    }
  }

  return (
    <>
      <Text heading>{translate(TRANSLATION_LABELS.SELECT_LANGUAGE)}</Text>
      {isOverlayClosing ? (
        <View style={[styles.options, styles.row]}>
          <Loader />
        </View>
      ) : (
        <FocusContainer
          focusKey={FocusKeys.LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_CONTAINER}
          isFocusBoundary
        >
          <FocusView trapFocusUp trapFocusDown trapFocusLeft trapFocusRight style={styles.options}>
            <List
              data={languages}
              numColumns={COLUMNS}
              // Render all languages at once: the current language gets the focus, even if it is the
              // last one.
              initialNumToRender={languages.length}
              keyExtractor={toLanguageString}
              renderItem={({ item: option }) => (
                <LanguageToggleOption
                  key={toLanguageString(option)}
                  language={option.language}
                  region={option.region}
                  focusKey={`${FocusKeys.LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_ICON}-${option.language}`}
                  forceFocus={option === (current ?? languages[0])}
                  onLanguageSelect={selectLanguage}
                />
              )}
              style={styles.list}
              contentContainerStyle={styles.rows}
              columnWrapperStyle={styles.row}
            />
          </FocusView>
        </FocusContainer>
      )}
    </>
  );
}

const WIDTH = 0.9 * Styles.DEVICE_WIDTH;
/**
 * A row of n options has only n - 1 gaps, so one gutter is added to the width before dividing.
 * With a width of 100, options of 20 and gutters of 5, this is 105 / 25 = 4.2, so 4 columns: they
 * take 95, whereas 5 would take 120.
 */
const COLUMNS = Math.floor((WIDTH + Styles.GUTTER) / (OPTION_WIDTH + Styles.GUTTER));

/**
 * The loader and the list share `options`, so the overlay keeps its width and minimum height when
 * one replaces the other.
 */
const styles = StyleSheet.create({
  options: { width: WIDTH, minHeight: em(9), maxHeight: '80%' },
  list: { overflow: 'hidden', mask: fadingOut(Styles.GUTTER_SMALL) } as ViewStyle,
  // Add space, so that the enlarged option doesn't reach the area where the list fades out.
  rows: { gap: Styles.GUTTER, paddingVertical: Styles.GUTTER },
  row: { flexDirection: 'row', justifyContent: 'center', gap: Styles.GUTTER },
});
