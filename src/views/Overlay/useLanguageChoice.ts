import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import type { PlatformName } from '../../../config/televisions';
import { isWebOs5, PLATFORM } from '../../foundation/identity';
import { useRealmSettings } from '../../foundation/realm/RealmContext';
import type { RealmData } from '../../foundation/realm/transform';
import { LanguageBadgeStyles } from '../../foundation/realm/vocabulary';
import { Overlays } from '../../lib/store/overlay/overlays';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { Platform } from '../../platform/Platform';
import { useOverlay } from './OverlayContext';

/** How the realm's settings call the sets that they know. */
const namespaces: Partial<Record<PlatformName, keyof RealmData['appSettings']>> = {
  androidtv: 'android_tv',
  firetv: 'fire_tv',
  tvos: 'tvos',
  tizen: 'samsung_tv',
  webos: 'lg_tv',
  xbox: 'xbox',
};

/** What a language button shows, and what a press on it does; nothing where there is no choice. */
export function useLanguageChoice() {
  const { languages = [], appSettings } = useRealmSettings();
  const navigation = useContext(NavigationContext);
  const { openOverlay } = useOverlay();
  const namespace = namespaces[PLATFORM];
  const { languageBadgeStyle: badgeStyle = LanguageBadgeStyles.ALL } =
    (namespace && appSettings[namespace]) ?? {};
  // A realm that leaves the style empty wants no button.
  if (languages.length < 2 || !badgeStyle) return undefined;

  const { languageCode, region } = Platform.formattedLocale;
  return {
    badgeStyle,
    code: languageCode.toUpperCase(),
    // The flag that stands for the language in the choice, too.
    region: Platform.findCurrent(languages)?.region ?? region,
    open() {
      if (isWebOs5) {
        const label = TRANSLATION_LABELS.WEBOS5_LANGUAGE_WARNING;
        openOverlay(Overlays.GenericOverlay, { navigation, label });
      } else openOverlay(Overlays.LanguageToggle, { navigation });
    },
  };
}
