import type { SyntheticEvent } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { unstable_createElement as createElement } from 'react-native-web';
import { isConnected } from './connectivity';
import { prioritizeWhileVisible } from './picturePriority';
import { PictureRetries } from './pictureRetries';
import { textDirection } from './textDirection';

interface Props {
  source: string;
  /** URL of the image that is visible while this picture loads, and if it can't be loaded. */
  placeholder?: string;
  /** Text that screen readers announce. Without this text, they ignore the picture. */
  accessibilityLabel?: string;
  /**
   * Whether the picture is used as a mask afterwards. Browsers load masks with CORS, so the picture is
   * requested in the same way.
   */
  isMask?: boolean;
  style?: StyleProp<ImageStyle>;
  testID?: string;
  onLoad?: () => void;
  /** Called when the picture fails while the device is online, also for each retry that fails. */
  onError?: () => void;
}

const directionProps = { writingDirection: textDirection.isRightToLeft ? 'rtl' : 'ltr' };
const fill = { display: 'block', objectFit: 'cover' };

const toUrl = (address: string) => `url("${address}")`;

const createPlaceholderStyle = (placeholder: string) => ({
  backgroundImage: toUrl(placeholder),
  backgroundPosition: 'center',
  backgroundSize: 'cover',
});

/** Retries by `<img>` element. Only pictures that have failed have an entry. */
const retriesOf = new WeakMap<HTMLImageElement, PictureRetries>();

function retry(image: HTMLImageElement) {
  // Set the same address again, which makes the browser request the picture again.
  const load = () => image.setAttribute('src', image.src);
  const retries = retriesOf.get(image) ?? new PictureRetries(load);
  retriesOf.set(image, retries);
  retries.continue();
}

/** Stops the retries of a picture. Returns whether the picture had failed. */
function stopRetries(image: HTMLImageElement) {
  retriesOf.get(image)?.stop();
  return retriesOf.delete(image);
}

/**
 * A ref callback for pictures. It returns a function that stops the retries when React removes the
 * picture.
 */
const stopWhenRemoved = (image: HTMLImageElement) => () => {
  stopRetries(image);
};

/** A ref callback for pictures that may load later than the visible ones. */
function loadVisibleFirst(image: HTMLImageElement) {
  const stopPrioritizing = prioritizeWhileVisible(image);
  return () => {
    stopRetries(image);
    stopPrioritizing?.();
  };
}

/**
 * A picture from the network. Its place is empty, or shows the placeholder, while the picture loads and
 * if it fails.
 */
export function Picture(props: Props) {
  const { source, placeholder, accessibilityLabel, style, isMask, testID, onLoad, onError } = props;
  function handleLoad({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
    // Change the element directly instead of rendering again: many pictures load while the viewer
    // presses keys, and renders would delay the reaction to these keys.
    if (placeholder) currentTarget.style.backgroundImage = 'none';
    if (stopRetries(currentTarget)) {
      currentTarget.style.content = '';
      currentTarget.style.visibility = '';
    }
    onLoad?.();
  }
  function handleError({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
    // Hide the icon and the border that browsers show for a broken picture.
    if (placeholder) {
      currentTarget.style.backgroundImage = 'none';
      currentTarget.style.content = toUrl(placeholder);
    } else currentTarget.style.visibility = 'hidden';
    retry(currentTarget);
    if (isConnected()) onError?.();
  }
  const element = {
    // Give each source its own element: a failed picture changes the styles of its element.
    key: source,
    // Never delay masks: they are small icons, and menus show them as soon as a key is pressed.
    ref: isMask ? stopWhenRemoved : loadVisibleFirst,
    src: source || undefined,
    alt: '',
    'aria-label': accessibilityLabel,
    decoding: 'async',
    draggable: false,
    crossOrigin: isMask ? 'anonymous' : undefined,
    onLoad: handleLoad,
    onError: handleError,
    testID,
    style: [
      fill,
      source && placeholder && createPlaceholderStyle(placeholder),
      // Hide the border that browsers show around an image without an address.
      !source && (placeholder ? { content: toUrl(placeholder) } : { visibility: 'hidden' }),
      style,
    ],
  };
  return createElement('img', element, directionProps);
}
