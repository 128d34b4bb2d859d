import {
  posterPlaceholder,
  sectionPlaceholder,
  videoPlaceholder,
} from '../../foundation/theme/images';

/** What stands in a card until its picture has arrived. */
export const ImagePlaceholder = {
  DEFAULT: videoPlaceholder,
  VIDEO: videoPlaceholder,
  SECTION: sectionPlaceholder,
  POSTER: posterPlaceholder,
} as const;
