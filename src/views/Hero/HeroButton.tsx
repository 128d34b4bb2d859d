import type { Ref } from 'react';
import { StyleSheet, type View } from 'react-native';
import { AccessibilityLabels } from '../../components/accessibilityLabels';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { useTrack } from '../../foundation/analytics/AnalyticsContext';
import { SectionEvents } from '../../foundation/analytics/analyticsEvents';
import { fixedColors } from '../../foundation/theme/colors';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { CallToAction } from '../../lib/store/content/model';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { useStore } from '../../lib/store/useStore';
import type { NextFocus } from '../../platform/Touchable';
import { heroPressHandler } from '../Video/playEntry';

const kinds = {
  primary: {
    label: AccessibilityLabels.HERO_BUTTON,
    event: SectionEvents.CTA_PRIMARY,
    color: BackgroundColor.PRIMARY,
  },
  secondary: {
    label: AccessibilityLabels.SECONDARY_HERO_BUTTON,
    event: SectionEvents.CTA_SECONDARY,
    color: BackgroundColor.SECONDARY,
  },
};

export type HeroButtonKind = keyof typeof kinds;

interface Props extends NextFocus {
  kind: HeroButtonKind;
  /** Text and target of the button. Without a target, the button is invisible. */
  button: CallToAction;
  focusKey: string;
  /** Name of the section that displays the hero. */
  section?: string;
  /** Title of the hero. Screen readers read it after the text of the button. */
  title?: string;
  focusableRef?: Ref<View>;
  onFocusChange: (hasFocus: boolean) => void;
}

/** A button that opens the title or the section which a hero presents. */
export function HeroButton(props: Props) {
  const { kind, button, section, title, ...rest } = props;
  const { label, event, color } = kinds[kind];
  const { ctaText, link } = button;
  const track = useTrack();
  const hasFailed = useStore(
    (state) => section !== undefined && ContentSelectors.getSection(state, section).error,
  );

  function onPress() {
    if (!link) return;
    if (section) track(event, { section });
    heroPressHandler({ link, section });
  }

  return (
    <Button
      size="small"
      disableZoom
      text={ctaText}
      backgroundColor={color}
      accessibilityLabel={[ctaText, title, label].filter(Boolean).join(' - ')}
      disabled={hasFailed}
      onPress={onPress}
      style={[styles.button, !link && styles.invisible]}
      textStyle={[styles.text, { fontFamily: getTheme().SECONDARY_FONT }]}
      {...rest}
    />
  );
}

const styles = StyleSheet.create({
  // Let both buttons of a hero grow to the height of the longer text.
  button: {
    flexGrow: 1,
    height: 'auto',
    minHeight: 0.8 * Styles.BUTTON_HEIGHT,
    paddingHorizontal: Styles.PADDING,
    paddingVertical: Styles.PADDING_SMALLEST,
    borderWidth: Styles.BORDER_SMALL,
    borderColor: fixedColors.WHITE_TRANSLUCENT,
  },
  invisible: { opacity: 0 },
  text: { maxWidth: Styles.HERO_BUTTON_WIDTH, fontSize: Styles.FONT_SIZE_BIG },
});
