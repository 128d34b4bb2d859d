import { type ComponentProps, useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AnimateWidth } from '../../components/animation/AnimateWidth';
import { Button } from '../../components/Button';
import { useLatest } from '../../focus/useLatest';
import { $besideWhite } from '../../foundation/theme/colors';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { APP_STATES, type AppStatus } from '../../lib/store/appLocus';
import { useStore } from '../../lib/store/useStore';
import { useIsRTL } from '../../localisation/context';

interface Props extends ComponentProps<typeof Button> {
  countdownEnabled?: boolean;
  onCountdownComplete?: () => void;
  /** Whether the countdown fills the whole button, instead of a line at its bottom. */
  fill?: boolean;
}

const COUNTDOWN_MS = 4000;
const hiddenStates: (AppStatus | null)[] = [APP_STATES.BACKGROUND, APP_STATES.INACTIVE];

function Countdown({ fill, onEnd }: { fill: boolean; onEnd: () => void }) {
  const isRTL = useIsRTL();
  const { PRIMARY_COLOR, WHITE_COLOR } = getTheme();
  const end = useLatest(onEnd);
  // Pass the same function in each render, because a new function would restart the animation.
  const callback = useCallback(() => end.current(), [end]);
  return (
    <View style={[styles.track, fill ? styles.whole : styles.line]} testID="countdown">
      <AnimateWidth
        fromValue={isRTL ? 1 : 0}
        toValue={isRTL ? 0 : 1}
        duration={COUNTDOWN_MS}
        callback={callback}
        style={[styles.bar, { backgroundColor: fill ? WHITE_COLOR : $besideWhite(PRIMARY_COLOR) }]}
      />
    </View>
  );
}

/**
 * A button with a countdown that runs while the button has the focus, and starts over when the focus
 * returns.
 */
export function ButtonWithCountdown(props: Props) {
  const { countdownEnabled, onCountdownComplete, fill = false, children, ...button } = props;
  const [isFocused, setFocused] = useState(false);
  /** Whether the countdown is complete or the button was pressed. */
  const [isFinished, setFinished] = useState(false);
  const isHidden = useStore(({ appLocus }) => hiddenStates.includes(appLocus.status));
  const isRunning = countdownEnabled && isFocused && !isHidden && !isFinished;
  const isFillVisible = fill && isRunning;
  return (
    <Button
      {...button}
      {...(isFillVisible && { hasFill: true, textStyle: styles.onFill, iconStyle: styles.onFill })}
      onFocusChange={(focused) => {
        setFocused(focused);
        props.onFocusChange?.(focused);
      }}
      onPress={() => {
        setFinished(true);
        props.onPress?.();
      }}
    >
      {children}
      {isRunning && (
        <Countdown
          fill={fill}
          onEnd={() => {
            setFinished(true);
            onCountdownComplete?.();
          }}
        />
      )}
    </Button>
  );
}

const styles = StyleSheet.create({
  track: {
    position: 'absolute',
    bottom: 0,
    insetInlineStart: 0,
    width: '100%',
    borderRadius: Styles.BORDER_RADIUS,
    overflow: 'hidden',
  },
  line: { height: em(0.16) },
  whole: { height: '100%' },
  bar: { height: '100%' },
  // Invert the text where the white bar of the countdown is behind it.
  onFill: { mixBlendMode: 'difference' },
});
