import { ContentActions } from '../../lib/store/content/actions';
import type { ContentItem } from '../../lib/store/content/model';
import { getVideoPlaybackState } from '../../lib/store/content/playback';
import {
  isContentEPG,
  isContentPlaylist,
  isContentSectionLink,
  isContentVodSeason,
  isContentVodSeries,
} from '../../lib/store/content/predicates';
import { EContentType } from '../../lib/store/content/vocabulary';
import { getStore } from '../../lib/store/core/holder';
import { isWebBased } from '../../platform/detection';
import { navigateToLiveChannel } from '../Video/navigateToLiveChannel';
import { openPlaylist, openSeason, openSection, openSeries } from '../Video/openItem';
import { type AdConfig, playVideoHandler } from '../Video/playEntry';

/**
 * Opens the page of a section, a playlist, a season or a series. Plays the item if it is a video.
 * Ignores channels: use `openChannelCard` for them.
 */
export function openCard(item: ContentItem, adConfig: AdConfig) {
  if (isContentEPG(item)) return;
  if (isContentSectionLink(item)) openSection(item.sectionName);
  else if (isContentPlaylist(item)) openPlaylist(item);
  else if (isContentVodSeason(item)) openSeason(item);
  else if (isContentVodSeries(item)) openSeries(item.id);
  else {
    playVideoHandler({ adConfig, content: { ...item, state: getVideoPlaybackState(item) } });
  }
}

/** Plays the current event of a channel. Does nothing if the channel has none. */
export async function openChannelCard({ eventId }: ContentItem, { row, ...otherFields }: AdConfig) {
  if (!eventId) return;
  const type = EContentType.LIVE;
  await navigateToLiveChannel({
    content: { id: eventId, type },
    adConfig: { ...otherFields, neighbourhood: row },
  });
  if (isWebBased) return;
  // On native platforms, load the event again, so that the store has its latest state.
  getStore()?.dispatch(ContentActions.fetchContentByIdRequest({ id: eventId, type, force: true }));
}
