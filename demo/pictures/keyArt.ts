import type { Genre, Sport } from '../catalogue/genres';
import type { Art } from '../catalogue/model';
import { athlete, athleteIn } from './athlete';
import { cast } from './cast';
import { character, characterIn } from './character';
import { brightness, mix } from './colour';
import { animalIn } from './creature';
import { Dice } from './dice';
import { canvasFor, type Drawing } from './drawing';
import { duel, duelIn } from './duel';
import { type Inscription, inscribe } from './inscription';
import { layoutFor, type Use } from './layout';
import type { Place } from './place';
import { scenes } from './scenes/scenes';
import { type Tones, tonesOf } from './tones';

/** What a picture is drawn from. */
export interface Motif extends Inscription {
  /** The story that it belongs to: all pictures of one story show the same people. */
  story: string;
  genres: readonly Genre[];
  /** What the title is about, in words. */
  about: string;
  sport?: Sport;
  fighters?: Place['fighters'];
  league?: string;
}

/**
 * Darkens the half over which clients write, so that white words can be read there. They darken its
 * edge themselves, but hardly the middle. A night needs less of it than a day.
 */
function shadeForWords(drawing: Drawing, tones: Tones) {
  const dark = mix(mix(tones.zenith, tones.near, 0.6), '#000000', 0.3);
  const strength = 0.32 + brightness(tones.horizon) * 0.5;
  drawing.cover(
    drawing.across([
      [0.1, dark, strength * 0.7],
      [0.3, dark, strength],
      [0.6, dark, strength * 0.9],
      [0.69, dark, strength / 2],
      [0.82, dark, 0],
    ]),
  );
}

/** Clients write over the lower half of a cover: brings what stands at the horizon above it. */
function lifted(drawing: Drawing, tones: Tones, draw: () => void) {
  drawing.group(`transform="translate(0 ${Math.round(drawing.height * -0.2)})"`, draw);
  drawing.cover(
    drawing.down([
      [0.5, tones.near, 0],
      [0.78, tones.near],
    ]),
  );
}

/** Where sports take place that would not be known elsewhere. */
const sceneOf: Partial<Record<Sport, Art['scene']>> = {
  Motorsport: 'road',
  'Ice hockey': 'arena',
  Snooker: 'arena',
  Fencing: 'arena',
};

/** Scenes that fill the middle of a picture. */
const filled = new Set<Art['scene']>([
  'arena',
  'stage',
  'kitchen',
  'studio',
  'space',
  'clouds',
  'glassworks',
]);

/** What tells of people as they are, or of none, has no cast. */
const withoutActors = /nature|wildlife|documentary|travel|kids|family|food|news|sport/i;

/** The art of a title in a ratio of width to height. */
export function keyArt(motif: Motif, use: Use, ratio: number): Drawing {
  const { art, title, genres, about, turn, sport } = motif;
  const drawing = canvasFor(ratio);
  const { width, height } = drawing;
  const tones = tonesOf(art.light, turn);
  const isCard = use === 'lettered' || use === 'still' || use === 'cover';
  const contest = isCard ? duelIn(motif) : undefined;
  if (contest) {
    duel(drawing, tones, contest, use === 'lettered');
    return drawing;
  }
  const subject = [title, ...genres, about, sport].join(' ');
  const scene = (sport && sceneOf[sport]) ?? art.scene;
  const cartoon = genres.includes('Kids') ? characterIn(`${title} ${motif.story}`) : undefined;
  const outdoors = athleteIn(title, sport);
  const isFilled = cartoon !== undefined || filled.has(scene);
  const layout = layoutFor({ ratio, use, isFilled, turn });
  const isActed = !cartoon && !sport && !withoutActors.test(subject) && !animalIn(title);
  const people = isActed ? layout.people : 0;
  const place: Place = {
    drawing,
    tones,
    dice: new Dice(`${turn} ${title}`),
    focus: layout.focus,
    isNight: art.light === 'night' || art.light === 'neon',
    isStormy: art.light === 'storm',
    isBackdrop: people > 0 || cartoon !== undefined || outdoors !== undefined,
    turn,
    sport,
    fighters: motif.fighters,
    subject,
  };

  const draw = () => scenes[scene](place);
  if (use === 'cover' && !isFilled && !place.isBackdrop) lifted(drawing, tones, draw);
  else draw();
  // A second person would make the picture of a crowded scene too heavy.
  if (people) cast(place, motif.story, drawing.weight > 6500 ? 1 : people);
  if (outdoors) athlete(place, outdoors);
  if (cartoon) {
    const size = height > width * 1.2 ? 700 : 560;
    const y = height * (ratio > 1.2 ? 0.5 : 0.54 + 0.1 * ratio);
    character(drawing, tones, cartoon, { x: width * layout.focus, y, size });
  }
  if (use === 'lettered') inscribe(drawing, motif, tones, layout);
  if (use === 'hero') shadeForWords(drawing, tones);
  return drawing;
}
