import { em, Styles } from '../../foundation/theme/metrics';

export const GAP = Styles.GUTTER_BIG;
const NARROWEST = em(15);
const WIDEST = em(26);
/** How much of the next plan is seen when there are more than fit. */
const GLIMPSE = 0.3;

/** As many plans as fit share the room; of more, the last one in sight is cut. */
export function cardWidthIn(room: number, count: number): number {
  const fitting = Math.floor((room + GAP) / (NARROWEST + GAP));
  if (count > fitting) return Math.floor((room - fitting * GAP) / (fitting + GLIMPSE));
  return Math.floor(Math.min(WIDEST, (room + GAP) / Math.max(count, 1) - GAP));
}

const { DEVICE_WIDTH, SIDEBAR_EXPANDED, GUTTER, GUTTER_SMALL, GUTTER_LARGE } = Styles;

/** Where the plans are shown. */
export const looks = {
  /** A page of its own: the plans stand in its middle. */
  short: {
    margin: GUTTER_LARGE,
    room: DEVICE_WIDTH - 2 * GUTTER_LARGE,
    justifyContent: 'center',
    height: Styles.LICENCES_ITEM_HEIGHT_SHORT,
    descriptionLines: 4,
  },
  /** Beside the menu of the account, under the title of the page. */
  tall: {
    margin: GUTTER,
    room: DEVICE_WIDTH - SIDEBAR_EXPANDED - GUTTER_SMALL - 2 * GUTTER,
    justifyContent: 'flex-start',
    height: Styles.LICENCES_ITEM_HEIGHT,
    descriptionLines: 8,
  },
} as const;
