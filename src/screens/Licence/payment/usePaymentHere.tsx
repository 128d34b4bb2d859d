import { type ComponentType, useCallback, useLayoutEffect, useRef, useState } from 'react';
import { getErrorLabel } from '../../../alerts/getErrorLabel';
import { showNotice } from '../../../alerts/showNotice';
import { FocusKeys } from '../../../focus/focusKeys';
import { setFocus } from '../../../focus/registry';
import { closeOverlays } from '../../../foundation/backKey';
import { isXbox } from '../../../foundation/identity';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import { IAPManager } from '../../../libraries/IAPManager/IAPManager';
import { getActiveSceneId } from '../../../navigation/navigator';
import type { Place } from '../row/layout';
import type { Notice, PaymentProps } from './PaymentProps';
import { PaymentWait } from './PaymentWait';

/** Sets with a store of their own need neither. */
const load = async (): Promise<ComponentType<PaymentProps>> =>
  isXbox
    ? (await import('./xbox/XboxPayment')).XboxPayment
    : (await import('./web/CardPayment')).CardPayment;

/** In the browser of a set, a plan is paid in the place of the plans. */
export function usePaymentHere(place: Place) {
  const [entry, setEntry] = useState<LicenceEntry>();
  const [Payment, setPayment] = useState<ComponentType<PaymentProps>>();
  const left = useRef<{ scene?: string; focusKey: string; notice: Partial<Notice> }>(undefined);
  const isNoticePending = useRef(false);

  const end = useCallback((...notice: Partial<Notice>) => {
    if (left.current) left.current.notice = notice;
    setEntry(undefined);
    // The plans on the page may be older than a payment that took its time, or a purchase on another device.
    void IAPManager.fetchLicences();
  }, []);
  useLayoutEffect(() => {
    // Only now the plans are there again; after a purchase, the viewer is elsewhere.
    if (entry || !left.current || left.current.scene !== getActiveSceneId()) return;
    const { focusKey, notice } = left.current;
    const [problem, ...more] = notice;
    isNoticePending.current = Boolean(problem);
    setFocus(focusKey);
    if (!problem) return;
    // A link that waited for the payment opens first: it would close the notice.
    closeOverlays(() => {
      isNoticePending.current = false;
      showNotice(problem, ...more);
    });
  }, [entry]);

  const pay = useCallback(
    (entry: LicenceEntry) => {
      // The notice may say not to pay again.
      if (isNoticePending.current) return;
      const focusKey = `${FocusKeys.LICENSES_ROW}-${entry.licence.id}`;
      left.current = { scene: getActiveSceneId(), focusKey, notice: [] };
      setEntry(entry);
      load().then(
        (loaded) => setPayment(() => loaded),
        (error) => {
          console.warn('Nothing can be paid now', error);
          end(getErrorLabel());
        },
      );
    },
    [end],
  );
  return {
    pay,
    payment:
      entry && (Payment ? <Payment entry={entry} place={place} onEnd={end} /> : <PaymentWait />),
  };
}
