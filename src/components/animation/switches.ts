import { television } from '../../../config/build';
import { isWebBased } from '../../platform/detection';

export const shouldAnimate = television.animates;
/** @public For navigators that move their screens. */
export const shouldAnimateScreenTransitions = !isWebBased;
/** @public For lists of the set's own toolkit. */
export const shouldAnimateScroll = shouldAnimate;
export const shouldNativelyFade = television.fadesPictures;
