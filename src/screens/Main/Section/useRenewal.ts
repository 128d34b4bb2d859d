import { useEffect } from 'react';
import { useIsInFront } from '../../../components/useIsInFront';
import { startDelay } from '../../../foundation/timing';
import { ContentActions } from '../../../lib/store/content/actions';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { getStore } from '../../../lib/store/core/holder';
import { useStore } from '../../../lib/store/useStore';

const MINUTE = 60_000;
/** How old a section may grow before the viewer's eyes. */
const LIFETIME = 10 * MINUTE;

/**
 * Functions that say whether a section is due for renewal, by the request that it was loaded with. A section
 * also gets older while another screen is shown.
 */
const dueChecks = new WeakMap<object, () => boolean>();

/** Asks for a section again, in place: when the viewer comes back to it later, and now and then. */
export function useRenewal(section: string) {
  const isInFront = useIsInFront();
  const isOutdated = useStore((state) => ContentSelectors.getSection(state, section).isOutdated);
  const request = useStore((state) => ContentSelectors.getSection(state, section).request);

  useEffect(() => {
    if (!isInFront || !request) return;
    const renew = () => {
      dueChecks.set(request, startDelay(LIFETIME));
      const callback = (isDone: boolean) => {
        if (!isDone) dueChecks.set(request, () => true);
      };
      getStore()?.dispatch(ContentActions.renewSectionRequest({ section, callback }));
    };
    const renewIfDue = () => {
      if (dueChecks.get(request)?.()) renew();
    };
    if (!dueChecks.has(request)) dueChecks.set(request, startDelay(LIFETIME));
    // The set may have slept for hours.
    if (isOutdated) renew();
    else renewIfDue();
    const timer = setInterval(renewIfDue, MINUTE);
    return () => clearInterval(timer);
  }, [section, isInFront, isOutdated, request]);
}
