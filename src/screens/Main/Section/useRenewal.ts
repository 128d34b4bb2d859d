import { useEffect, useRef } from 'react';
import { useIsInFront } from '../../../components/useIsInFront';
import { ContentActions } from '../../../lib/store/content/actions';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { getStore } from '../../../lib/store/core/holder';
import { useStore } from '../../../lib/store/useStore';

const MINUTE = 60_000;
/** How old a section may grow before the viewer's eyes. */
const LIFETIME = 10 * MINUTE;

/** Asks for a section again, in place: when the viewer comes back from a video, and now and then. */
export function useRenewal(section: string) {
  const isInFront = useIsInFront();
  const isFetching = useStore((state) => ContentSelectors.getSection(state, section).isFetching);
  const isOutdated = useStore((state) => ContentSelectors.getSection(state, section).isOutdated);
  const dueAt = useRef(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was just loaded is new
  useEffect(() => {
    dueAt.current = Date.now() + LIFETIME;
  }, [section, isFetching]);

  useEffect(() => {
    if (!isInFront) return;
    const renew = () => {
      dueAt.current = Date.now() + LIFETIME;
      const callback = (isDone: boolean) => {
        if (!isDone) dueAt.current = 0;
      };
      getStore()?.dispatch(ContentActions.renewSectionRequest({ section, callback }));
    };
    const renewIfDue = () => {
      if (Date.now() >= dueAt.current) renew();
    };
    // The set may have slept for hours.
    if (isOutdated) renew();
    else renewIfDue();
    const timer = setInterval(renewIfDue, MINUTE);
    return () => clearInterval(timer);
  }, [section, isInFront, isOutdated]);
}
