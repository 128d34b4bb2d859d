import {
  posterPlaceholder,
  sectionPlaceholder,
  videoPlaceholder,
} from '../../foundation/theme/images';

/** Images that cards display until their own image has loaded. */
export const ImagePlaceholder = {
  DEFAULT: videoPlaceholder,
  VIDEO: videoPlaceholder,
  SECTION: sectionPlaceholder,
  POSTER: posterPlaceholder,
} as const;
