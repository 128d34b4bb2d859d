import { MINUTE } from '../../core/clock';
import type { Genre } from '../genres';
import type { Art, Programme, Series, Video } from '../model';
import { episodesOf } from '../series/series';
import { unchanged } from '../texts';

/** What a programme shows, whenever and wherever it runs. */
export type Broadcast = Pick<
  Programme,
  'title' | 'episode' | 'description' | 'genre' | 'art' | 'vodId'
>;

/** A place in a channel's running order; every time that it comes round the next broadcast is on. */
export interface Slot {
  length: number;
  broadcasts: Broadcast[];
}

interface Show {
  title: string;
  genre: Genre;
  art: Art;
  /** A multiple of fifteen, as for every slot. */
  minutes: number;
  /** Titles with their descriptions. */
  episodes: Record<string, string>;
}

export const show = ({ title, genre, art, minutes, episodes }: Show): Slot => ({
  length: minutes * MINUTE,
  broadcasts: Object.entries(episodes).map(([name, description]) => ({
    title,
    episode: `${title}: ${name}`,
    description: unchanged(description),
    genre,
    art,
  })),
});

const quarters = (videos: Video[]) =>
  Math.ceil(Math.max(...videos.map(({ minutes }) => minutes)) / 15) * 15 * MINUTE;

const recorded = ({ id, description, art, genres }: Video) => ({
  description,
  art,
  genre: genres[0],
  vodId: id,
});

/** The next episode of a series each time. */
export function serial(series: Series): Slot {
  const { title } = series;
  const episodes = episodesOf(series);
  return {
    length: quarters(episodes),
    broadcasts: episodes.map((episode) => ({
      ...recorded(episode),
      title,
      episode: `${title}: ${episode.title}`,
    })),
  };
}

/** A film each time, under the name of the slot. */
export const cinema = (title: string, films: Video[]): Slot => ({
  length: quarters(films),
  broadcasts: films.map((film) => ({ ...recorded(film), title, episode: film.title })),
});
