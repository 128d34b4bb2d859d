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
import { assignedKey, enterControl, stealFocus } from './registry';
import { FocusScope } from './scope';
import { TextToSpeech } from './textToSpeech';
import { useShouldStealFocus } from './useShouldStealFocus';
import { useTimeout } from './useTimeout';

export interface FocusableElementProps extends NextFocus {
  focusKey?: string;
  /** Draws the control, which looks different while it has the focus. */
  children?: (focused: boolean) => ReactNode;
  onEnterPress?: () => void;
  onFocusChange?: (focused: boolean) => void;
  /** In place of everything else that happens when the focus comes and goes. */
  onBecameFocused?: () => void;
  onBecameBlurred?: () => void;
  /** Spoken when the focus comes. */
  accessibilityLabel?: string;
  disabled?: boolean;
  /** Takes the focus when it is or becomes true. */
  forceFocus?: boolean;
  /** Takes the focus back when the viewer returns to the screen that was left from here. */
  isFocusRestorable?: boolean;
  /** Has the focus only while nothing else can. */
  isSpare?: boolean;
  focusableRef?: Ref<View>;
  enableParallax?: boolean;
  zoomRatio?: number;
  disableZoom?: boolean;
  style?: StyleProp<ViewStyle>;
  /** In the browser of a set, where the control fills its place. */
  containerStyle?: StyleProp<ViewStyle>;
  onWebClick?: () => void;
  testID?: string;
}

type Props = FocusableElementProps;

const magnificationOf = (props: Pick<Props, 'enableParallax' | 'disableZoom' | 'zoomRatio'>) =>
  props.disableZoom || props.enableParallax === false ? 1 : (props.zoomRatio ?? SCALE_SIZE);

/** How long the focus stays on a card before it is drawn as having it. */
const REST = 200;

/** Whether a control is drawn as having the focus. Cards that the viewer passes by are not drawn anew. */
function useDrawnFocus() {
  const [focused, setFocused] = useState(false);
  const isFramed = useContext(IsFramed);
  const { setTimer } = useTimeout();
  return [
    focused,
    (next: boolean) => {
      if (isFramed) setTimer(REST, () => startTransition(() => setFocused(next)));
      else setFocused(next);
    },
  ] as const;
}

function useFocusedState(props: Props) {
  const [focused, setFocused] = useDrawnFocus();
  // Who does not ask looks the same, and is not drawn again.
  const isAsked = Boolean(props.children?.length);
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
      if (isAsked) setFocused(true);
      onBecameFocused();
    },
    onBlur() {
      if (isAsked) setFocused(false);
      onBecameBlurred();
    },
  };
}

function Element(props: Props) {
  const { children, onEnterPress, onWebClick, focusableRef, forceFocus = false } = props;
  const { isFocusRestorable = true, isSpare, accessibilityLabel, testID } = props;
  const { nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight } = props;
  const group = useContext(FocusScope);
  const [ownKey] = useState(assignedKey);
  const focusKey = props.focusKey ?? ownKey;
  const view = useRef<View>(null);
  const { focused, onFocus, onBlur } = useFocusedState(props);
  const { shouldStealFocus } = useShouldStealFocus(forceFocus, focusKey, isFocusRestorable);

  useImperativeHandle(focusableRef, () => view.current as View, []);
  useLayoutEffect(() => enterControl(focusKey, group, view.current), [focusKey, group]);
  // Only now, since its groups want to know who has the focus.
  useLayoutEffect(() => {
    if (shouldStealFocus) stealFocus(view.current);
  }, [shouldStealFocus]);

  return (
    <Touchable
      ref={view}
      focusKey={focusKey}
      isSpare={isSpare}
      magnification={magnificationOf(props)}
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

/** What the remote can reach. Everything selectable is drawn in one. */
export function FocusableElement(props: Props) {
  return props.disabled ? props.children?.(false) : <Element {...props} />;
}

const styles = StyleSheet.create({
  filling: { width: 'inherit', height: 'inherit' } as object,
  debug: { borderWidth: Styles.BORDER, borderColor: 'red' },
});
const debugStyle = visualDebug && styles.debug;
