/*
 * Joins the look of a button with focus handling. `Button` splits its props into two groups: those
 * for `FocusableElement`, which tracks the focus and the Enter key, and those for `BaseButton`,
 * which draws the button. The element passes its focus state to a render function, and that state
 * selects the icon and the look.
 */
import { type ComponentType, Fragment, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { FocusableElement, type FocusableElementProps } from '../focus/FocusableElement';
import { BaseButton, type BaseButtonProps, useButtonLabel } from './BaseButton';
import type { BackgroundColor } from './buttonColors';
import type { IconName } from './icons/iconNames';

type FocusProps = Pick<
  FocusableElementProps,
  | 'focusKey'
  | 'forceFocus'
  | 'focusableRef'
  | 'isFocusRestorable'
  | 'isGuarded'
  | 'nextFocusUp'
  | 'nextFocusDown'
  | 'nextFocusLeft'
  | 'nextFocusRight'
  | 'zoomRatio'
  | 'containerStyle'
  | 'accessibilityLabel'
  | 'onFocusChange'
>;

/**
 * `focused` and `isActive` are left out because `Button` derives both from the focus.
 */
interface Props extends FocusProps, Omit<BaseButtonProps, 'focused' | 'isActive'> {
  /**
   * Required, so that it isn't forgotten: a button without a colour looks selected while another one
   * has the focus.
   */
  backgroundColor: BackgroundColor | undefined;
  /**
   * Called without arguments, so a function with optional parameters can be passed directly.
   */
  onPress?: () => void;
  /** Icon that replaces `icon` while the button has the focus. */
  focusedIcon?: IconName;
  /** Component that is rendered around the visible part of the button. */
  buttonWrapper?: ComponentType<{ children: ReactNode }>;
}

export function Button(props: Props) {
  // A new focus prop must be taken out in these steps and passed to `FocusableElement` below.
  // Otherwise it ends up in `buttonProps` and has no effect on the focus.
  const { focusKey, forceFocus, focusableRef, isFocusRestorable, isGuarded, ...withoutFocus } =
    props;
  const { nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight, ...others } = withoutFocus;
  const { zoomRatio, containerStyle, accessibilityLabel, onFocusChange, ...rest } = others;
  const { onPress, icon, focusedIcon, buttonWrapper: Wrapper = Fragment, ...buttonProps } = rest;
  // Both are read without being removed, since the focus handling and the look each need them.
  const { disabled, disableZoom } = buttonProps;
  // Serves as the accessibility label if the caller gives none, so that a button with `iconOnly`
  // still has a text to read out.
  const label = useButtonLabel(buttonProps);
  // With 'fullWidth', the element and its container must both grow, because the visible button
  // just stretches to the width of what surrounds it.
  const fillStyle = buttonProps.size === 'fullWidth' && styles.filling;
  return (
    <FocusableElement
      accessibilityLabel={accessibilityLabel ?? label}
      onEnterPress={() => onPress?.()}
      style={fillStyle}
      containerStyle={[fillStyle, containerStyle]}
      {...{ focusKey, forceFocus, focusableRef, isFocusRestorable, isGuarded, onFocusChange }}
      {...{ nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight }}
      {...{ zoomRatio, disabled, disableZoom }}
    >
      {(focused) => (
        <Wrapper>
          <BaseButton
            {...buttonProps}
            icon={(focused && focusedIcon) || icon}
            focused={focused}
            isActive={focused}
          />
        </Wrapper>
      )}
    </FocusableElement>
  );
}

const styles = StyleSheet.create({ filling: { flex: 1 } });
