import { playlistById, videoById, videos } from '../catalogue/catalogue';
import { eventById } from '../catalogue/events';
import { programmesBetween } from '../catalogue/guide';
import type { LiveEvent, Playlist, Video } from '../catalogue/model';
import { episodesOf } from '../catalogue/series/series';
import { films, series } from '../catalogue/titles';
import { DAY } from '../core/clock';
import { HttpError } from '../core/http';
import { numberFrom } from '../core/paging';
import { forViewer, type ViewerCall } from '../core/routes';
import { licencesIn } from '../records/licences';
import { neighboursOf } from '../records/neighbours';
import { recordOf } from '../records/records';
import { filterVisible, requireTitle, visiblePage } from '../records/visibility';
import { playerUrlCallbackOf } from './playback';

function pageOf(all: Video[], call: ViewerCall) {
  const { items, paging } = visiblePage(all, call);
  return { videos: items.map((video) => recordOf(video, call)), paging };
}

function playlistPage(playlist: Playlist, call: ViewerCall) {
  // Remove the type: with it, clients would treat the response as a row of a section.
  const { type, ...record } = recordOf(playlist, call);
  const { videos, paging } = pageOf(playlist.videos, call);
  return {
    ...record,
    tags: [],
    metaFields: {},
    vods: videos,
    licences: licencesIn(videos, call),
    paging,
  };
}

/**
 * Returns the recordings of a channel's recent programmes. For all other events, returns films about
 * sport.
 */
function relatedVideosOf({ channelId }: LiveEvent, { world }: ViewerCall): Video[] {
  if (!channelId) return films.filter(({ genres }) => genres.includes('Sport'));
  const now = world.clock.now();
  const recorded = programmesBetween(channelId, now - 7 * DAY, now).map(({ vodId }) => vodId);
  return videos.filter(({ id }) => recorded.includes(id));
}

/**
 * Returns the videos among which the previous and the next video are found: the episodes of the same
 * series, or films of the same genre.
 */
function sequenceOf(video: Video): Video[] {
  const episodes = series.map(episodesOf).find((all) => all.includes(video));
  return episodes ?? films.filter(({ genres }) => genres[0] === video.genres[0]);
}

function upNext(all: Video[], id: string, call: ViewerCall) {
  const { preceding, following } = neighboursOf(
    filterVisible(all, call),
    (video) => String(video.id) === id,
    numberFrom(call.query, 'size', 5),
  );
  return {
    precedingVods: preceding.map((video) => recordOf(video, call)),
    followingVods: following.map((video) => recordOf(video, call)),
  };
}

/** Returns a title. Clients that are about to play it also request the URL for its streams. */
function detailOf(item: Video | LiveEvent, call: ViewerCall) {
  const details = call.query.get('includePlaybackDetails') ?? 'NONE';
  if (!['NONE', 'URL', 'ALL'].includes(details)) {
    throw new HttpError(400, '"includePlaybackDetails" must be NONE, URL or ALL');
  }
  const record = recordOf(item, call);
  return details === 'NONE'
    ? record
    : { ...record, playerUrlCallback: playerUrlCallbackOf(item, call) };
}

export const titlesRoutes = [
  forViewer.get('/api/v2/vod/:id', (call) =>
    detailOf(requireTitle(videoById(call.params.id), call), call),
  ),

  forViewer.get('/api/v2/event/:id', (call) =>
    detailOf(requireTitle(eventById(call.params.id), call), call),
  ),

  forViewer.get('/api/v4/vods/live/:id', (call) => {
    const event = requireTitle(eventById(call.params.id), call);
    const { videos, paging } = pageOf(relatedVideosOf(event, call), call);
    return { contentItems: videos, paging };
  }),

  forViewer.get('/api/v3/tagged/vod', (call) => {
    const tag = call.query.get('tag');
    if (!tag) throw new HttpError(400, '"tag" is missing');
    const tagged = videos.filter(({ tags }) => tags?.includes(tag));
    const page = pageOf(tagged, call);
    return { contentItems: page.videos, paging: page.paging };
  }),

  forViewer.get('/api/v4/playlist/:id', (call) =>
    playlistPage(requireTitle(playlistById(call.params.id), call), call),
  ),

  forViewer.get('/api/v4/playlist/:id/adjacentTo/:video', (call) =>
    upNext(requireTitle(playlistById(call.params.id), call).videos, call.params.video, call),
  ),

  forViewer.get('/api/v4/vod/:id/adjacent', (call) => {
    const video = requireTitle(videoById(call.params.id), call);
    return upNext(sequenceOf(video), call.params.id, call);
  }),
];
