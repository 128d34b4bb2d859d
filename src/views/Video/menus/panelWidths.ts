import { Styles } from '../../../foundation/theme/metrics';
import { containerWidth } from '../fightCard/layout';
import { OVERLAY_TYPE } from '../overlayTypes';

/** How much of the picture a panel covers, from where a line ends. */
export const panelWidths = {
  [OVERLAY_TYPE.NONE]: 0,
  [OVERLAY_TYPE.ANNOTATIONS]: Styles.ANNOTATION_ZOOM_RATIO * Styles.CARD_WIDTH,
  [OVERLAY_TYPE.EPG]: Styles.DEVICE_WIDTH / 2,
  [OVERLAY_TYPE.SUBEVENTS]: containerWidth + Styles.GUTTER_XXLARGE,
  // Its box stands in the middle and leaves the rest free.
  [OVERLAY_TYPE.WATCHLIST]: 0,
};
