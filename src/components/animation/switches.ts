import { television } from '../../../config/build';
import { isWebBased } from '../../platform/detection';

export const shouldAnimate = television.animates;
/** @public For navigators that animate the change of screens. */
export const shouldAnimateScreenTransitions = !isWebBased;
/** @public For lists that scroll with the device's native toolkit. */
export const shouldAnimateScroll = shouldAnimate;
export const shouldNativelyFade = television.fadesPictures;
