import { useCallback, useEffect, useState } from 'react';
import { useIsScreenVisible } from '../../../components/useIsScreenVisible';
import { useRetry } from '../../../components/useRetry';
import { startDelay } from '../../../foundation/timing';
import { ContentActions } from '../../../lib/store/content/actions';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { getStore } from '../../../lib/store/core/holder';
import { renewLiveEvents } from '../../../lib/store/liveEvent/renewal';
import { useStore } from '../../../lib/store/useStore';

const MINUTE_MS = 60_000;
/** Age after which a visible section is loaded again, in milliseconds. */
const LIFETIME_MS = 10 * MINUTE_MS;

/**
 * Functions that return whether a section is outdated. The key is the section's `request` in the store.
 * They are stored outside the component, so that the age of a section isn't reset when its screen is
 * opened again.
 */
const dueChecks = new WeakMap<object, () => boolean>();

/**
 * Reloads a section while its content stays visible: at regular intervals, when the viewer returns to
 * an outdated section, and after a failure until a request succeeds.
 */
export function useRenewal(section: string) {
  const isScreenVisible = useIsScreenVisible();
  const isOutdated = useStore((state) => ContentSelectors.getSection(state, section).isOutdated);
  const request = useStore((state) => ContentSelectors.getSection(state, section).request);
  // Store the section as well, because the same screen may display another one afterwards.
  const [renewal, setRenewal] = useState<{ section: string; isPending: boolean }>();

  const renew = useCallback(() => {
    if (!request) return;
    dueChecks.set(request, startDelay(LIFETIME_MS));
    const pending = { section, isPending: true };
    setRenewal(pending);
    const callback = (isDone: boolean) => {
      // Also update the live events, whose number the menu displays: the real-time messages about them may
      // be missing.
      if (isDone) renewLiveEvents();
      else dueChecks.set(request, () => true);
      const ended = isDone ? undefined : { section, isPending: false };
      setRenewal((latest) => (latest === pending ? ended : latest));
    };
    getStore()?.dispatch(ContentActions.renewSectionRequest({ section, callback }));
  }, [section, request]);
  const { isPending = false } = renewal ?? {};
  useRetry({ isMissing: renewal?.section === section, isFetching: isPending }, renew);

  useEffect(() => {
    if (!isScreenVisible || !request) return;
    const renewIfDue = () => {
      if (dueChecks.get(request)?.()) renew();
    };
    if (!dueChecks.has(request)) dueChecks.set(request, startDelay(LIFETIME_MS));
    // Reload a section that the store marks as outdated as soon as its screen is visible. The viewer
    // has watched a video or has returned to the client since it was loaded.
    if (isOutdated) renew();
    else renewIfDue();
    const timer = setInterval(renewIfDue, MINUTE_MS);
    return () => clearInterval(timer);
  }, [isScreenVisible, isOutdated, request, renew]);
}
