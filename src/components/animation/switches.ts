import { television } from '../../../config/build';
import { isWebBased } from '../../platform/detection';

export const shouldAnimate = television.animates;
export const shouldAnimateScreenTransitions = !isWebBased;
export const shouldAnimateScroll = shouldAnimate;
export const shouldNativelyFade = television.fadesPictures;
