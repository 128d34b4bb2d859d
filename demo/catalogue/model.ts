import type { Genre, Sport } from './genres';
import type { TextKey, Translated } from './texts';

/** The scene, light and typeface of a title's images, which `demo/pictures` draws. */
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

/** The genres of a title, the main one first. */
type Genres = [Genre, ...Genre[]];

export interface Video extends Titled {
  kind: 'video';
  minutes: number;
  year: number;
  genres: Genres;
  rating: string;
  /** Id of the plan that the video requires. Free videos have none. */
  licenceId?: number;
  tags?: string[];
  /** "encrypted" for an encrypted stream, "sound" for one without a picture. Not set for other videos. */
  delivery?: 'encrypted' | 'sound';
}

export interface Season extends Titled {
  kind: 'season';
  /** The name of the season in each language. `title` contains the English one. */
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
  /** Id of the live event that plays the channel. */
  eventId: number;
}

export interface LiveEvent extends Titled {
  kind: 'event';
  /** The sport of a live event. Events that play a channel have none. */
  sport?: Sport;
  /** Name of the competition, such as "Crown League". */
  league?: string;
  start: number;
  /** Time at which the event can be watched: `start`, or a few minutes later. */
  onAir: number;
  end: number;
  /** Id of the channel that the event plays. Such an event is always live. */
  channelId?: number;
  /** Whether an old event is broadcast again. Repeats aren't listed in the guide of live events. */
  isRepeat?: boolean;
  licenceId?: number;
  /** The fights of a fight night, the main event first. */
  bouts?: Bout[];
}

/** Another broadcaster, for events that this service isn't allowed to show. */
export interface Broadcaster extends Pick<Titled, 'id' | 'title'> {
  /** Typeface of the logo. Broadcasters without it have no logo. */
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
  /** One sentence about the fighter. */
  about: string;
  age: number;
  kilograms: number;
  centimetres: number;
  /** Reach of the arms in centimetres. */
  reach: number;
  record: { wins: number; losses: number; draws: number; knockouts: number; submissions: number };
  /** Number of fights that the fighter has won in a row until now. */
  streak: number;
  strikesPerMinute: number;
  takedownsPerFight: number;
}

export interface SectionLink extends Titled {
  kind: 'link';
  /** Name of the page that the card opens. It is also the key of the page's title in `texts`. */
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
  /** Whether the programme is a live broadcast, such as the news. */
  isLive?: boolean;
  /** Id of the video, if the programme can also be watched on demand. */
  vodId?: number;
}

export type Item = Video | Season | Series | Playlist | Channel | LiveEvent | SectionLink;

/** Types of rows, as the service names them. */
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
  /** The titles of the row, or the name of a list that depends on the time or the viewer. */
  items: Item[] | 'resume' | 'favourites' | 'live' | 'upcoming';
  display?: {
    rowType?: 'BASIC' | 'FEATURED' | 'INLINE';
    playlistImageType?: 'POSTER' | 'TITLE' | 'NONE';
    hideMetadata?: boolean;
    /** A text that is displayed with the heading of a featured or inline row. */
    description?: Translated;
    videoDurationDisplayMode?: 'SHOW' | 'HIDE';
  };
}

export interface Hero {
  item: Video | Series | Playlist | LiveEvent;
  callToAction: Translated;
  /** Text of a second button, and the name of the page that it opens. */
  more?: { text: Translated; section: string };
}

/** A page of the demo service at one moment: its heroes and rows can depend on the time. */
export interface Section {
  name: string;
  title: Translated;
  heroes: Hero[];
  rows: Row[];
}
