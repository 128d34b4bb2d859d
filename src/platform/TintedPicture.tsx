import { useState } from 'react';
import { type ImageStyle, type StyleProp, View, type ViewStyle } from 'react-native';
import { Picture } from './Picture';

interface Props {
  /** A vector drawing; only its shape counts. */
  source: string;
  color: string;
  style?: StyleProp<ImageStyle>;
}

/** A drawing from the network in one colour. */
export function TintedPicture({ source, color, style }: Props) {
  const [loadedSource, setLoadedSource] = useState<string>();
  // Load the drawing as a picture first, which retries after failures: a mask doesn't report any.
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
  // A quotation mark would end the address.
  const shape = `url("${source.replaceAll('"', '%22')}") center / contain no-repeat`;
  // By its older name, which engines of 2023 still ask for.
  return <View style={[style, { backgroundColor: color, WebkitMask: shape } as ViewStyle]} />;
}
