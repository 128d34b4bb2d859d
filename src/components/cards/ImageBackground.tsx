import { type ReactNode, useState } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { generateImageUrlWithDimension, type ImageSource } from '../../foundation/theme/imageUrls';
import { FadeView } from '../../platform/FadeView';
import { Picture } from '../../platform/Picture';

interface Props {
  source: ImageSource;
  width: number;
  height: number;
  /** Size of the requested image in relation to its displayed size, 1 by default. */
  imageResolutionMultiplier?: number;
  style?: StyleProp<ImageStyle>;
  /** Image that is displayed until `source` has loaded. It requires `showPlaceholder`. */
  placeholder?: ImageSource;
  showPlaceholder?: boolean;
  /** Style of the view around the image, for example to place it on top of a sibling. */
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * Opacity of the image after it has loaded. If this property is set, the image is invisible until
   * then.
   */
  finalOpacity?: 0 | 1;
  /**
   * Whether changes of the image's opacity are animated, for example when the image has loaded. Has no
   * effect without `finalOpacity`.
   */
  useNativeDriverOnAnimation?: boolean;
  children?: ReactNode;
}

interface FadingProps {
  opacity: 0 | 1;
  isAnimated?: boolean;
  children(onLoad: () => void): ReactNode;
}

function Fading({ opacity, isAnimated, children }: FadingProps) {
  const [hasLoaded, setHasLoaded] = useState(false);
  return (
    <FadeView opacity={hasLoaded ? opacity : 0} duration={isAnimated ? undefined : 0}>
      {children(() => setHasLoaded(true))}
    </FadeView>
  );
}

/** An image with the children on top of it. */
export function ImageBackground(props: Props) {
  const { width, height, placeholder, showPlaceholder, finalOpacity, children } = props;
  const { imageResolutionMultiplier: resolution = 1 } = props;
  const source = generateImageUrlWithDimension(
    props.source.uri,
    width * resolution,
    height * resolution,
  );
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
