import { em, Styles } from '../../../foundation/theme/metrics';
import type { LicenceEntry } from '../../../lib/store/licence/model';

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

const { LICENCES_ITEM_HEIGHT, LICENCES_ITEM_HEIGHT_SHORT, DEVICE_HEIGHT } = Styles;
/** Letters that fit into the lower cards, about. */
const BRIEF = 100;
/** What stands above and below the plans of the account. */
const AROUND = em(12.5);

const LOW = Math.min(LICENCES_ITEM_HEIGHT_SHORT, DEVICE_HEIGHT / 2);
const HIGH = Math.min(LICENCES_ITEM_HEIGHT, DEVICE_HEIGHT - AROUND);

/** Plans that have much to say get higher cards where there is room for them. */
export function cardHeightFor(plans: LicenceEntry[], isShort: boolean): number {
  const isBrief = plans.every(({ licence }) => (licence.description?.length ?? 0) <= BRIEF);
  return isShort || isBrief ? LOW : HIGH;
}

const { DEVICE_WIDTH, SIDEBAR_EXPANDED, GUTTER, GUTTER_SMALL, GUTTER_LARGE } = Styles;

const placeWith = (margin: number, beside: number, align: 'center' | 'flex-start') => ({
  /** The width that the plans share. */
  room: DEVICE_WIDTH - beside - 2 * margin,
  row: { paddingHorizontal: margin, justifyContent: align },
  column: { paddingHorizontal: margin, alignItems: align },
});
export type Place = ReturnType<typeof placeWith>;

/** Where the plans are shown. */
export const places = {
  /** A page of its own: the plans stand in its middle. */
  page: placeWith(GUTTER_LARGE, 0, 'center'),
  /** Beside the menu of the account, under the title of the page. */
  account: placeWith(GUTTER, SIDEBAR_EXPANDED + GUTTER_SMALL, 'flex-start'),
};
