import { type ReactNode, useState } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { generateImageUrlWithDimension, type ImageSource } from '../../foundation/theme/imageUrls';
import { FadeView } from '../../platform/FadeView';
import { Picture } from '../../platform/Picture';

interface Props {
  source: ImageSource;
  width: number;
  height: number;
  /** Asks for a picture with more pixels than the place has; 1 unless given. */
  imageResolutionMultiplier?: number;
  style?: StyleProp<ImageStyle>;
  /** Shown until the picture has arrived. */
  placeholder?: ImageSource;
  showPlaceholder?: boolean;
  /** Places the whole, over a sibling for example. */
  containerStyle?: StyleProp<ViewStyle>;
  /** Fades the picture in, once it has arrived, or out. */
  finalOpacity?: 0 | 1;
  /** Whether the set fades pictures without help. */
  useNativeDriverOnAnimation?: boolean;
  children?: ReactNode;
}

interface FadingProps {
  opacity: 0 | 1;
  isAnimated?: boolean;
  children(onLoad: () => void): ReactNode;
}

function Fading({ opacity, isAnimated, children }: FadingProps) {
  const [hasArrived, setHasArrived] = useState(false);
  return (
    <FadeView opacity={hasArrived ? opacity : 0} duration={isAnimated ? undefined : 0}>
      {children(() => setHasArrived(true))}
    </FadeView>
  );
}

/** A picture with something drawn over it. */
export function ImageBackground(props: Props) {
  const { width, height, placeholder, showPlaceholder, finalOpacity, children } = props;
  const { imageResolutionMultiplier: detail = 1 } = props;
  const source = generateImageUrlWithDimension(props.source.uri, width * detail, height * detail);
  const picture = (onLoad?: () => void) => (
    <Picture
      source={source}
      placeholder={showPlaceholder ? placeholder?.uri : undefined}
      style={[{ width, height }, props.style]}
      onLoad={onLoad}
    />
  );
  return (
    <View style={[{ width, height }, props.containerStyle]}>
      {finalOpacity === undefined ? (
        picture()
      ) : (
        <Fading opacity={finalOpacity} isAnimated={props.useNativeDriverOnAnimation}>
          {picture}
        </Fading>
      )}
      {children && <View style={StyleSheet.absoluteFill}>{children}</View>}
    </View>
  );
}
