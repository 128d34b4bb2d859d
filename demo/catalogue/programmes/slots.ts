import { MINUTE } from '../../core/clock';
import type { Genre } from '../genres';
import type { Art, Programme, Series, Video } from '../model';
import { episodesOf } from '../series/series';
import { unchanged } from '../texts';

/** A programme without its channel and its times. */
export type Broadcast = Pick<
  Programme,
  'title' | 'episode' | 'description' | 'genre' | 'art' | 'isLive' | 'vodId'
>;

/**
 * A part of a channel's schedule. Each time that the schedule repeats, the slot shows its next
 * broadcast.
 */
export interface Slot {
  /** Duration in milliseconds, a multiple of 15 minutes. */
  length: number;
  broadcasts: Broadcast[];
}

interface Show {
  title: string;
  genre: Genre;
  art: Art;
  /** Duration of each episode in minutes, a multiple of 15. */
  minutes: number;
  isLive?: boolean;
  /** Descriptions of the episodes by their titles. */
  episodes: Record<string, string>;
}

export const showSlot = ({ title, genre, art, minutes, isLive, episodes }: Show): Slot => ({
  length: minutes * MINUTE,
  broadcasts: Object.entries(episodes).map(([name, description]) => ({
    title,
    episode: `${title}: ${name}`,
    description: unchanged(description),
    genre,
    art,
    isLive,
  })),
});

const slotLengthFor = (videos: Video[]) =>
  Math.ceil(Math.max(...videos.map(({ minutes }) => minutes)) / 15) * 15 * MINUTE;

const recordingFields = ({ id, description, art, genres }: Video) => ({
  description,
  art,
  genre: genres[0],
  vodId: id,
});

/** Returns a slot that shows the episodes of a series in order. */
export function seriesSlot(series: Series): Slot {
  const { title } = series;
  const episodes = episodesOf(series);
  return {
    length: slotLengthFor(episodes),
    broadcasts: episodes.map((episode) => ({
      ...recordingFields(episode),
      title,
      episode: `${title}: ${episode.title}`,
    })),
  };
}

/** Returns a slot with this title, which shows another film each time. */
export const filmSlot = (title: string, films: Video[]): Slot => ({
  length: slotLengthFor(films),
  broadcasts: films.map((film) => ({ ...recordingFields(film), title, episode: film.title })),
});
