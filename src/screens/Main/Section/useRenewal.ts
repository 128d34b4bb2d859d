import { useCallback, useEffect, useState } from 'react';
import { useIsScreenVisible } from '../../../components/useIsScreenVisible';
import { useRetry } from '../../../components/useRetry';
import { startDelay } from '../../../foundation/timing';
import { ContentActions } from '../../../lib/store/content/actions';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { getStore } from '../../../lib/store/core/holder';
import { useStore } from '../../../lib/store/useStore';

const MINUTE = 60_000;
/** Age in milliseconds at which a visible section is renewed. */
const LIFETIME_MS = 10 * MINUTE;

/**
 * Functions that say whether a section is due for renewal, by the request that it was loaded with. A section
 * also gets older while another screen is shown.
 */
const dueChecks = new WeakMap<object, () => boolean>();

/**
 * Requests a section again while its content stays visible: when the viewer comes back to it later, from
 * time to time, and after a failure until it succeeds. A device may leave standby before it has a network.
 */
export function useRenewal(section: string) {
  const isInFront = useIsScreenVisible();
  const isOutdated = useStore((state) => ContentSelectors.getSection(state, section).isOutdated);
  const request = useStore((state) => ContentSelectors.getSection(state, section).request);
  const [status, setStatus] = useState<'pending' | 'failed'>();

  const renew = useCallback(() => {
    if (!request) return;
    dueChecks.set(request, startDelay(LIFETIME_MS));
    setStatus('pending');
    const callback = (isDone: boolean) => {
      if (!isDone) dueChecks.set(request, () => true);
      setStatus(isDone ? undefined : 'failed');
    };
    getStore()?.dispatch(ContentActions.renewSectionRequest({ section, callback }));
  }, [section, request]);
  useRetry({ isMissing: status !== undefined, isFetching: status === 'pending' }, renew);

  useEffect(() => {
    if (!isInFront || !request) return;
    const renewIfDue = () => {
      if (dueChecks.get(request)?.()) renew();
    };
    if (!dueChecks.has(request)) dueChecks.set(request, startDelay(LIFETIME_MS));
    // The device may have been in standby for hours.
    if (isOutdated) renew();
    else renewIfDue();
    const timer = setInterval(renewIfDue, MINUTE);
    return () => clearInterval(timer);
  }, [isInFront, isOutdated, request, renew]);
}
