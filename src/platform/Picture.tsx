import type { SyntheticEvent } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { unstable_createElement as createElement } from 'react-native-web';
import { isConnected } from './connectivity';
import { PictureRetries } from './pictureRetries';
import { textDirection } from './textDirection';

interface Props {
  source: string;
  /** The address of another picture, which is visible until this one has loaded, and if it fails. */
  placeholder?: string;
  /** Read aloud by screen readers, which ignore the picture without it. */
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

/** The retries of failed pictures. Other pictures have no entry. */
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

/** A picture from the network. While it loads and after a failure, its box keeps its size. */
export function Picture(props: Props) {
  const { source, placeholder, accessibilityLabel, style, isMask, testID, onLoad, onError } = props;
  function uncover({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
    // Change the element itself instead of rendering again: many pictures load while the viewer moves on.
    if (placeholder) currentTarget.style.backgroundImage = 'none';
    if (stopRetries(currentTarget)) {
      currentTarget.style.content = '';
      currentTarget.style.visibility = '';
    }
    onLoad?.();
  }
  function clear({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
    // Hide the icon and the border that browsers show for a broken picture.
    if (placeholder) {
      currentTarget.style.backgroundImage = 'none';
      currentTarget.style.content = urlOf(placeholder);
    } else currentTarget.style.visibility = 'hidden';
    retry(currentTarget);
    if (isConnected()) onError?.();
  }
  const element = {
    // Another picture needs another element: a failure has changed the styles of the previous one.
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
      // Hide the border that browsers show around an image without an address.
      !source && (placeholder ? { content: urlOf(placeholder) } : { visibility: 'hidden' }),
      style,
    ],
  };
  return createElement('img', element, inDirection);
}
