import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import type { PlatformName } from '../../../config/televisions';
import { isWebOs5, PLATFORM } from '../../foundation/identity';
import { useRealmSettings } from '../../foundation/realm/RealmContext';
import { useRealmSettings as useSettingsDocument } from '../../foundation/realm/SettingsContext';
import type { RealmData } from '../../foundation/realm/transform';
import { LanguageBadgeStyles } from '../../foundation/realm/vocabulary';
import { Overlays } from '../../lib/store/overlay/overlays';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { getTextLocale } from '../../localisation/service';
import { Platform } from '../../platform/Platform';
import { useOverlay } from './OverlayContext';

/** Names of the platforms in the realm settings. Other platforms have no settings there. */
const settingsKeys: Partial<Record<PlatformName, keyof RealmData['appSettings']>> = {
  androidtv: 'android_tv',
  firetv: 'fire_tv',
  tvos: 'tvos',
  tizen: 'samsung_tv',
  webos: 'lg_tv',
  xbox: 'xbox',
};

/**
 * Returns what a language button displays, and a function that opens the choice of languages. Returns
 * undefined if no button is needed.
 */
export function useLanguageChoice() {
  const { appSettings } = useRealmSettings();
  // Read the languages where the choice of languages reads them. `useRealmSettings` always returns the
  // built-in ones.
  const languages = useSettingsDocument()?.realmLanguages ?? [];
  const navigation = useContext(NavigationContext);
  const { openOverlay } = useOverlay();
  const settingsKey = settingsKeys[PLATFORM];
  const { languageBadgeStyle: badgeStyle = LanguageBadgeStyles.ALL } =
    (settingsKey && appSettings[settingsKey]) ?? {};
  // Hide the button if there is only one language, or if the realm settings have an empty badge style.
  if (languages.length < 2 || !badgeStyle) return undefined;

  const locale = getTextLocale();
  const [languageCode = '', region = ''] = locale.split('_');
  return {
    badgeStyle,
    code: languageCode.toUpperCase(),
    // Display the flag that the language has in the realm settings: the device's locale may have
    // another region.
    region: Platform.findCurrent(languages, locale)?.region ?? region,
    open() {
      if (isWebOs5) {
        const label = TRANSLATION_LABELS.WEBOS5_LANGUAGE_WARNING;
        openOverlay(Overlays.GenericOverlay, { navigation, label });
      } else openOverlay(Overlays.LanguageToggle, { navigation });
    },
  };
}
