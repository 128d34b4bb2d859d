import type { showPurchaseNotice } from '../../../alerts/showNotice';
import type { Id } from '../../../lib/store/content/model';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import type { RowLayout } from '../row/layout';

export type Notice = Parameters<typeof showPurchaseNotice>;

/** Props of the components that replace the row of plans while the viewer pays. */
export interface PaymentProps {
  /** The plan that the viewer buys. */
  entry: LicenceEntry;
  /** Ids of the plans that unlock the title that the viewer wants to watch, if there is one. */
  titlePlanIds?: Id[];
  layout: RowLayout;
  /**
   * Called when the payment has ended or was cancelled, to display the plans again. If there are
   * arguments, `showPurchaseNotice` displays them as a message.
   */
  onEnd(...notice: Partial<Notice>): void;
}
