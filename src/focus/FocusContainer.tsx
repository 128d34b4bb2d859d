import { type ReactNode, useContext, useLayoutEffect, useMemo, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { isWebBased } from '../platform/detection';
import { FocusView } from '../platform/FocusView';
import type { Direction } from '../platform/focusGeometry';
import { createFocusKey, focusGroup, type Group, newGroup, registerGroup } from './registry';
import { FocusScope } from './scope';

interface Props {
  /** Key by which other components can focus the group. */
  focusKey?: string;
  children: ReactNode | ((hasFocusedChild: boolean) => ReactNode);
  /**
   * Whether the group is rendered again when the focus enters or leaves it. Needed if `children` is a
   * function.
   */
  trackFocus?: boolean;
  /** Called when the focus enters or leaves the group. */
  onFocusChange?: (hasFocusedChild: boolean) => void;
  /** Called when a control in the group gets the focus, with the key of that control. */
  onFocusInside?: (key: string) => void;
  /**
   * Called when the viewer opens the screen from a menu, even if the screen is already displayed. Only
   * for the group of a screen.
   */
  onReopen?: () => void;
  /** Whether the group takes the focus when it appears, or when this property changes to true. */
  shouldStealFocus?: boolean;
  /**
   * Whether the arrow keys keep the focus inside the group. They can still leave the group in the
   * directions of `boundaryExcludedDirections`.
   */
  isFocusBoundary?: boolean;
  boundaryExcludedDirections?: readonly Direction[];
  focusable?: boolean;
  preferredChildFocusKey?: string;
  saveLastFocusedChild?: boolean;
  /**
   * Whether to add one pixel of space below the group. Only has an effect where the client runs in a
   * device's browser.
   */
  hasBottomMargin?: boolean;
  webStyles?: StyleProp<ViewStyle>;
}

/**
 * A group of controls that remembers which of them had the focus last. It usually adds no view to the
 * page, since a view could change the layout.
 */
export function FocusContainer(props: Props) {
  const { children, trackFocus, shouldStealFocus, webStyles, hasBottomMargin } = props;
  if (!children) throw new TypeError('FocusContainer must have child components');
  const parent = useContext(FocusScope);
  const [generatedKey] = useState(createFocusKey);
  const focusKey = props.focusKey ?? generatedKey;
  const group = useMemo(() => newGroup(focusKey, parent), [focusKey, parent]);
  const [hasFocusedChild, setHasFocusedChild] = useState(false);

  useLayoutEffect(() => {
    Object.assign(group, {
      isFocusable: props.focusable ?? true,
      isBoundary: props.isFocusBoundary ?? false,
      openSides: props.boundaryExcludedDirections ?? [],
      preferredChild: props.preferredChildFocusKey,
      isRemembering: props.saveLastFocusedChild ?? true,
      onFocusInside: props.onFocusInside,
      onReopen: props.onReopen,
      onFocusChange(hasFocus) {
        if (trackFocus) setHasFocusedChild(hasFocus);
        props.onFocusChange?.(hasFocus);
      },
    } satisfies Partial<Group>);
  });
  useLayoutEffect(() => registerGroup(group), [group]);
  useLayoutEffect(() => {
    if (shouldStealFocus) focusGroup(group);
  }, [shouldStealFocus, group]);

  const content = children instanceof Function ? children(hasFocusedChild) : children;
  return (
    <FocusScope value={group}>
      {isWebBased && (webStyles || hasBottomMargin) ? (
        // With `autoFocus`, arrow keys that lead into the group focus its last focused control.
        <FocusView
          autoFocus={props.isFocusBoundary}
          style={[webStyles, hasBottomMargin && { marginBottom: 1 }]}
        >
          {content}
        </FocusView>
      ) : (
        content
      )}
    </FocusScope>
  );
}
