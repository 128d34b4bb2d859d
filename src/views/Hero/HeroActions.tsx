import { NavigationRouteContext } from '@react-navigation/native';
import { startTransition, useCallback, useContext, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { FocusContainer } from '../../focus/FocusContainer';
import { useFocus } from '../../focus/FocusContext';
import { FocusKeys } from '../../focus/focusKeys';
import { isInMenu } from '../../focus/focusMemory';
import { Styles } from '../../foundation/theme/metrics';
import type { CallToAction } from '../../lib/store/content/model';
import type { NextFocus } from '../../platform/Touchable';
import { HeroButton, type HeroButtonKind } from './HeroButton';
import { near } from './layout';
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
  /** Of the row that the buttons stand in. */
  style?: StyleProp<ViewStyle>;
}

/** Has the focus where a hero has no buttons. */
const PLACEHOLDER: CallToAction = {};

const keys = {
  primary: FocusKeys.HERO_ACTIONS_PRIMARY_BUTTON,
  secondary: FocusKeys.HERO_ACTIONS_SECONDARY_BUTTON,
};

function useNeighbour() {
  const [button, setButton] = useState<View | null>(null);
  // What is pressed is shown first: only the next press needs to know.
  const keep = useCallback((view: View | null) => startTransition(() => setButton(view)), []);
  return [button, keep] as const;
}

/** The buttons of a hero, which take the focus when they are first drawn. */
export function HeroActions(props: Props) {
  const { activeSlideIndex, heroLength, handleSelectSlide, onFocusChange, section, title } = props;
  const buttons = props.buttons.length > 0 ? props.buttons : [PLACEHOLDER];
  const isFirstSlide = activeSlideIndex === 0;
  // Not the screen in front, which is still the one before while this one is drawn for the first time.
  const screenKey = useContext(NavigationRouteContext)?.key;
  // Who looks around in the menu while a slow screen loads must not be called away from it.
  const [isAwaited] = useState(() => !isInMenu());
  const keyOf = (kind: HeroButtonKind) =>
    `${screenKey}-${keys[kind]}${isFirstSlide ? '-first-action' : ''}`;

  const { setFocus } = useFocus();
  const followFocus = useHeroKeys({
    activeSlideIndex,
    heroLength,
    buttonCount: buttons.length,
    onSelectSlide(index) {
      // Before the next slide is drawn, which may not have the button that has the focus.
      setFocus(keyOf('primary'));
      handleSelectSlide?.(index);
    },
  });

  const [firstButton, keepFirstButton] = useNeighbour();
  const [lastButton, keepLastButton] = useNeighbour();
  function neighboursOf(kind: HeroButtonKind): NextFocus {
    const after = heroLength > 1 ? lastButton : undefined;
    // The slide before lies there, and not the menu.
    const beforeFirst = heroLength > 1 && !isFirstSlide ? ('self' as const) : undefined;
    // The closed menu reaches under a short button, and would seem nearer.
    const before = kind === 'primary' ? beforeFirst : firstButton;
    const sides =
      near === 'right'
        ? { nextFocusLeft: after, nextFocusRight: before }
        : { nextFocusLeft: before, nextFocusRight: after };
    return { nextFocusUp: after, ...sides };
  }

  return (
    <FocusContainer
      focusKey={`${FocusKeys.HERO_ACTION_WRAPPER}-${screenKey}`}
      shouldStealFocus={isAwaited}
      onFocusChange={onFocusChange}
    >
      <View style={[styles.row, props.style]}>
        {buttons.map((button, index) => {
          const kind = index === 0 ? 'primary' : 'secondary';
          return (
            <HeroButton
              key={kind}
              focusKey={keyOf(kind)}
              focusableRef={index === buttons.length - 1 ? keepLastButton : keepFirstButton}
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
