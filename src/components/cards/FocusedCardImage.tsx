import { type ComponentProps, useState } from 'react';
import { StyleSheet } from 'react-native';
import { getSourceUri } from '../../foundation/theme/imageUrls';
import { shouldNativelyFade } from '../animation/switches';
import { ImageBackground } from './ImageBackground';

interface Props extends Pick<ComponentProps<typeof ImageBackground>, 'width' | 'height' | 'style'> {
  url: string | undefined;
  focused?: boolean;
}

/** A second image of a card, which covers the first one while the card has the focus. */
export function FocusedCardImage({ url, focused, ...imageProps }: Props) {
  // Load the image when the card gets the focus for the first time. Otherwise, a row would load twice
  // as many images as it displays.
  const [wasFocused, setWasFocused] = useState(focused);
  if (focused && !wasFocused) setWasFocused(true);
  if (!url || !wasFocused) return null;
  return (
    <ImageBackground
      source={getSourceUri(url)}
      finalOpacity={focused ? 1 : 0}
      useNativeDriverOnAnimation={shouldNativelyFade}
      containerStyle={styles.cover}
      {...imageProps}
    />
  );
}

const styles = StyleSheet.create({ cover: { position: 'absolute' } });
