import { playlistById, seasonById, seasons, seriesById, videoById } from '../catalogue/catalogue';
import { liveEventsAt } from '../catalogue/events';
import { programmesBetween } from '../catalogue/guide';
import type { LiveEvent, Playlist, Season, Series, Video } from '../catalogue/model';
import { textFor } from '../catalogue/texts';
import { playlists } from '../catalogue/titles';
import { found, Refusal } from '../core/answer';
import { MINUTE, SECOND } from '../core/clock';
import { type Asking, forViewer } from '../core/routes';
import { favouritesOf, progressOf } from '../people/viewers';
import { accessOf, broadcastersOf, isFor } from '../records/access';
import {
  below,
  button,
  element,
  genresIn,
  hero,
  labelled,
  lengthOf,
  type PageElement,
  row,
  seasonTabs,
  startButtons,
  textblock,
  textIn,
  watchlistButton,
} from '../records/detailPage';
import { realmDocument } from '../records/realmDocument';
import { shown, titleFor } from '../records/shown';

/** The seconds watched of a video that was begun and not seen to its end. */
function resumeAt(video: Video, asking: Asking): number {
  const seconds = progressOf(asking).get(video.id)?.seconds ?? 0;
  return seconds < video.minutes * 60 ? seconds : 0;
}

/** Goes on in a list: with the video watched last, or the one after it once it is over. */
function continueButtons(id: number, videos: Video[], asking: Asking): PageElement[] {
  const progress = progressOf(asking);
  const watchedAt = (video: Video) => progress.get(video.id)?.watchedAt ?? 0;
  const [latest] = videos.toSorted((one, other) => watchedAt(other) - watchedAt(one));
  if (!latest) return [];
  const isBegun = watchedAt(latest) > 0;
  const isOver = (progress.get(latest.id)?.seconds ?? 0) >= latest.minutes * 60;
  const next = (isOver && videos[videos.indexOf(latest) + 1]) || latest;
  return startButtons(next, isBegun ? 'resume' : 'play', { videoId: next.id, id }, asking);
}

/** The season or the playlist that a video comes from. */
function companionsOf(video: Video, asking: Asking): PageElement[] {
  const isOpen = isFor(asking);
  const season = seasons.find((one) => one.episodes.includes(video) && isOpen(one));
  if (season) {
    return below(
      textblock(textFor(asking, season.name)),
      row('season', season.id, season.episodes, asking),
    );
  }
  const playlist = playlists.find((one) => one.videos.includes(video) && isOpen(one));
  if (!playlist) return [];
  return below(textblock(playlist.title), row('playlist', playlist.id, playlist.videos, asking));
}

function videoPage(video: Video, asking: Asking): PageElement[] {
  const progress = accessOf(video, asking).accessLevel === 'GRANTED' ? resumeAt(video, asking) : 0;
  const restart = button({
    type: 'secondary',
    icon: 'restart',
    text: textIn('restart', asking),
    action: { type: 'play', data: { progress: 0 } },
  });
  const favourite = button({
    type: 'secondary',
    icon: 'favourite',
    action: { type: 'favourites', data: { favourite: favouritesOf(asking).has(video.id) } },
  });
  const progressBar = element('progressBar', { progress, duration: video.minutes * 60 });
  return [
    hero(asking, {
      item: video,
      tags: [
        video.year,
        lengthOf(video.minutes, asking),
        `${video.rating}+`,
        ...genresIn(video.genres, asking),
      ],
      content: progress ? [progressBar] : [],
      actions: [
        ...startButtons(video, progress ? 'resume' : 'play', { progress }, asking),
        ...(progress ? [restart] : []),
        // A tenant has either favourites or watchlists.
        realmDocument(asking).watchlistsEnabled ? watchlistButton(video, asking) : favourite,
      ],
    }),
    ...companionsOf(video, asking),
  ];
}

/** A live event; for a channel's event the programme on air. */
function eventPage(event: LiveEvent, asking: Asking): PageElement[] {
  const now = asking.world.clock.now();
  const [programme] = event.channelId ? programmesBetween(event.channelId, now, now + 1) : [];
  const { start, end } = programme ?? event;
  const kind = programme?.genre ?? event.sport;
  const genre = genresIn(kind ? [kind] : [], asking);
  const elapsed = now - start;
  const elsewhere = broadcastersOf(event)
    .map(({ title }) => title)
    .join(', ');
  return [
    hero(asking, {
      item: event,
      title: programme?.title,
      description: programme?.description,
      tags: programme
        ? [event.title, ...genre]
        : [...genre, ...(event.league ? [event.league] : [])],
      content: [
        element('liveIndicator', { duration: lengthOf(Math.floor(elapsed / MINUTE), asking) }),
        element('progressBar', { progress: elapsed / SECOND, duration: (end - start) / SECOND }),
        ...(elsewhere ? [textblock(labelled('availableOn', elsewhere, asking))] : []),
      ],
      actions: [
        ...startButtons(event, 'watchLive', { progress: 0 }, asking),
        watchlistButton(event, asking),
      ],
    }),
  ];
}

const playlistPage = (playlist: Playlist, asking: Asking): PageElement[] => {
  const { id } = playlist;
  const videos = shown(playlist.videos, asking);
  return [
    hero(asking, {
      item: playlist,
      tags: [labelled('videos', videos.length, asking)],
      actions: [...continueButtons(id, videos, asking), watchlistButton(playlist, asking)],
    }),
    ...below(row('playlist', id, videos, asking)),
  ];
};

function seasonPage(season: Season, asking: Asking, item: Season | Series = season) {
  const series = found(seriesById(season.seriesId), 'series');
  const { id, name, episodes } = season;
  return [
    hero(asking, {
      item,
      title: series.title,
      tags: [
        textFor(asking, name),
        labelled('episodes', episodes.length, asking),
        ...genresIn(series.genres, asking),
      ],
      actions: [...continueButtons(id, episodes, asking), watchlistButton(item, asking)],
    }),
    ...below(seasonTabs(series, season, asking), row('season', id, episodes, asking)),
  ];
}

const liveEventById = (id: string, { world }: Asking) =>
  liveEventsAt(world.clock.now()).find((event) => String(event.id) === id);

const pages: Record<string, (id: string, asking: Asking) => PageElement[]> = {
  vod(id, asking) {
    const event = liveEventById(id, asking);
    return event
      ? eventPage(titleFor(event, asking), asking)
      : videoPage(titleFor(videoById(id), asking), asking);
  },
  playlist: (id, asking) => playlistPage(titleFor(playlistById(id), asking), asking),
  season: (id, asking) => seasonPage(titleFor(seasonById(id), asking), asking),
  series(id, asking) {
    const series = titleFor(seriesById(id), asking);
    return seasonPage(titleFor(series.seasons[0], asking), asking, series);
  },
};

export const viewsRoutes = [
  forViewer.get('/api/v1/view', (call) => {
    const type = call.query.get('type') ?? '';
    const page = Object.hasOwn(pages, type) ? pages[type] : undefined;
    if (!page) throw new Refusal(400, `"type" must be one of ${Object.keys(pages).join(', ')}`);
    return { elements: page(call.query.get('id') ?? '', call) };
  }),
];
