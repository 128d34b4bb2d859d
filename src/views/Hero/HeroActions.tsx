import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys } from '../../focus/focusKeys';
import { Styles } from '../../foundation/theme/metrics';
import type { CallToAction } from '../../lib/store/content/model';
import { getActiveSceneId } from '../../navigation/navigator';
import type { NextFocus } from '../../platform/Touchable';
import { textDirection } from '../../platform/textDirection';
import { HeroButton, type HeroButtonKind } from './HeroButton';
import { useHeroKeys } from './useHeroKeys';

interface Props {
  buttons: CallToAction[];
  /** The section that shows them. */
  section?: string;
  /** Of the hero. */
  title?: string;
  activeSlideIndex: number;
  heroLength: number;
  handleSelectSlide?: (index: number) => void;
  onFocusChange?: (hasFocus: boolean) => void;
}

/** Has the focus where a hero has no buttons. */
const PLACEHOLDER: CallToAction = {};

/** The buttons of a hero. They are new ones on each slide, which so begins with its first button. */
export function HeroActions(props: Props) {
  const { activeSlideIndex, heroLength, handleSelectSlide, onFocusChange, section, title } = props;
  const buttons = props.buttons.length > 0 ? props.buttons : [PLACEHOLDER];
  const [screenKey] = useState(getActiveSceneId);
  const [lastButton, setLastButton] = useState<View | null>(null);
  const slides = { activeSlideIndex, heroLength, handleSelectSlide };
  const followFocus = useHeroKeys({ ...slides, buttonCount: buttons.length });

  const isFirstSlide = activeSlideIndex === 0;
  function neighboursOf(kind: HeroButtonKind): NextFocus {
    if (heroLength < 2) return {};
    // The slide before lies there, and not the menu.
    const before: NextFocus['nextFocusLeft'] =
      kind === 'primary' && !isFirstSlide ? 'self' : undefined;
    const sides = textDirection.isRightToLeft
      ? { nextFocusLeft: lastButton, nextFocusRight: before }
      : { nextFocusLeft: before, nextFocusRight: lastButton };
    return { nextFocusUp: lastButton, ...sides };
  }

  return (
    <FocusContainer
      focusKey={`${FocusKeys.HERO_ACTION_WRAPPER}-${screenKey}`}
      onFocusChange={onFocusChange}
    >
      <View key={activeSlideIndex} style={styles.row}>
        {buttons.map((button, index) => {
          const kind = index === 0 ? 'primary' : 'secondary';
          return (
            <HeroButton
              key={kind}
              screenKey={screenKey ?? ''}
              isOnFirstSlide={isFirstSlide}
              focusableRef={index === buttons.length - 1 ? setLastButton : undefined}
              onFocusChange={(hasFocus) => followFocus(index, hasFocus)}
              {...{ kind, button, section, title }}
              {...neighboursOf(kind)}
            />
          );
        })}
      </View>
    </FocusContainer>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Styles.GUTTER_BIGGER, marginTop: Styles.GUTTER },
});
