import { useEffect } from 'react';
import { useIsInFront } from '../../../components/useIsInFront';
import { ContentActions } from '../../../lib/store/content/actions';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { getStore } from '../../../lib/store/core/holder';
import { useStore } from '../../../lib/store/useStore';

const MINUTE = 60_000;
/** How old a section may grow before the viewer's eyes. */
const LIFETIME = 10 * MINUTE;

/** By the request that a section was loaded with: it grows older while another screen is shown, too. */
const dueAt = new WeakMap<object, number>();

/** Asks for a section again, in place: when the viewer comes back to it later, and now and then. */
export function useRenewal(section: string) {
  const isInFront = useIsInFront();
  const isOutdated = useStore((state) => ContentSelectors.getSection(state, section).isOutdated);
  const request = useStore((state) => ContentSelectors.getSection(state, section).request);

  useEffect(() => {
    if (!isInFront || !request) return;
    const renew = () => {
      dueAt.set(request, Date.now() + LIFETIME);
      const callback = (isDone: boolean) => {
        if (!isDone) dueAt.set(request, 0);
      };
      getStore()?.dispatch(ContentActions.renewSectionRequest({ section, callback }));
    };
    const renewIfDue = () => {
      if (Date.now() >= (dueAt.get(request) ?? 0)) renew();
    };
    if (!dueAt.has(request)) dueAt.set(request, Date.now() + LIFETIME);
    // The set may have slept for hours.
    if (isOutdated) renew();
    else renewIfDue();
    const timer = setInterval(renewIfDue, MINUTE);
    return () => clearInterval(timer);
  }, [section, isInFront, isOutdated, request]);
}
