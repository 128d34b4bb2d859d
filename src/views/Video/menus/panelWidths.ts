import { Styles } from '../../../foundation/theme/metrics';
import { containerWidth } from '../fightCard/layout';
import { OVERLAY_TYPE } from '../overlayTypes';

/**
 * Width that each panel covers at the side of the video, in pixels. The player's controls make space
 * for it.
 */
export const panelWidths = {
  [OVERLAY_TYPE.NONE]: 0,
  [OVERLAY_TYPE.ANNOTATIONS]: Styles.ANNOTATION_ZOOM_RATIO * Styles.CARD_WIDTH,
  [OVERLAY_TYPE.EPG]: Styles.DEVICE_WIDTH / 2,
  [OVERLAY_TYPE.SUBEVENTS]: containerWidth + Styles.GUTTER_XXLARGE,
  // Reserve no space for the watchlist dialog: it is displayed in the middle of the screen, not beside
  // the player's controls.
  [OVERLAY_TYPE.WATCHLIST]: 0,
};
