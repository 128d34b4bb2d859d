import { type ComponentProps, useState } from 'react';
import { StyleSheet } from 'react-native';
import { getSourceUri } from '../../foundation/theme/imageUrls';
import { shouldNativelyFade } from '../animation/switches';
import { ImageBackground } from './ImageBackground';

interface Props extends Pick<ComponentProps<typeof ImageBackground>, 'width' | 'height' | 'style'> {
  url: string | undefined;
  focused?: boolean;
}

/** The other picture of a card, over the first one while the card has the focus. */
export function FocusedCardImage({ url, focused, ...place }: Props) {
  // A row of them would load twice as many pictures as it shows.
  const [wasFocused, setWasFocused] = useState(focused);
  if (focused && !wasFocused) setWasFocused(true);
  if (!url || !wasFocused) return null;
  return (
    <ImageBackground
      source={getSourceUri(url)}
      finalOpacity={focused ? 1 : 0}
      useNativeDriverOnAnimation={shouldNativelyFade}
      containerStyle={styles.cover}
      {...place}
    />
  );
}

const styles = StyleSheet.create({ cover: { position: 'absolute' } });
