import { type Ref, useEffect, useState } from 'react';
import { StyleSheet, type View } from 'react-native';
import { AccessibilityLabels } from '../../components/accessibilityLabels';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { FocusKeys } from '../../focus/focusKeys';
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
    key: FocusKeys.HERO_ACTIONS_PRIMARY_BUTTON,
    label: AccessibilityLabels.HERO_BUTTON,
    event: SectionEvents.CTA_PRIMARY,
    color: BackgroundColor.PRIMARY,
  },
  secondary: {
    key: FocusKeys.HERO_ACTIONS_SECONDARY_BUTTON,
    label: AccessibilityLabels.SECONDARY_HERO_BUTTON,
    event: SectionEvents.CTA_SECONDARY,
    color: BackgroundColor.SECONDARY,
  },
};

export type HeroButtonKind = keyof typeof kinds;

interface Props extends NextFocus {
  kind: HeroButtonKind;
  /** Without a link it has the focus, but is not seen. */
  button: CallToAction;
  screenKey: string;
  isOnFirstSlide: boolean;
  /** The section that shows it. */
  section?: string;
  /** Of the hero. */
  title?: string;
  focusableRef?: Ref<View>;
  onFocusChange: (hasFocus: boolean) => void;
}

/** Leads from a hero to what it is about. The primary one takes the focus when it is first drawn. */
export function HeroButton(props: Props) {
  const { kind, button, screenKey, isOnFirstSlide, section, title, ...rest } = props;
  const { key, label, event, color } = kinds[kind];
  const { ctaText, link } = button;
  const track = useTrack();
  const hasFailed = useStore(
    (state) => section !== undefined && ContentSelectors.getSection(state, section).error,
  );
  // Once only: after a failure, a button that can be pressed again must not call the viewer.
  const [isNew, setIsNew] = useState(true);
  useEffect(() => setIsNew(false), []);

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
      focusKey={`${screenKey}-${key}${isOnFirstSlide ? '-first-action' : ''}`}
      accessibilityLabel={`${ctaText} - ${title} - ${label}`}
      forceFocus={isNew && kind === 'primary'}
      disabled={hasFailed}
      onPress={onPress}
      style={[styles.button, !link && styles.unseen]}
      textStyle={[styles.text, { fontFamily: getTheme().SECONDARY_FONT }]}
      {...rest}
    />
  );
}

const styles = StyleSheet.create({
  button: {
    paddingHorizontal: Styles.PADDING,
    borderWidth: Styles.BORDER_SMALL,
    borderColor: fixedColors.WHITE_TRANSLUCENT,
  },
  unseen: { opacity: 0 },
  text: { maxWidth: Styles.HERO_BUTTON_WIDTH, fontSize: Styles.FONT_SIZE_BIG },
});
