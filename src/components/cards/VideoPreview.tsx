import { type ComponentProps, memo, type Ref } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { LoopingVideo, type Player } from '../../platform/LoopingVideo';

interface Props extends Omit<ComponentProps<typeof LoopingVideo>, 'player'> {
  setRef?: Ref<Player>;
  style?: StyleProp<ViewStyle>;
  animatedStyle?: StyleProp<ViewStyle>;
}

/** A silent video that is played in a loop on a card, as a preview of the card's content. */
export const VideoPreview = memo(function VideoPreview(props: Props) {
  const { setRef, style, animatedStyle, ...video } = props;
  return (
    <View style={[style, animatedStyle]}>
      <LoopingVideo player={setRef} {...video} />
    </View>
  );
});
