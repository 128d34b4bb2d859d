/*
 * Shows the current language as a button and leaves the choice itself to `useLanguageChoice`,
 * which supplies the label data and the function that opens it.
 */
import type { Ref } from 'react';
import { StyleSheet, type View } from 'react-native';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { CountryFlag } from '../../components/CountryFlag';
import { FocusKeys } from '../../focus/focusKeys';
import { LanguageBadgeStyles } from '../../foundation/realm/vocabulary';
import { em, Styles } from '../../foundation/theme/metrics';
import { useLanguageChoice } from '../Overlay/useLanguageChoice';

interface Props {
  focusKeySuffix: string;
  focusRef?: Ref<View>;
}

/**
 * A button with the current language, for pages without a side menu. A press opens the choice of
 * languages.
 */
export function LanguageToggle({ focusKeySuffix, focusRef }: Props) {
  const language = useLanguageChoice();
  // Without a language choice there is nothing to show, so the header's column stays empty.
  if (!language) return null;
  const { badgeStyle, code, region, open } = language;
  // The badge style selects the content: `FLAG` sets `iconOnly` and adds the flag, `CODE` leaves
  // the flag out, and any other style shows the flag together with the code. The code is passed as
  // text in all cases.
  return (
    <Button
      focusKey={`${FocusKeys.LANGUAGE_TOGGLE}-${focusKeySuffix}`}
      focusableRef={focusRef}
      text={code}
      iconOnly={badgeStyle === LanguageBadgeStyles.FLAG}
      size="small"
      backgroundColor={BackgroundColor.TRANSPARENT}
      disableZoom
      invertOrder
      onPress={open}
      style={styles.button}
      textStyle={{ fontSize: Styles.FONT_SIZE_BIG }}
    >
      {badgeStyle !== LanguageBadgeStyles.CODE && <CountryFlag region={region} size={em(1)} />}
    </Button>
  );
}

const styles = StyleSheet.create({
  button: { gap: Styles.GUTTER_SMALL, marginBottom: 0 },
});
