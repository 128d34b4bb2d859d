import { type ReactNode, type Ref, useCallback, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, type View, type ViewStyle } from 'react-native';
import { Styles } from '../foundation/theme/metrics';
import { isPlatformTvos } from '../platform/detection';
import { FocusView } from '../platform/FocusView';
import { visualDebug } from './focusMemory';

interface Props {
  /**
   * Controls that can get the focus when an arrow key leads into the view. The first one that is
   * visible and enabled gets it.
   */
  destinations?: View[];
  /**
   * Whether the last focused control in the area gets the focus when an arrow key leads into the area.
   * Ignored if `destinations` is set.
   */
  autoFocus?: boolean;
  /** Whether the focus guide is also used on devices other than Apple TV. */
  isEnabledForAndroid?: boolean;
  /** Whether the focus guide covers the empty space after the last card of a row. */
  fill?: boolean;
  widthToFill?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * An area that passes the focus on to other views. Apple TV needs it to move the focus across empty
 * space. On other devices, only the children are rendered unless `isEnabledForAndroid` is set.
 */
export function FocusGuide(props: Props) {
  const { destinations, autoFocus, isEnabledForAndroid, fill, widthToFill, style, children } =
    props;
  const [isReady, setIsReady] = useState(!isPlatformTvos);
  // Render the focus guide again after it has mounted: Apple TV ignores it until the second render.
  useEffect(() => {
    if (isReady) return;
    const timer = setTimeout(() => setIsReady(true), 0);
    return () => clearTimeout(timer);
  }, [isReady]);

  if (!isPlatformTvos && !isEnabledForAndroid) return children;
  return (
    <FocusView
      destinations={destinations}
      autoFocus={!destinations && autoFocus}
      style={[
        style,
        fill && [styles.fill, widthToFill !== undefined && { width: widthToFill }],
        visualDebug && styles.debug,
      ]}
    >
      {children}
    </FocusView>
  );
}

/**
 * Makes a view the destination of a focus guide: pass `ref` to the view, and `destinations` to the
 * focus guide.
 */
export function useFocusGuideDestinationRef(forwarded?: Ref<View>) {
  const [destinations, setDestinations] = useState<View[]>([]);
  const ref = useCallback(
    (view: View | null) => {
      if (view) setDestinations((current) => (current[0] === view ? current : [view]));
      if (forwarded instanceof Function) forwarded(view);
      else if (forwarded) forwarded.current = view;
    },
    [forwarded],
  );
  return { ref, destinations };
}

const styles = StyleSheet.create({
  fill: { width: Styles.DEVICE_WIDTH, flexGrow: 1 },
  debug: { borderWidth: 1, borderStyle: 'dashed', borderColor: 'blue' },
});
