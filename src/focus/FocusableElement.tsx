import {
  type ReactNode,
  type Ref,
  startTransition,
  useContext,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { type StyleProp, StyleSheet, type View, type ViewStyle } from 'react-native';
import { Styles } from '../foundation/theme/metrics';
import { isWebBased } from '../platform/detection';
import { type NextFocus, Touchable } from '../platform/Touchable';
import { SCALE_SIZE } from './focusKeys';
import { visualDebug } from './focusMemory';
import { IsFramed } from './IsFramed';
import { createFocusKey, registerControl, stealFocus } from './registry';
import { FocusScope } from './scope';
import { TextToSpeech } from './textToSpeech';
import { useShouldStealFocus } from './useShouldStealFocus';
import { useTimeout } from './useTimeout';

export interface FocusableElementProps extends NextFocus {
  focusKey?: string;
  children?: (focused: boolean) => ReactNode;
  onEnterPress?: () => void;
  onFocusChange?: (focused: boolean) => void;
  /** Called instead of `onFocusChange` when the control gets the focus. The label isn't spoken then. */
  onBecameFocused?: () => void;
  onBecameBlurred?: () => void;
  /** Text that is spoken when the control gets the focus. */
  accessibilityLabel?: string;
  disabled?: boolean;
  /** Whether the control takes the focus when it appears, or when this property changes to true. */
  forceFocus?: boolean;
  /** Whether the control gets its focus back when the viewer leaves the screen and returns. */
  isFocusRestorable?: boolean;
  /**
   * Whether the control exists only to have the focus while there is no other control, for example
   * while a screen loads. Arrow keys skip it.
   */
  isSpare?: boolean;
  /**
   * Whether the control ignores hasty presses of the select key, for example because it spends money.
   * `src/platform/guardedControls.ts` explains the rules.
   */
  isGuarded?: boolean;
  focusableRef?: Ref<View>;
  enableParallax?: boolean;
  zoomRatio?: number;
  disableZoom?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Used instead of `style` where the client runs in a device's browser. */
  containerStyle?: StyleProp<ViewStyle>;
  onWebClick?: () => void;
  testID?: string;
}

type Props = FocusableElementProps;

const getMagnification = (props: Pick<Props, 'enableParallax' | 'disableZoom' | 'zoomRatio'>) =>
  props.disableZoom || props.enableParallax === false ? 1 : (props.zoomRatio ?? SCALE_SIZE);

/**
 * Time that the focus must stay on a card before the card is rendered as focused. Only used in rows
 * that display the focus frame themselves.
 */
const FOCUS_RENDER_DELAY_MS = 200;

/**
 * Returns whether to render the control as focused, and a function that sets this. In rows with a focus
 * frame, the function waits a moment: cards that the focus only passes needn't be rendered again.
 */
function useRenderedFocus() {
  const [focused, setFocused] = useState(false);
  const isFramed = useContext(IsFramed);
  const { setTimer } = useTimeout();
  return [
    focused,
    (next: boolean) => {
      if (isFramed) setTimer(FOCUS_RENDER_DELAY_MS, () => startTransition(() => setFocused(next)));
      else setFocused(next);
    },
  ] as const;
}

function useFocusedState(props: Props) {
  const [focused, setFocused] = useRenderedFocus();
  // Whether `children` uses its argument `focused`. If not, the control needn't be rendered again when
  // the focus changes.
  const usesFocus = Boolean(props.children?.length);
  const { onFocusChange, accessibilityLabel } = props;
  const {
    onBecameFocused = () => {
      onFocusChange?.(true);
      if (!accessibilityLabel) return;
      TextToSpeech.cancel();
      TextToSpeech.speak(accessibilityLabel);
    },
    onBecameBlurred = () => onFocusChange?.(false),
  } = props;
  return {
    focused,
    onFocus() {
      if (usesFocus) setFocused(true);
      onBecameFocused();
    },
    onBlur() {
      if (usesFocus) setFocused(false);
      onBecameBlurred();
    },
  };
}

function Element(props: Props) {
  const { children, onEnterPress, onWebClick, focusableRef, forceFocus = false } = props;
  const { isFocusRestorable = true, isSpare, isGuarded, accessibilityLabel, testID } = props;
  const { nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight } = props;
  const group = useContext(FocusScope);
  const [generatedKey] = useState(createFocusKey);
  const focusKey = props.focusKey ?? generatedKey;
  const view = useRef<View>(null);
  const { focused, onFocus, onBlur } = useFocusedState(props);
  const { shouldStealFocus } = useShouldStealFocus(forceFocus, focusKey, isFocusRestorable);

  useImperativeHandle(focusableRef, () => view.current as View, []);
  useLayoutEffect(() => registerControl(focusKey, group, view.current), [focusKey, group]);
  // Take the focus only after the control is registered, so that the groups around it are notified.
  useLayoutEffect(() => {
    if (shouldStealFocus) stealFocus(view.current);
  }, [shouldStealFocus]);

  return (
    <Touchable
      ref={view}
      focusKey={focusKey}
      isSpare={isSpare}
      isGuarded={isGuarded}
      magnification={getMagnification(props)}
      onFocus={onFocus}
      onBlur={onBlur}
      onPress={
        onWebClick && isWebBased
          ? () => {
              onWebClick();
              onEnterPress?.();
            }
          : onEnterPress
      }
      {...{ nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight }}
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      style={[isWebBased ? [styles.filling, props.containerStyle] : props.style, debugStyle]}
    >
      {children?.(focused)}
    </Touchable>
  );
}

/**
 * A control that can have the focus and be selected. If it's disabled, only its children are rendered.
 */
export function FocusableElement(props: Props) {
  return props.disabled ? props.children?.(false) : <Element {...props} />;
}

const styles = StyleSheet.create({
  filling: { width: 'inherit', height: 'inherit' } as object,
  debug: { borderWidth: Styles.BORDER, borderColor: 'red' },
});
const debugStyle = visualDebug && styles.debug;
