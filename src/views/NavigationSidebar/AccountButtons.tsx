import { View } from 'react-native';
import { showAlert } from '../../alerts/showAlert';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { CountryFlag } from '../../components/CountryFlag';
import { FocusGuide, useFocusGuideDestinationRef } from '../../focus/FocusGuide';
import { FocusKeys } from '../../focus/focusKeys';
import { LanguageBadgeStyles } from '../../foundation/realm/vocabulary';
import { em, Styles } from '../../foundation/theme/metrics';
import { ALERTS, BUTTON_LABELS } from '../../localisation/labelKeys';
import { isPlatformTvos } from '../../platform/detection';
import { $authentication } from '../../session/authentication';
import { useLanguageChoice } from '../Overlay/useLanguageChoice';
import { styles } from './styles';

interface Props {
  expanded: boolean;
}

/** Placeholder in the account menu for a button that opens developer tools. It displays nothing. */
export const DevMenuButton = (_props: Props) => null;

/** A button with the current language. A press opens the choice of languages. */
export function LanguageToggle({ expanded }: Props) {
  const language = useLanguageChoice();
  if (!language) return null;
  const hasFlag = expanded && language.badgeStyle !== LanguageBadgeStyles.CODE;
  return (
    <View style={styles.buttonRow}>
      <Button
        focusKey={`${FocusKeys.SIDE_NAV_BAR}-${FocusKeys.LANGUAGE_TOGGLE}`}
        text={language.code}
        backgroundColor={BackgroundColor.SECONDARY}
        disableZoom
        iconOnly={!expanded}
        onPress={language.open}
        style={styles.button}
        textStyle={{ fontSize: Styles.FONT_SIZE_BIG }}
      >
        {hasFlag && (
          <View style={styles.languageIconContainerExpanded}>
            <CountryFlag region={language.region} size={em(isPlatformTvos ? 1.5 : 2)} />
          </View>
        )}
      </Button>
    </View>
  );
}

const confirmLogout = () =>
  showAlert({
    title: ALERTS.LOGOUT_CONFIRMATION,
    buttons: [
      { text: ALERTS.OK, onPress: () => $authentication.logout() },
      { text: ALERTS.CANCEL, dismissAlert: true },
    ],
  });

/** A button that signs the viewer out after a confirmation. */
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
          onPress={confirmLogout}
          style={styles.button}
        />
      </View>
    </FocusGuide>
  );
}
