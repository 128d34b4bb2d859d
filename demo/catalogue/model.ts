import type { Genre, Sport } from './genres';
import type { TextKey, Translated } from './texts';

/** How the picture of a title is drawn: see `demo/pictures`. */
export interface Art {
  scene:
    | 'mountains'
    | 'sea'
    | 'desert'
    | 'forest'
    | 'city'
    | 'village'
    | 'clouds'
    | 'space'
    | 'arena'
    | 'road'
    | 'stage'
    | 'kitchen'
    | 'studio'
    | 'glassworks';
  light: 'dawn' | 'day' | 'dusk' | 'night' | 'neon' | 'storm';
  lettering?: 'serif' | 'sans' | 'condensed' | 'script';
}

interface Titled {
  id: number;
  title: string;
  description: Translated;
  art: Art;
}

/** The main one first. */
type Genres = [Genre, ...Genre[]];

export interface Video extends Titled {
  kind: 'video';
  minutes: number;
  year: number;
  genres: Genres;
  rating: string;
  /** Only viewers with this plan may watch it. */
  licenceId?: number;
  tags?: string[];
  /** Encrypted, or without a picture; most videos are neither. */
  delivery?: 'encrypted' | 'sound';
}

export interface Season extends Titled {
  kind: 'season';
  /** Its title in each language; works have one name for all. */
  name: Translated;
  seriesId: number;
  number: number;
  episodes: Video[];
}

export interface Series extends Titled {
  kind: 'series';
  genres: Genres;
  seasons: Season[];
}

export interface Playlist extends Titled {
  kind: 'playlist';
  videos: Video[];
}

export interface Channel extends Titled {
  kind: 'channel';
  categoryId: number;
  number: number;
  /** The live event that carries the channel. */
  eventId: number;
}

export interface LiveEvent extends Titled {
  kind: 'event';
  /** A channel's event has none. */
  sport?: Sport;
  /** The competition that it belongs to. */
  league?: string;
  start: number;
  /** When it is live: at its start, or a little later. */
  onAir: number;
  end: number;
  /** A channel's event is always live. */
  channelId?: number;
  /** Shown again from the archive: no guide table names it. */
  isRepeat?: boolean;
  licenceId?: number;
  /** The card of a fight night, main event first. */
  bouts?: Bout[];
}

/** Somebody else who shows an event. */
export interface Broadcaster extends Pick<Titled, 'id' | 'title'> {
  /** How the logo is drawn; not everybody has sent one. */
  art?: Pick<Art, 'lettering'>;
}

export interface Bout {
  id: number;
  title: string;
  red: Fighter;
  blue: Fighter;
}

export interface Fighter {
  id: number;
  firstName: string;
  lastName: string;
  /** One line about how this fighter wins. */
  about: string;
  age: number;
  kilograms: number;
  centimetres: number;
  reach: number;
  record: { wins: number; losses: number; draws: number; knockouts: number; submissions: number };
  /** Fights won in a row. */
  streak: number;
  strikesPerMinute: number;
  takedownsPerFight: number;
}

export interface SectionLink extends Titled {
  kind: 'link';
  /** Menus call the page by the same name. */
  section: TextKey;
}

export interface Programme {
  id: number;
  channelId: number;
  title: string;
  episode: string;
  description: Translated;
  genre: Genre;
  art: Art;
  start: number;
  end: number;
  /** The recording, for programmes that can be watched later. */
  vodId?: number;
}

export type Item = Video | Season | Series | Playlist | Channel | LiveEvent | SectionLink;

/** The service's names for what a row holds. */
export type RowType =
  | 'VOD_VIDEO'
  | 'VOD_RESUME'
  | 'VOD_FAVOURITES'
  | 'VOD_RECOMMENDATIONS'
  | 'VOD_PLAYLIST'
  | 'PLAYLISTS'
  | 'SERIES'
  | 'SEASONS'
  | 'LIVE'
  | 'UPCOMING'
  | 'SECTION_LINK'
  | 'EPG'
  | 'EPG_NOW_NEXT';

export interface Row {
  exid: string;
  name: Translated;
  type: RowType;
  /** A fixed list, or one that depends on the time and on who asks. */
  items: Item[] | 'resume' | 'favourites' | 'live' | 'upcoming';
  display?: {
    rowType?: 'BASIC' | 'FEATURED' | 'INLINE';
    playlistImageType?: 'POSTER' | 'TITLE' | 'NONE';
    hideMetadata?: boolean;
    /** Stands beside the title of a featured or inline row. */
    description?: Translated;
    videoDurationDisplayMode?: 'SHOW' | 'HIDE';
  };
}

export interface Hero {
  item: Video | Series | Playlist | LiveEvent;
  callToAction: Translated;
  /** The section that the second button opens. */
  more?: { text: Translated; section: string };
}

/** A page as it stands at one moment: `sectionAt` in `sections.ts` gives it. */
export interface Section {
  name: string;
  title: Translated;
  heroes: Hero[];
  rows: Row[];
}
