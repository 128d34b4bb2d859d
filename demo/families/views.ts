import { playlistById, seasonById, seasons, seriesById, videoById } from '../catalogue/catalogue';
import { liveEventsAt } from '../catalogue/events';
import { programmesBetween } from '../catalogue/guide';
import type { LiveEvent, Playlist, Season, Series, Video } from '../catalogue/model';
import { textFor } from '../catalogue/texts';
import { playlists } from '../catalogue/titles';
import { MINUTE, SECOND } from '../core/clock';
import { HttpError, requireFound } from '../core/http';
import { forViewer, type ViewerCall } from '../core/routes';
import { favouritesOf, progressOf } from '../people/viewers';
import { accessOf, broadcastersOf, isVisibleTo } from '../records/access';
import {
  belowHero,
  button,
  element,
  formatDuration,
  genresIn,
  hero,
  labelled,
  type PageElement,
  row,
  seasonTabs,
  startButtons,
  textblock,
  textIn,
  watchlistButton,
} from '../records/detailPage';
import { realmDocument } from '../records/realmDocument';
import { filterVisible, requireTitle } from '../records/visibility';

/**
 * Returns the position in seconds at which a video can be resumed. Returns 0 if the video isn't started
 * or is finished.
 */
function resumePositionOf(video: Video, call: ViewerCall): number {
  const seconds = progressOf(call).get(video.id)?.seconds ?? 0;
  return seconds < video.minutes * 60 ? seconds : 0;
}

/**
 * Returns the button that plays a list of videos: the one that was watched last or, if that is
 * finished, the next one. The button plays the first video if none was watched.
 */
function continueButtons(id: number, videos: Video[], call: ViewerCall): PageElement[] {
  const progress = progressOf(call);
  const watchedAt = (video: Video) => progress.get(video.id)?.watchedAt ?? 0;
  const [latest] = videos.toSorted((one, other) => watchedAt(other) - watchedAt(one));
  if (!latest) return [];
  const isBegun = watchedAt(latest) > 0;
  const isOver = (progress.get(latest.id)?.seconds ?? 0) >= latest.minutes * 60;
  const next = (isOver && videos[videos.indexOf(latest) + 1]) || latest;
  return startButtons(next, isBegun ? 'resume' : 'play', { videoId: next.id, id }, call);
}

/**
 * Returns the playlist for the row on a film's page: the one with the most videos of the film's genre.
 * It must not contain the film, because clients load all its videos.
 */
function findRelatedPlaylist(film: Video, call: ViewerCall): Playlist | undefined {
  const [mainGenre] = film.genres;
  const countRelated = ({ videos }: Playlist) =>
    videos.filter(({ genres }) => genres[0] === mainGenre).length;
  return playlists
    .filter(isVisibleTo(call))
    .filter((playlist) => !playlist.videos.includes(film) && countRelated(playlist) > 0)
    .toSorted((one, other) => countRelated(other) - countRelated(one))[0];
}

/** Returns the row with the season of an episode or a playlist for a film, and its heading. */
function relatedRow(video: Video, call: ViewerCall): PageElement[] {
  const isVisible = isVisibleTo(call);
  const season = seasons.find((one) => one.episodes.includes(video) && isVisible(one));
  if (season) {
    return belowHero(
      textblock(textFor(call, season.name)),
      row('season', season.id, season.episodes, call),
    );
  }
  const playlist = findRelatedPlaylist(video, call);
  if (!playlist) return [];
  return belowHero(textblock(playlist.title), row('playlist', playlist.id, playlist.videos, call));
}

function videoPage(video: Video, call: ViewerCall): PageElement[] {
  const progress =
    accessOf(video, call).accessLevel === 'GRANTED' ? resumePositionOf(video, call) : 0;
  const restart = button({
    type: 'secondary',
    icon: 'restart',
    text: textIn('restart', call),
    action: { type: 'play', data: { progress: 0 } },
  });
  const favourite = button({
    type: 'secondary',
    icon: 'favourite',
    action: { type: 'favourites', data: { favourite: favouritesOf(call).has(video.id) } },
  });
  const progressBar = element('progressBar', { progress, duration: video.minutes * 60 });
  return [
    hero(call, {
      item: video,
      tags: [
        video.year,
        formatDuration(video.minutes, call),
        `${video.rating}+`,
        ...genresIn(video.genres, call),
      ],
      content: progress ? [progressBar] : [],
      actions: [
        ...startButtons(video, progress ? 'resume' : 'play', { progress }, call),
        ...(progress ? [restart] : []),
        // Tenants have either watchlists or favourites.
        realmDocument(call).watchlistsEnabled ? watchlistButton(video, call) : favourite,
      ],
    }),
    ...relatedRow(video, call),
  ];
}

/** Returns the page of a live event. For a channel, it displays the current programme. */
function eventPage(event: LiveEvent, call: ViewerCall): PageElement[] {
  const now = call.world.clock.now();
  const [programme] = event.channelId ? programmesBetween(event.channelId, now, now + 1) : [];
  const { start, end } = programme ?? event;
  const kind = programme?.genre ?? event.sport;
  const genre = genresIn(kind ? [kind] : [], call);
  const elapsed = now - start;
  const broadcasterNames = broadcastersOf(event)
    .map(({ title }) => title)
    .join(', ');
  return [
    hero(call, {
      item: event,
      title: programme?.title,
      description: programme?.description,
      tags: programme
        ? [event.title, ...genre]
        : [...genre, ...(event.league ? [event.league] : [])],
      content: [
        element('liveIndicator', { duration: formatDuration(Math.floor(elapsed / MINUTE), call) }),
        element('progressBar', { progress: elapsed / SECOND, duration: (end - start) / SECOND }),
        ...(broadcasterNames ? [textblock(labelled('availableOn', broadcasterNames, call))] : []),
      ],
      actions: [
        ...startButtons(event, 'watchLive', { progress: 0 }, call),
        watchlistButton(event, call),
      ],
    }),
  ];
}

const playlistPage = (playlist: Playlist, call: ViewerCall): PageElement[] => {
  const { id } = playlist;
  const videos = filterVisible(playlist.videos, call);
  return [
    hero(call, {
      item: playlist,
      tags: [labelled('videos', videos.length, call)],
      actions: [...continueButtons(id, videos, call), watchlistButton(playlist, call)],
    }),
    ...belowHero(row('playlist', id, videos, call)),
  ];
};

function seasonPage(season: Season, call: ViewerCall, item: Season | Series = season) {
  const series = requireFound(seriesById(season.seriesId), 'series');
  const { id, name, episodes } = season;
  return [
    hero(call, {
      item,
      title: series.title,
      tags: [
        textFor(call, name),
        labelled('episodes', episodes.length, call),
        ...genresIn(series.genres, call),
      ],
      actions: [...continueButtons(id, episodes, call), watchlistButton(item, call)],
    }),
    ...belowHero(seasonTabs(series, season, call), row('season', id, episodes, call)),
  ];
}

const liveEventById = (id: string, { world }: ViewerCall) =>
  liveEventsAt(world.clock.now()).find((event) => String(event.id) === id);

const pages: Record<string, (id: string, call: ViewerCall) => PageElement[]> = {
  vod(id, call) {
    const event = liveEventById(id, call);
    return event
      ? eventPage(requireTitle(event, call), call)
      : videoPage(requireTitle(videoById(id), call), call);
  },
  playlist: (id, call) => playlistPage(requireTitle(playlistById(id), call), call),
  season: (id, call) => seasonPage(requireTitle(seasonById(id), call), call),
  series(id, call) {
    const series = requireTitle(seriesById(id), call);
    return seasonPage(requireTitle(series.seasons[0], call), call, series);
  },
};

export const viewsRoutes = [
  forViewer.get('/api/v1/view', (call) => {
    const type = call.query.get('type') ?? '';
    const page = Object.hasOwn(pages, type) ? pages[type] : undefined;
    if (!page) throw new HttpError(400, `"type" must be one of ${Object.keys(pages).join(', ')}`);
    return { elements: page(call.query.get('id') ?? '', call) };
  }),
];
