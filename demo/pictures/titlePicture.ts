import { broadcasterById, channelById, findTitle, seriesById } from '../catalogue/catalogue';
import { programmeById } from '../catalogue/guide';
import type { Broadcaster, Channel, Item, Series } from '../catalogue/model';
import { episodesOf } from '../catalogue/series/series';
import { films, series } from '../catalogue/titles';
import { channelLogo } from './channelLogo';
import { fighterPicture } from './fighter';
import { keyArt, type Motif } from './keyArt';
import type { Use } from './layout';
import { fixedPicture, type Picture } from './picture';

interface Format extends Pick<Picture, 'ratio' | 'isMirrored'> {
  /**
   * What the picture is used for. If undefined, it depends on the title whether the picture contains
   * the title's text.
   */
  use?: Use;
}

const wide = 16 / 9;

const formats: Record<string, Format> = {
  wide: { ratio: wide },
  poster: { ratio: 2 / 3 },
  cover: { ratio: 1, use: 'cover' },
  background: { ratio: wide, use: 'background' },
  hero: { ratio: wide, use: 'hero' },
  /** The hero for languages that are written from right to left. */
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

/** Returns the channel that a title is, or that a live event broadcasts. */
function channelOf(item: Item): Channel | undefined {
  if (item.kind === 'channel') return item;
  return item.kind === 'event' && item.channelId ? channelById(item.channelId) : undefined;
}

/**
 * Returns the number that selects how the title with this id is drawn. It differs for ids that are 1 or
 * 100 apart, so that neighbouring titles don't look alike.
 */
const variantOf = (id: number) => id + Math.floor(id / 100);

interface Pictured {
  motif: Motif;
  /**
   * Whether the title can be part of the picture. Pictures of episodes and programmes never contain it.
   */
  isLettered: boolean;
}

function findMotif(kind: string, id: string): Pictured | undefined {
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
        variant: variantOf(programme.id),
      },
      isLettered: false,
    };
  }
  const item = findTitle(kind, id);
  if (!item) return undefined;
  const parent = seriesOf(item);
  const story = parent?.title ?? item.title;
  const channel = channelOf(item);
  const [bout] = (item.kind === 'event' && item.bouts) || [];
  return {
    motif: {
      title: item.kind === 'season' ? story : item.title,
      story,
      art: item.art,
      genres: 'genres' in item ? item.genres : (parent?.genres ?? []),
      about: item.description.en_US,
      variant: variantOf(item.id),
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

/**
 * Returns a picture of a title, event, programme, channel or fighter by the parts of its URL, such as
 * "video", "1001" and "poster".
 */
export function titlePicture(kind: string, id: string, name: string): Picture | undefined {
  if (kind === 'fighter') return fighterPicture(id, name);
  const recording = kind === 'programme' && programmeById(id)?.vodId;
  if (recording) return titlePicture('video', String(recording), name);
  if (name === 'logo') {
    const station = Object.hasOwn(stations, kind) ? stations[kind]?.(id) : undefined;
    return station && { ...fixedPicture(channelLogo(station)), title: station.title };
  }
  const format = Object.hasOwn(formats, name) ? formats[name] : undefined;
  const found = format && findMotif(kind, id);
  if (!found) return undefined;
  const { motif, isLettered } = found;
  // Leave out the title where clients display it on the card themselves.
  const isTitled = kind === 'video' || (kind === 'event' && !motif.logo);
  const isBare = name === 'wide' && isTitled;
  const bare = motif.fighters && name === 'wide' ? 'fights' : 'still';
  const { use = isLettered && !isBare ? 'lettered' : bare, ...shape } = format;
  return { ...shape, draw: (ratio) => keyArt(motif, use, ratio), title: motif.title };
}
