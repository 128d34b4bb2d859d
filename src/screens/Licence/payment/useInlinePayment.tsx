import { type ComponentType, useCallback, useLayoutEffect, useRef, useState } from 'react';
import { getErrorLabel } from '../../../alerts/getErrorLabel';
import { showPurchaseNotice } from '../../../alerts/showNotice';
import { FocusKeys } from '../../../focus/focusKeys';
import { setFocus } from '../../../focus/registry';
import { closeOverlays } from '../../../foundation/backKey';
import { isXbox } from '../../../foundation/identity';
import type { Id } from '../../../lib/store/content/model';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import { IAPManager } from '../../../libraries/IAPManager/IAPManager';
import { getActiveSceneId } from '../../../navigation/navigator';
import type { RowLayout } from '../row/layout';
import { CancelOnBack } from './CancelOnBack';
import { PaymentLoader } from './PaymentLoader';
import type { Notice, PaymentProps } from './PaymentProps';

/**
 * Loads the component in which the viewer pays. It's loaded on demand, because native clients don't
 * need it.
 */
const load = async (): Promise<ComponentType<PaymentProps>> =>
  isXbox
    ? (await import('./xbox/XboxPayment')).XboxPayment
    : (await import('./web/CardPayment')).CardPayment;

/**
 * Returns a function that starts the payment of a plan, and the view that replaces the row of plans
 * during the payment. Used where the client runs in a device's browser.
 */
export function useInlinePayment(layout: RowLayout, titlePlanIds: Id[] | undefined) {
  const [entry, setEntry] = useState<LicenceEntry>();
  const [Payment, setPayment] = useState<ComponentType<PaymentProps>>();
  const origin = useRef<{ scene?: string; focusKey: string; notice: Partial<Notice> }>(undefined);
  const isNoticePending = useRef(false);

  const end = useCallback((...notice: Partial<Notice>) => {
    if (origin.current) origin.current.notice = notice;
    setEntry(undefined);
    // Reload the plans, because they may have changed: an earlier payment may have been confirmed late,
    // or the viewer has bought a plan on another device.
    void IAPManager.fetchLicences();
  }, []);
  useLayoutEffect(() => {
    // Do nothing during a payment, or if the viewer has opened another screen. Otherwise, return the
    // focus to the plan that was pressed.
    if (entry || !origin.current || origin.current.scene !== getActiveSceneId()) return;
    const { focusKey, notice } = origin.current;
    const [problem, ...more] = notice;
    isNoticePending.current = Boolean(problem);
    setFocus(focusKey);
    if (!problem) return;
    // Close overlays before showing the message. Otherwise, a deep link that waits until all overlays are
    // closed could open its screen later and remove the message.
    closeOverlays(() => {
      isNoticePending.current = false;
      showPurchaseNotice(problem, ...more);
    });
  }, [entry]);

  const pay = useCallback(
    (entry: LicenceEntry) => {
      // Ignore presses until the message about the previous payment is displayed: it may tell the
      // viewer not to pay again.
      if (isNoticePending.current) return;
      const focusKey = `${FocusKeys.LICENSES_ROW}-${entry.licence.id}`;
      const scene = getActiveSceneId();
      origin.current = { scene, focusKey, notice: [] };
      setEntry(entry);
      load().then(
        (loaded) => {
          setPayment(() => loaded);
          // Don't ask for money if the viewer has opened another screen in the meantime.
          if (scene !== getActiveSceneId()) end();
        },
        (error) => {
          console.warn('The payment component could not be loaded', error);
          end(getErrorLabel());
        },
      );
    },
    [end],
  );
  return {
    pay,
    payment:
      entry &&
      (Payment ? (
        <Payment {...{ entry, titlePlanIds, layout }} onEnd={end} />
      ) : (
        <>
          <CancelOnBack onEnd={end} />
          <PaymentLoader />
        </>
      )),
  };
}
