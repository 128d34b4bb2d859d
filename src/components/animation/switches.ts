import { television } from '../../../config/build';
import { isWebBased } from '../../platform/detection';

export const shouldAnimate = television.animates;
/** Whether navigators should animate the change from one screen to another. @public */
export const shouldAnimateScreenTransitions = !isWebBased;
/** Whether lists should scroll with an animation. @public */
export const shouldAnimateScroll = shouldAnimate;
export const shouldNativelyFade = television.fadesPictures;
