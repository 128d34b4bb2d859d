import { channelById, seriesById, titleOf } from '../catalogue/catalogue';
import { programmeById } from '../catalogue/guide';
import type { Item } from '../catalogue/model';
import { films } from '../catalogue/titles';
import { channelLogo } from './channelLogo';
import { fighterPicture } from './fighter';
import { type Format, keyArt, type Motif } from './keyArt';
import type { Picture } from './picture';

const ratios: Record<Format, number> = { wide: 16 / 9, poster: 2 / 3, background: 16 / 9 };

const isFormat = (name: string): name is Format => Object.hasOwn(ratios, name);

const filmIds = new Set(films.map(({ id }) => id));

/** Stills from episodes and pictures behind the client's own words stay without lettering. */
const isLettered = (item: Item) =>
  item.kind !== 'link' && (item.kind !== 'video' || filmIds.has(item.id));

function motifOf(kind: string, id: string): Motif | undefined {
  if (kind === 'programme') {
    const programme = programmeById(id);
    return (
      programme && {
        ...programme,
        about: `${programme.genre} ${programme.description}`,
        isLettered: false,
      }
    );
  }
  const item = titleOf(kind, id);
  if (!item) return undefined;
  const words = [item.description];
  if ('genres' in item) words.push(...item.genres);
  if ('sport' in item) words.push(item.sport);
  const title = (item.kind === 'season' && seriesById(item.seriesId)?.title) || item.title;
  return {
    id: item.id,
    title,
    art: item.art,
    about: words.join(' '),
    isLettered: isLettered(item),
  };
}

/** A picture of a title by the names in its address: "video", "1001", "poster". */
export function titlePicture(kind: string, id: string, name: string): Picture | undefined {
  if (kind === 'fighter') return fighterPicture(id, name);
  if (name === 'logo') {
    const channel = kind === 'channel' ? channelById(id) : undefined;
    return channel && { ...channelLogo(channel), title: channel.title };
  }
  const motif = isFormat(name) ? motifOf(kind, id) : undefined;
  if (!motif || !isFormat(name)) return undefined;
  return {
    ratio: ratios[name],
    draw: (ratio) => keyArt(motif, name, ratio),
    title: motif.title,
  };
}
