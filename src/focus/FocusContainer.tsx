import { type ReactNode, useContext, useLayoutEffect, useMemo, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { isWebBased } from '../platform/detection';
import { FocusView } from '../platform/FocusView';
import type { Direction } from '../platform/focusGeometry';
import { assignedKey, enterGroup, focusGroup, type Group, newGroup } from './registry';
import { FocusScope } from './scope';

interface Props {
  /** Without a key of its own the group is not found by others. */
  focusKey?: string;
  children: ReactNode | ((hasFocusedChild: boolean) => ReactNode);
  /** Whether the children are drawn by a function that wants to know where the focus is. */
  trackFocus?: boolean;
  /** Called when the focus comes into the group and when it leaves. */
  onFocusChange?: (hasFocusedChild: boolean) => void;
  /** Called with the key of each control inside that gets the focus. */
  onFocusInside?: (key: string) => void;
  /** Called when the viewer opens the group anew, though it is there. */
  onReopen?: () => void;
  /** Takes the focus when it is or becomes true. */
  shouldStealFocus?: boolean;
  /** Arrows do not lead out, except in the excluded directions. */
  isFocusBoundary?: boolean;
  boundaryExcludedDirections?: readonly Direction[];
  focusable?: boolean;
  preferredChildFocusKey?: string;
  saveLastFocusedChild?: boolean;
  /** In the browser of a set. */
  hasBottomMargin?: boolean;
  webStyles?: StyleProp<ViewStyle>;
}

/**
 * Controls that belong together. They have no view of their own, except where one is styled for the
 * browser of a set: any other would only come between them and the layout around.
 */
export function FocusContainer(props: Props) {
  const { children, trackFocus, shouldStealFocus, webStyles, hasBottomMargin } = props;
  if (!children) throw new TypeError('FocusContainer must have child components');
  const parent = useContext(FocusScope);
  const [ownKey] = useState(assignedKey);
  const focusKey = props.focusKey ?? ownKey;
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
  useLayoutEffect(() => enterGroup(group), [group]);
  useLayoutEffect(() => {
    if (shouldStealFocus) focusGroup(group);
  }, [shouldStealFocus, group]);

  const content = children instanceof Function ? children(hasFocusedChild) : children;
  return (
    <FocusScope value={group}>
      {isWebBased && (webStyles || hasBottomMargin) ? (
        // The focus that comes into a closed group goes where it was before.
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
