import type { SyntheticEvent } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { unstable_createElement as createElement } from 'react-native-web';
import { isConnected } from './connectivity';
import { PictureRetries } from './pictureRetries';
import { textDirection } from './textDirection';

interface Props {
  source: string;
  /** The address of what is seen until the picture has arrived, and in its place where it fails. */
  placeholder?: string;
  /** What the picture says; without it the picture only adorns. */
  accessibilityLabel?: string;
  /** Whether the picture is used as a mask afterwards. Browsers load masks with CORS. */
  isMask?: boolean;
  style?: StyleProp<ImageStyle>;
  testID?: string;
  onLoad?: () => void;
  /** Called when the picture fails while the device is online, also for each retry that fails. */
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

/** The retries of pictures that failed. Others have none. */
const retriesOf = new WeakMap<HTMLImageElement, PictureRetries>();

function retry(image: HTMLImageElement) {
  // Setting the address requests the picture again.
  const load = () => image.setAttribute('src', image.src);
  const retries = retriesOf.get(image) ?? new PictureRetries(load);
  retriesOf.set(image, retries);
  retries.continue();
}

/** Returns whether the picture had failed. */
function stopRetries(image: HTMLImageElement) {
  retriesOf.get(image)?.stop();
  return retriesOf.delete(image);
}

/** Stops the retries when React removes the element. */
const stopWhenRemoved = (image: HTMLImageElement) => () => {
  stopRetries(image);
};

/** A picture from the network. While it loads, and where it fails, its place stays as it is styled. */
export function Picture(props: Props) {
  const { source, placeholder, accessibilityLabel, style, isMask, testID, onLoad, onError } = props;
  function uncover({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
    // Without a new drawing: a row has many pictures, and they arrive while the viewer goes on.
    if (placeholder) currentTarget.style.backgroundImage = 'none';
    if (stopRetries(currentTarget)) {
      currentTarget.style.content = '';
      currentTarget.style.visibility = '';
    }
    onLoad?.();
  }
  function clear({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
    // The browser would draw a sign of its own, and a line around it.
    if (placeholder) {
      currentTarget.style.backgroundImage = 'none';
      currentTarget.style.content = urlOf(placeholder);
    } else currentTarget.style.visibility = 'hidden';
    retry(currentTarget);
    if (isConnected()) onError?.();
  }
  const element = {
    // A new picture starts anew: the one before may have been cleared.
    key: source,
    ref: stopWhenRemoved,
    src: source || undefined,
    alt: '',
    'aria-label': accessibilityLabel,
    decoding: 'async',
    draggable: false,
    crossOrigin: isMask ? 'anonymous' : undefined,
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
