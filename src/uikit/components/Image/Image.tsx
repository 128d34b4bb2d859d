import { useState } from 'react';
import { type ImageStyle, type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { generateImageUrlWithDimension } from '../../../foundation/theme/imageUrls';
import { Picture } from '../../../platform/Picture';

interface Props {
  url?: string | null;
  /** Width for which the image is requested. By default, the width of the view is measured. */
  width?: number;
  /** Height for which the image is requested. By default, the height of the view is measured. */
  height?: number;
  resizeMode?: 'cover' | 'contain';
  blurRadius?: number;
  /**
   * Size of the requested image in relation to its displayed size. Blurred images need only a fraction.
   */
  dimensionsMultiplier?: number;
  testID?: string;
}

/** Returns the URL of the image in this size, or undefined if there is no image. */
export const formatImage = (url: string | null | undefined, width: number, height: number) =>
  generateImageUrlWithDimension(url, width, height) || undefined;

/**
 * Returns the style of a blurred image. The image is enlarged, because blurring makes its edges
 * transparent.
 */
const getBlurStyle = (radius: number) =>
  ({ filter: `blur(${radius}px)`, transform: 'scale(1.1)' }) as ImageStyle;

/**
 * An image that fills the view around it, and is requested in that size. If the image service can't
 * resize it, the original is displayed.
 */
export function Image(props: Props) {
  const { url, resizeMode = 'cover', blurRadius, dimensionsMultiplier = 1, testID } = props;
  const [measuredSize, setMeasuredSize] = useState({ width: 0, height: 0 });
  const [failedUrl, setFailedUrl] = useState<string>();
  const { width = measuredSize.width, height = measuredSize.height } = props;

  function measure({ nativeEvent }: LayoutChangeEvent) {
    // Measure the image only once: it would flicker if it were loaded again at each step of a layout
    // change.
    if (!width || !height) setMeasuredSize(nativeEvent.layout);
  }
  const requestedHeight = resizeMode === 'cover' ? height : width / (16 / 9);
  const resizedUrl =
    width && height
      ? formatImage(url, dimensionsMultiplier * width, dimensionsMultiplier * requestedHeight)
      : undefined;
  return (
    <View testID={testID} onLayout={measure} style={styles.place}>
      {resizedUrl && (
        <Picture
          source={(resizedUrl === failedUrl && url) || resizedUrl}
          onError={() => setFailedUrl(resizedUrl)}
          style={[
            StyleSheet.absoluteFill,
            styles.picture,
            { objectFit: resizeMode },
            blurRadius ? getBlurStyle(blurRadius) : undefined,
          ]}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // Set an aspect ratio, so that the image has a height even if the view around it doesn't define one.
  place: { flex: 1, width: '100%', aspectRatio: 16 / 9, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
});
