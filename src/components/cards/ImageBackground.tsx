import { type ReactNode, useState } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ImageSource } from '../../foundation/theme/imageUrls';
import { FadeView } from '../../platform/FadeView';
import { Picture } from '../../platform/Picture';

interface Props {
  source: ImageSource;
  width: number;
  height: number;
  style?: StyleProp<ImageStyle>;
  /** Shown until the picture has arrived. */
  placeholder?: ImageSource;
  showPlaceholder?: boolean;
  /** Places the whole, over a sibling for example. */
  containerStyle?: StyleProp<ViewStyle>;
  /** Fades the picture in or out. */
  finalOpacity?: 0 | 1;
  /** Whether the set fades pictures without help. */
  useNativeDriverOnAnimation?: boolean;
  onLoadEnd?: () => void;
  children?: ReactNode;
}

/** A picture with something drawn over it. */
export function ImageBackground(props: Props) {
  const { source, width, height, placeholder, showPlaceholder, finalOpacity = 1 } = props;
  const [arrived, setArrived] = useState('');
  const style = [{ width, height }, props.style];
  return (
    <View style={[{ width, height }, props.containerStyle]}>
      {showPlaceholder && placeholder && arrived !== source.uri && (
        <Picture source={placeholder.uri} style={[style, styles.behind]} />
      )}
      {source.uri !== '' && (
        <FadeView opacity={finalOpacity} isSudden={!props.useNativeDriverOnAnimation}>
          <Picture
            source={source.uri}
            style={style}
            onLoad={() => {
              setArrived(source.uri);
              props.onLoadEnd?.();
            }}
          />
        </FadeView>
      )}
      <View style={StyleSheet.absoluteFill}>{props.children}</View>
    </View>
  );
}

const styles = StyleSheet.create({ behind: { position: 'absolute' } });
