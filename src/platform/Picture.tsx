import type { ImageStyle, StyleProp } from 'react-native';
import { unstable_createElement as createElement } from 'react-native-web';

interface Props {
  source: string;
  style?: StyleProp<ImageStyle>;
}

const fill = { display: 'block', objectFit: 'cover' };

/** A picture from the network. While it loads, and where it fails, its place stays as it is styled. */
export function Picture({ source, style }: Props) {
  return createElement('img', {
    src: source,
    alt: '',
    decoding: 'async',
    draggable: false,
    style: [fill, style],
  });
}
