import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import { View } from 'react-native';
import type { AppSettings } from '../../../config/realmSettings';
import { showAlert } from '../../alerts/showAlert';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { CountryFlag } from '../../components/CountryFlag';
import { FocusGuide, useFocusGuideDestinationRef } from '../../focus/FocusGuide';
import { FocusKeys } from '../../focus/focusKeys';
import { isWebOs5, PLATFORM } from '../../foundation/identity';
import { useRealmSettings } from '../../foundation/realm/RealmContext';
import { em, Styles } from '../../foundation/theme/metrics';
import { Overlays } from '../../lib/store/overlay/overlays';
import { ALERTS, BUTTON_LABELS, TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { isPlatformTvos } from '../../platform/detection';
import { Platform } from '../../platform/Platform';
import { $authentication } from '../../session/authentication';
import { useOverlay } from '../Overlay/OverlayContext';
import { styles } from './styles';

/** What the language button shows: a flag, a code or both. */
export const LanguageBadgeStyles = { FLAG: 'FLAG', CODE: 'CODE', ALL: 'ALL' } as const;

interface Props {
  expanded: boolean;
}

/** Developers' builds have a menu of their own in its place. */
export const DevMenuButton = (_props: Props) => null;

/** The language of the interface; a press opens the choice of others. */
export function LanguageToggle({ expanded }: Props) {
  const { languages = [], appSettings } = useRealmSettings();
  const navigation = useContext(NavigationContext);
  const { openOverlay } = useOverlay();
  if (languages.length < 2) return null;

  const { languageCode, region } = Platform.formattedLocale;
  const { languageBadgeStyle } = (appSettings as Record<string, AppSettings>)[PLATFORM] ?? {};
  const hasFlag = expanded && languageBadgeStyle !== LanguageBadgeStyles.CODE;
  const open = () =>
    isWebOs5
      ? openOverlay(Overlays.GenericOverlay, {
          navigation,
          label: TRANSLATION_LABELS.WEBOS5_LANGUAGE_WARNING,
        })
      : openOverlay(Overlays.LanguageToggle, { navigation });
  return (
    <View style={styles.buttonRow}>
      <Button
        focusKey={`${FocusKeys.SIDE_NAV_BAR}-${FocusKeys.LANGUAGE_TOGGLE}`}
        text={languageCode.toUpperCase()}
        backgroundColor={BackgroundColor.SECONDARY}
        disableZoom
        iconOnly={!expanded}
        onPress={open}
        style={styles.button}
        textStyle={{ fontSize: Styles.FONT_SIZE_BIG }}
      >
        {hasFlag && (
          <View style={styles.languageIconContainerExpanded}>
            <CountryFlag region={region} size={em(isPlatformTvos ? 1.5 : 2)} />
          </View>
        )}
      </Button>
    </View>
  );
}

const askToLogOut = () =>
  showAlert({
    title: ALERTS.LOGOUT_CONFIRMATION,
    buttons: [
      { text: ALERTS.OK, onPress: () => $authentication.logout() },
      { text: ALERTS.CANCEL, dismissAlert: true },
    ],
  });

/** Ends the session, once the viewer has said so again. */
export function LogoutButton({ expanded }: Props) {
  const { ref, destinations } = useFocusGuideDestinationRef();
  return (
    <FocusGuide destinations={destinations}>
      <View style={styles.buttonRow}>
        <Button
          focusKey={`${FocusKeys.SIDE_NAV_BAR}-${FocusKeys.LOGOUT}`}
          focusableRef={ref}
          label={BUTTON_LABELS.LOGOUT}
          backgroundColor={BackgroundColor.SECONDARY}
          disableZoom
          iconOnly={!expanded}
          nextFocusDown="self"
          onPress={askToLogOut}
          style={styles.button}
        />
      </View>
    </FocusGuide>
  );
}
