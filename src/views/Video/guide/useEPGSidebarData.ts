import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { useLoadError } from '../../../components/useLoadError';
import type { Id } from '../../../lib/store/content/model';
import { getStore } from '../../../lib/store/core/holder';
import { EPGActions } from '../../../lib/store/epg/actions';
import { EPGSelectors } from '../../../lib/store/epg/selectors';
import { ExternalEPGActions } from '../../../lib/store/externalEPG/actions';
import { ExternalEPGSelectors } from '../../../lib/store/externalEPG/selectors';
import type { AppState } from '../../../lib/store/slices';
import { useStore } from '../../../lib/store/useStore';
import { ExternalEPGTabs, type GuideDay, getFromToTs } from './guideDays';
import { mapChannelEPGProgrammeToProgramme, type SidebarProgramme } from './sidebarProgramme';

/**
 * Identifies the guide of a video: either a channel of the service, or an external guide of the tenant.
 */
export interface GuideSource {
  channelId?: Id;
  epgId?: Id;
}

interface Guide {
  isFetching: boolean;
  error: boolean;
  programmes: SidebarProgramme[];
}

function getGuide(state: AppState, { channelId, epgId }: GuideSource): Guide {
  if (channelId) {
    const { isFetching, error } = EPGSelectors.getState(state);
    const { programmes = [] } = EPGSelectors.getChannelById(state, channelId) ?? {};
    return { isFetching, error, programmes: programmes.map(mapChannelEPGProgrammeToProgramme) };
  }
  if (!epgId) return { isFetching: false, error: false, programmes: [] };
  const { isFetching, error } = ExternalEPGSelectors.getState(state);
  return { isFetching, error, programmes: ExternalEPGSelectors.getData(state) };
}

function fetchDay(day: GuideDay, { channelId, epgId }: GuideSource) {
  const { fromTs, toTs } = getFromToTs(day);
  if (channelId) {
    getStore()?.dispatch(EPGActions.fetchRequest({ from: fromTs, to: toTs, channel: channelId }));
  } else if (epgId) {
    getStore()?.dispatch(ExternalEPGActions.fetchRequest({ fromTs, toTs, epgId: String(epgId) }));
  }
}

/** Loads the programmes of the day that the viewer selects in the guide beside a video. */
export function useEPGSidebarData({ channelId, epgId }: GuideSource) {
  const source = { channelId, epgId };
  const [selectedMenuItem, select] = useState<GuideDay>(ExternalEPGTabs.TODAY);
  const { isFetching, error, programmes } = useStore((state) => getGuide(state, source));

  const { hasError, hideError, retry } = useLoadError({ hasFailed: error, isFetching }, () =>
    fetchDay(selectedMenuItem, source),
  );
  const fetch = useEffectEvent(() => {
    fetchDay(selectedMenuItem, source);
    // Hide the error of the previous day, so that the loading indicator is displayed instead.
    hideError();
  });
  // Request the programmes before the first paint. Otherwise, the guide could briefly display those of
  // another day, which the store may still contain.
  // biome-ignore lint/correctness/useExhaustiveDependencies: request each day of each guide again
  useLayoutEffect(() => fetch(), [selectedMenuItem, channelId, epgId]);

  return {
    isFetching: isFetching && !hasError,
    programmes: hasError ? [] : programmes,
    selectedMenuItem,
    setSelectedMenuItem(day: GuideDay) {
      if (day !== selectedMenuItem) select(day);
      else if (hasError) retry();
    },
  };
}
