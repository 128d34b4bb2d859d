import { useState } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Picture } from './Picture';

interface Props {
  /** URL of a vector graphic. Only its shape is used, not its colours. */
  source: string;
  /** Colour of the graphic. Graphics from a host that forbids masks are always white. */
  color: string;
  style?: StyleProp<ImageStyle>;
}

/** A vector graphic from the network, rendered in one colour. */
export function TintedPicture({ source, color, style }: Props) {
  const [result, setResult] = useState<{ source: string; isMask: boolean }>();
  // The graphic is used as a CSS mask, and browsers don't report masks that fail to load. So load it
  // with `Picture` first.
  if (source !== result?.source) {
    return (
      <Picture
        key="mask"
        source={source}
        isMask
        onLoad={() => setResult({ source, isMask: true })}
        onError={() => setResult({ source, isMask: false })}
        style={[style, { opacity: 0 }]}
      />
    );
  }
  // Browsers load masks with CORS, which the host may not allow. Display the graphic as a picture then:
  // this needs no permission, and `Picture` retries if the host was only unavailable for a moment.
  if (!result.isMask) return <Picture source={source} style={[style, styles.white]} />;
  // Escape quotation marks, since one would end the address in the style.
  const shape = `url("${source.replaceAll('"', '%22')}") center / contain no-repeat`;
  // Use the name with the prefix "Webkit": Chromium before version 120 doesn't know `mask`.
  return <View style={[style, { backgroundColor: color, WebkitMask: shape } as ViewStyle]} />;
}

const styles = StyleSheet.create({
  white: { objectFit: 'contain', filter: 'brightness(0) invert(1)' },
});
