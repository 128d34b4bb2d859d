// Without expressions: they would run code that comes with the animation.
import lottie from 'lottie-web/build/player/lottie_light';
import { useEffect, useEffectEvent, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

/** A vector animation in the JSON format of animation tools. */
export interface AnimationDocument {
  /** Frames a second, and the first and the last of them. */
  fr: number;
  ip: number;
  op: number;
  w?: number;
  h?: number;
}

interface Props {
  animation: AnimationDocument;
  /** How many milliseconds it takes, whatever its own pace is. */
  duration: number;
  style?: StyleProp<ViewStyle>;
  onEnd(): void;
}

/** Plays once. It brings its player along, so load it on demand. */
export function VectorAnimation({ animation, duration, style, onEnd }: Props) {
  const view = useRef<View>(null);
  const end = useEffectEvent(onEnd);

  useEffect(() => {
    const player = lottie.loadAnimation({
      container: view.current as unknown as HTMLElement,
      animationData: animation,
      loop: false,
    });
    const ownDuration = ((animation.op - animation.ip) / animation.fr) * 1000;
    player.setSpeed(ownDuration / duration);
    player.addEventListener('complete', () => end());
    return () => player.destroy();
  }, [animation, duration]);

  return <View ref={view} style={style} />;
}
