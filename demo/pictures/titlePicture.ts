import { broadcasterById, channelById, seriesById, titleOf } from '../catalogue/catalogue';
import { programmeById } from '../catalogue/guide';
import type { Broadcaster, Channel, Item, Series } from '../catalogue/model';
import { episodesOf } from '../catalogue/series/series';
import { films, series } from '../catalogue/titles';
import { channelLogo } from './channelLogo';
import { fighterPicture } from './fighter';
import { keyArt, type Motif } from './keyArt';
import type { Use } from './layout';
import { type Picture, shaped } from './picture';

interface Format extends Pick<Picture, 'ratio' | 'isMirrored'> {
  /** The others are lettered or not, as it suits the title. */
  use?: Use;
}

const wide = 16 / 9;

const formats: Record<string, Format> = {
  wide: { ratio: wide },
  poster: { ratio: 2 / 3 },
  cover: { ratio: 1, use: 'cover' },
  background: { ratio: wide, use: 'background' },
  hero: { ratio: wide, use: 'hero' },
  /** For languages that are read from the right. */
  'hero-rtl': { ratio: wide, use: 'hero', isMirrored: true },
};

const filmIds = new Set(films.map(({ id }) => id));

const seriesByEpisode = new Map(
  series.flatMap((one) => episodesOf(one).map(({ id }) => [id, one] as const)),
);

function seriesOf(item: Item): Series | undefined {
  if (item.kind === 'season') return seriesById(item.seriesId);
  return item.kind === 'video' ? seriesByEpisode.get(item.id) : undefined;
}

/** The channel that a title stands for: the channel itself, or the event that carries it. */
function channelOf(item: Item): Channel | undefined {
  if (item.kind === 'channel') return item;
  return item.kind === 'event' && item.channelId ? channelById(item.channelId) : undefined;
}

/** Ids count within hundreds: both the place and the hundred tell neighbours apart. */
const turnOf = (id: number) => id + Math.floor(id / 100);

interface Pictured {
  motif: Motif;
  /** Stills from episodes and pictures behind the client's own words stay without lettering. */
  isLettered: boolean;
}

function pictured(kind: string, id: string): Pictured | undefined {
  if (kind === 'programme') {
    const programme = programmeById(id);
    if (!programme) return undefined;
    const { title, art, genre, description } = programme;
    return {
      motif: {
        title,
        story: title,
        art,
        genres: [genre],
        about: description.en_US,
        turn: turnOf(programme.id),
      },
      isLettered: false,
    };
  }
  const item = titleOf(kind, id);
  if (!item) return undefined;
  const whole = seriesOf(item);
  const story = whole?.title ?? item.title;
  const channel = channelOf(item);
  const [bout] = (item.kind === 'event' && item.bouts) || [];
  return {
    motif: {
      title: item.kind === 'season' ? story : item.title,
      story,
      art: item.art,
      genres: 'genres' in item ? item.genres : (whole?.genres ?? []),
      about: item.description.en_US,
      turn: turnOf(item.id),
      ...(item.kind === 'event' && { sport: item.sport, league: item.league }),
      ...(bout && { fighters: [bout.red.id, bout.blue.id] }),
      ...(channel && { logo: channelLogo(channel) }),
    },
    isLettered: item.kind === 'video' ? filmIds.has(item.id) : item.kind !== 'link',
  };
}

const stations: Record<string, (id: string) => Broadcaster | undefined> = {
  channel: channelById,
  broadcaster: broadcasterById,
};

/** A picture of a title by the names in its address: "video", "1001", "poster". */
export function titlePicture(kind: string, id: string, name: string): Picture | undefined {
  if (kind === 'fighter') return fighterPicture(id, name);
  const recording = kind === 'programme' && programmeById(id)?.vodId;
  if (recording) return titlePicture('video', String(recording), name);
  if (name === 'logo') {
    const station = Object.hasOwn(stations, kind) ? stations[kind]?.(id) : undefined;
    return station && { ...shaped(channelLogo(station)), title: station.title };
  }
  const format = Object.hasOwn(formats, name) ? formats[name] : undefined;
  const found = format && pictured(kind, id);
  if (!found) return undefined;
  const { motif, isLettered } = found;
  // Over these, clients write the title themselves.
  const isTitled = kind === 'video' || (kind === 'event' && !motif.logo);
  const isBare = name === 'wide' && isTitled;
  const bare = motif.fighters && name === 'wide' ? 'fights' : 'still';
  const { use = isLettered && !isBare ? 'lettered' : bare, ...shape } = format;
  return { ...shape, draw: (ratio) => keyArt(motif, use, ratio), title: motif.title };
}
