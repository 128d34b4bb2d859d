import type { SyntheticEvent } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { unstable_createElement as createElement } from 'react-native-web';
import { textDirection } from './textDirection';

interface Props {
  source: string;
  style?: StyleProp<ImageStyle>;
  testID?: string;
  onLoad?: () => void;
  onError?: () => void;
}

const inDirection = { writingDirection: textDirection.isRightToLeft ? 'rtl' : 'ltr' };
const fill = { display: 'block', objectFit: 'cover' };

/** A picture from the network. While it loads, and where it fails, its place stays as it is styled. */
export function Picture({ source, style, testID, onLoad, onError }: Props) {
  function hide({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
    currentTarget.style.visibility = 'hidden';
    onError?.();
  }
  const props = {
    // A new picture starts anew: the one before may have been hidden.
    key: source,
    src: source,
    alt: '',
    decoding: 'async',
    draggable: false,
    onLoad,
    onError: hide,
    testID,
    style: [fill, style],
  };
  return createElement('img', props, inDirection);
}
