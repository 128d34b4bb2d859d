import { useState } from 'react';
import { type ImageStyle, type StyleProp, View, type ViewStyle } from 'react-native';
import { Picture } from './Picture';

interface Props {
  /** URL of a vector graphic. Only its shape is used, not its colours. */
  source: string;
  color: string;
  style?: StyleProp<ImageStyle>;
}

/** A vector graphic from the network, rendered in one colour. */
export function TintedPicture({ source, color, style }: Props) {
  const [loadedSource, setLoadedSource] = useState<string>();
  // The graphic is used as a CSS mask, and browsers don't report masks that fail to load. So load it
  // with `Picture` first, which retries after a failure.
  if (source !== loadedSource) {
    return (
      <Picture
        source={source}
        isMask
        onLoad={() => setLoadedSource(source)}
        style={[style, { opacity: 0 }]}
      />
    );
  }
  // Escape quotation marks, since one would end the address in the style.
  const shape = `url("${source.replaceAll('"', '%22')}") center / contain no-repeat`;
  // Use the name with the prefix "Webkit": Chromium before version 120 doesn't know `mask`.
  return <View style={[style, { backgroundColor: color, WebkitMask: shape } as ViewStyle]} />;
}
