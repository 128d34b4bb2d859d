import { useState } from 'react';
import { type ImageStyle, type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { generateImageUrlWithDimension } from '../../../foundation/theme/imageUrls';
import { Picture } from '../../../platform/Picture';

interface Props {
  url?: string | null;
  /** Of the place, where that is not seen from the layout. */
  width?: number;
  height?: number;
  resizeMode?: 'cover' | 'contain';
  blurRadius?: number;
  /** How many pixels the picture has for each of the place; a blurred one needs few. */
  dimensionsMultiplier?: number;
  testID?: string;
}

/** The address of the picture in this size; nothing without a picture. */
export const formatImage = (url: string | null | undefined, width: number, height: number) =>
  generateImageUrlWithDimension(url, width, height) || undefined;

/** Larger, since a blurred picture is see-through along its edges. */
const blurred = (radius: number) =>
  ({ filter: `blur(${radius}px)`, transform: 'scale(1.1)' }) as ImageStyle;

/** A picture that fills its place, and is asked for in the size of the place. */
export function Image(props: Props) {
  const { url, resizeMode = 'cover', blurRadius, dimensionsMultiplier = 1, testID } = props;
  const [laidOut, setLaidOut] = useState({ width: 0, height: 0 });
  const [failed, setFailed] = useState<string>();
  const { width = laidOut.width, height = laidOut.height } = props;

  function measure({ nativeEvent }: LayoutChangeEvent) {
    // Once: a picture in a size of its own for each step of a change would blink.
    if (!width || !height) setLaidOut(nativeEvent.layout);
  }
  const askedHeight = resizeMode === 'cover' ? height : width / (16 / 9);
  const sized =
    width && height
      ? formatImage(url, dimensionsMultiplier * width, dimensionsMultiplier * askedHeight)
      : undefined;
  return (
    <View testID={testID} onLayout={measure} style={styles.place}>
      {sized && (
        <Picture
          source={(sized === failed && url) || sized}
          onError={() => setFailed(sized)}
          style={[
            StyleSheet.absoluteFill,
            styles.picture,
            { objectFit: resizeMode },
            blurRadius ? blurred(blurRadius) : undefined,
          ]}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // The shape counts where nothing around the picture says how high it is.
  place: { flex: 1, width: '100%', aspectRatio: 16 / 9, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
});
