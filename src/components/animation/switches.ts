import { television } from '../../../config/build';
import { isWebBased } from '../../platform/detection';

export const shouldAnimate = television.animates;
/** Whether a change of screens is animated. @public For navigators that support it. */
export const shouldAnimateScreenTransitions = !isWebBased;
/** Whether lists scroll with an animation. @public For lists that scroll natively. */
export const shouldAnimateScroll = shouldAnimate;
export const shouldNativelyFade = television.fadesPictures;
