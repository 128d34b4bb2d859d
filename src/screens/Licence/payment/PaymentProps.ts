import type { showNotice } from '../../../alerts/showNotice';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import type { Place } from '../row/layout';

export type Notice = Parameters<typeof showNotice>;

/** What a way to pay is given, which takes the place of the plans meanwhile. */
export interface PaymentProps {
  /** What is being bought. */
  entry: LicenceEntry;
  place: Place;
  /** Called when the plans shall be seen again, with what there is to say about it, if anything. */
  onEnd(...notice: Partial<Notice>): void;
}
