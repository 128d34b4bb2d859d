import { type ReactNode, type Ref, useCallback, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, type View, type ViewStyle } from 'react-native';
import { Styles } from '../foundation/theme/metrics';
import { isPlatformTvos } from '../platform/detection';
import { FocusView } from '../platform/FocusView';
import { visualDebug } from './focusMemory';

interface Props {
  /** The views that get the focus which arrives in the guide. */
  destinations?: View[];
  /** Without destinations: the control inside that had it last gets it. */
  autoFocus?: boolean;
  /** Not on Apple sets alone. */
  isEnabledForAndroid?: boolean;
  /** Takes the rest of the row. */
  fill?: boolean;
  widthToFill?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Leads the focus across empty space, on sets that would not find the way. */
export function FocusGuide(props: Props) {
  const { destinations, autoFocus, isEnabledForAndroid, fill, widthToFill, style, children } =
    props;
  const [isReady, setIsReady] = useState(!isPlatformTvos);
  // Apple sets take up a guide only when it is drawn a second time.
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

/** A view as the destination of a guide; it stays one when the view goes. */
export function useFocusGuideDestinationRef(forwarded?: Ref<View>) {
  const [destinations, setDestinations] = useState<View[]>([]);
  const ref = useCallback(
    (view: View | null) => {
      if (view) setDestinations((held) => (held[0] === view ? held : [view]));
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
