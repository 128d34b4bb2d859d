import { type ComponentProps, useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AnimateWidth } from '../../components/animation/AnimateWidth';
import { Button } from '../../components/Button';
import { useLatest } from '../../focus/useLatest';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { APP_STATES, type AppStatus } from '../../lib/store/appLocus';
import { useStore } from '../../lib/store/useStore';
import { useIsRTL } from '../../localisation/context';

interface Props extends ComponentProps<typeof Button> {
  countdownEnabled?: boolean;
  onCountdownComplete?: () => void;
  /** The countdown fills the whole button and not a line below. */
  fill?: boolean;
}

const COUNTDOWN = 4000;
const awayStates: (AppStatus | null)[] = [APP_STATES.BACKGROUND, APP_STATES.INACTIVE];

function Countdown({ fill, onEnd }: { fill: boolean; onEnd: () => void }) {
  const isRTL = useIsRTL();
  const { PRIMARY_COLOR, WHITE_COLOR } = getTheme();
  const end = useLatest(onEnd);
  // Another function would start the animation anew.
  const callback = useCallback(() => end.current(), [end]);
  return (
    <View style={[styles.track, fill ? styles.whole : styles.line]} testID="countdown">
      <AnimateWidth
        fromValue={isRTL ? 1 : 0}
        toValue={isRTL ? 0 : 1}
        duration={COUNTDOWN}
        callback={callback}
        style={[styles.bar, { backgroundColor: fill ? WHITE_COLOR : PRIMARY_COLOR }]}
      />
    </View>
  );
}

/** A button that goes off by itself when the focus rests on it. */
export function ButtonWithCountdown(props: Props) {
  const { countdownEnabled, onCountdownComplete, fill = false, children, ...button } = props;
  const [isFocused, setFocused] = useState(false);
  /** It has gone off, or was pressed. */
  const [isOver, setOver] = useState(false);
  const isAway = useStore(({ appLocus }) => awayStates.includes(appLocus.status));
  const isRunning = countdownEnabled && isFocused && !isAway && !isOver;
  const isFilling = fill && isRunning;
  return (
    <Button
      {...button}
      {...(isFilling && { hasFill: true, textStyle: styles.onFill, iconStyle: styles.onFill })}
      onFocusChange={(focused) => {
        setFocused(focused);
        props.onFocusChange?.(focused);
      }}
      onPress={() => {
        setOver(true);
        props.onPress?.();
      }}
    >
      {children}
      {isRunning && (
        <Countdown
          fill={fill}
          onEnd={() => {
            setOver(true);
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
  // White before the countdown has come there, and black after.
  onFill: { mixBlendMode: 'difference' },
});
