import { isAndroidtv, isFiretv, isTizen, isWebBased } from '../../platform/detection';

/** Which sets are fast enough to animate; the others draw the end of an animation at once. */
export const shouldAnimate = !isFiretv() && !isAndroidtv() && !isWebBased;
export const shouldAnimateScreenTransitions = !isWebBased;
export const shouldAnimateScroll = shouldAnimate && !isTizen();
/** Whether pictures may fade on the graphics processor. */
export const shouldNativelyFade = !isFiretv() && !isWebBased;
