// Use the light version of Lottie. The full version would run scripts that an animation contains.
import lottie from 'lottie-web/build/player/lottie_light';
import { useEffect, useEffectEvent, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

/** A vector animation in Lottie's JSON format. */
export interface AnimationDocument {
  /** Frames per second. */
  fr: number;
  /** Number of the first frame. */
  ip: number;
  /** Number of the last frame. */
  op: number;
  w?: number;
  h?: number;
}

interface Props {
  animation: AnimationDocument;
  /** Duration in milliseconds. The speed of the animation is adapted to it. */
  duration: number;
  style?: StyleProp<ViewStyle>;
  onEnd(): void;
}

/**
 * Plays a vector animation once. Load this component only when it is needed, since the animation player
 * is large.
 */
export function VectorAnimation({ animation, duration, style, onEnd }: Props) {
  const view = useRef<View>(null);
  const notifyEnd = useEffectEvent(onEnd);

  useEffect(() => {
    const player = lottie.loadAnimation({
      container: view.current as unknown as HTMLElement,
      animationData: animation,
      loop: false,
    });
    const originalDuration = ((animation.op - animation.ip) / animation.fr) * 1000;
    player.setSpeed(originalDuration / duration);
    player.addEventListener('complete', () => notifyEnd());
    return () => player.destroy();
  }, [animation, duration]);

  return <View ref={view} style={style} />;
}
