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
import { startSide } from './layout';
import { useHeroKeys } from './useHeroKeys';

interface Props {
  buttons: CallToAction[];
  /** Name of the section that displays the hero. */
  section?: string;
  /** Title of the hero. Screen readers read it after the text of each button. */
  title?: string;
  activeSlideIndex: number;
  heroLength: number;
  handleSelectSlide?: (index: number) => void;
  onFocusChange?: (hasFocus: boolean) => void;
  /** Styles of the row of buttons. */
  style?: StyleProp<ViewStyle>;
}

/** An invisible button for heroes without buttons, so that such a hero can have the focus. */
const EMPTY_BUTTON: CallToAction = {};

const keys = {
  primary: FocusKeys.HERO_ACTIONS_PRIMARY_BUTTON,
  secondary: FocusKeys.HERO_ACTIONS_SECONDARY_BUTTON,
};

function useButtonRef() {
  const [button, setButton] = useState<View | null>(null);
  // Update the state with low priority, because the view of the button isn't needed before the next key
  // press.
  const setButtonLater = useCallback(
    (view: View | null) => startTransition(() => setButton(view)),
    [],
  );
  return [button, setButtonLater] as const;
}

/**
 * The buttons of a hero. They take the focus when they are rendered for the first time, unless the
 * viewer is in the side menu.
 */
export function HeroActions(props: Props) {
  const { activeSlideIndex, heroLength, handleSelectSlide, onFocusChange, section, title } = props;
  const buttons = props.buttons.length > 0 ? props.buttons : [EMPTY_BUTTON];
  const isFirstSlide = activeSlideIndex === 0;
  // Read the key of this screen from the context, not from the navigator: another screen may still be
  // the current one.
  const screenKey = useContext(NavigationRouteContext)?.key;
  // Leave the focus in the side menu if the viewer has moved there while this screen was loading.
  const [shouldTakeFocus] = useState(() => !isInMenu());
  const getFocusKey = (kind: HeroButtonKind) =>
    `${screenKey}-${keys[kind]}${isFirstSlide ? '-first-action' : ''}`;

  const { setFocus } = useFocus();
  const handleButtonFocus = useHeroKeys({
    activeSlideIndex,
    heroLength,
    buttonCount: buttons.length,
    onSelectSlide(index) {
      // Focus the primary button, because the next slide may not have a secondary one.
      setFocus(getFocusKey('primary'));
      handleSelectSlide?.(index);
    },
  });

  const [firstButton, firstButtonRef] = useButtonRef();
  const [lastButton, lastButtonRef] = useButtonRef();
  function getNextFocus(kind: HeroButtonKind): NextFocus {
    const afterLast = heroLength > 1 ? lastButton : undefined;
    // Keep the focus on the first button when the viewer moves to the previous slide.
    const beforeFirst = heroLength > 1 && !isFirstSlide ? ('self' as const) : undefined;
    // Let the arrow key lead from the second button to the first one, even if the side menu is nearer.
    const previousButton = kind === 'primary' ? beforeFirst : firstButton;
    const sides =
      startSide === 'right'
        ? { nextFocusLeft: afterLast, nextFocusRight: previousButton }
        : { nextFocusLeft: previousButton, nextFocusRight: afterLast };
    return { nextFocusUp: afterLast, ...sides };
  }

  return (
    <FocusContainer
      focusKey={`${FocusKeys.HERO_ACTION_WRAPPER}-${screenKey}`}
      shouldStealFocus={shouldTakeFocus}
      onFocusChange={onFocusChange}
    >
      <View style={[styles.row, props.style]}>
        {buttons.map((button, index) => {
          const kind = index === 0 ? 'primary' : 'secondary';
          return (
            <HeroButton
              key={kind}
              focusKey={getFocusKey(kind)}
              focusableRef={index === buttons.length - 1 ? lastButtonRef : firstButtonRef}
              onFocusChange={(hasFocus) => handleButtonFocus(index, hasFocus)}
              {...{ kind, button, section, title }}
              {...getNextFocus(kind)}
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
