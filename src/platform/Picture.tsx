import type { SyntheticEvent } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { unstable_createElement as createElement } from 'react-native-web';
import { textDirection } from './textDirection';

interface Props {
  source: string;
  /** The address of what is seen until the picture has arrived, and in its place where it fails. */
  placeholder?: string;
  /** What the picture says; without it the picture only adorns. */
  accessibilityLabel?: string;
  style?: StyleProp<ImageStyle>;
  testID?: string;
  onLoad?: () => void;
  onError?: () => void;
}

const inDirection = { writingDirection: textDirection.isRightToLeft ? 'rtl' : 'ltr' };
const fill = { display: 'block', objectFit: 'cover' };

const urlOf = (address: string) => `url("${address}")`;

const behind = (placeholder: string) => ({
  backgroundImage: urlOf(placeholder),
  backgroundPosition: 'center',
  backgroundSize: 'cover',
});

/** A picture from the network. While it loads, and where it fails, its place stays as it is styled. */
export function Picture(props: Props) {
  const { source, placeholder, accessibilityLabel, style, testID, onLoad, onError } = props;
  function uncover({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
    // Without a new drawing: a row has many pictures, and they arrive while the viewer goes on.
    if (placeholder) currentTarget.style.backgroundImage = 'none';
    onLoad?.();
  }
  function clear({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
    // The browser would draw a sign of its own, and a line around it.
    if (placeholder) {
      currentTarget.style.backgroundImage = 'none';
      currentTarget.style.content = urlOf(placeholder);
    } else currentTarget.style.visibility = 'hidden';
    onError?.();
  }
  const element = {
    // A new picture starts anew: the one before may have been cleared.
    key: source,
    src: source || undefined,
    alt: '',
    'aria-label': accessibilityLabel,
    decoding: 'async',
    draggable: false,
    onLoad: uncover,
    onError: clear,
    testID,
    style: [
      fill,
      source && placeholder && behind(placeholder),
      // The browser would draw a line around the place.
      !source && (placeholder ? { content: urlOf(placeholder) } : { visibility: 'hidden' }),
      style,
    ],
  };
  return createElement('img', element, inDirection);
}
