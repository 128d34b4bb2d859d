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
  onLoadEnd?: () => void;
  children?: ReactNode;
}

/** A picture with something drawn over it. */
export function ImageBackground(props: Props) {
  const { width, height, placeholder, showPlaceholder, finalOpacity, children } = props;
  const { imageResolutionMultiplier: detail = 1 } = props;
  const source = generateImageUrlWithDimension(props.source.uri, width * detail, height * detail);
  const [arrived, setArrived] = useState<string>();
  const style = [{ width, height }, props.style];
  const picture = source !== '' && (
    <Picture
      source={source}
      style={style}
      onLoad={() => {
        setArrived(source);
        props.onLoadEnd?.();
      }}
    />
  );
  return (
    <View style={[{ width, height }, props.containerStyle]}>
      {showPlaceholder && placeholder && arrived !== source && (
        <Picture source={placeholder.uri} style={[style, styles.behind]} />
      )}
      {finalOpacity === undefined ? (
        picture
      ) : (
        <FadeView
          opacity={arrived === source ? finalOpacity : 0}
          duration={props.useNativeDriverOnAnimation ? undefined : 0}
        >
          {picture}
        </FadeView>
      )}
      {children && <View style={StyleSheet.absoluteFill}>{children}</View>}
    </View>
  );
}

const styles = StyleSheet.create({ behind: { position: 'absolute' } });
