import type { Genre, Sport } from '../catalogue/genres';
import type { Art } from '../catalogue/model';
import { athlete, athleteIn } from './athlete';
import { cast } from './cast';
import { character, characterIn } from './character';
import { brightness, mix } from './colour';
import { animalIn } from './creature';
import { canvasFor, type Drawing } from './drawing';
import { duel, duelIn } from './duel';
import { drawInscription, type Inscription } from './inscription';
import { layoutFor, type Use } from './layout';
import { SeededRandom } from './random';
import type { SceneContext } from './scenery';
import { scenes } from './scenes/scenes';
import { type Tones, tonesOf } from './tones';

/** The data of a title that its pictures are drawn from. */
export interface Motif extends Inscription {
  /** The film or series that the title belongs to. All pictures of a story show the same people. */
  story: string;
  genres: readonly Genre[];
  /** The English description of the title. Words in it select what is drawn. */
  about: string;
  sport?: Sport;
  fighters?: SceneContext['fighters'];
  league?: string;
}

/**
 * Darkens the left half of a hero, so that white texts of clients are legible on it. Clients darken
 * this half as well, but not enough for bright pictures.
 */
function darkenForTexts(drawing: Drawing, tones: Tones) {
  const dark = mix(mix(tones.zenith, tones.near, 0.6), '#000000', 0.3);
  const strength = 0.32 + brightness(tones.horizon) * 0.5;
  drawing.cover(
    drawing.horizontalGradient([
      [0.1, dark, strength * 0.7],
      [0.3, dark, strength],
      [0.6, dark, strength * 0.9],
      [0.69, dark, strength / 2],
      [0.82, dark, 0],
    ]),
  );
}

/** Draws a scene higher up, because clients display texts on the lower half of a cover. */
function drawHigher(drawing: Drawing, tones: Tones, draw: () => void) {
  drawing.group(`transform="translate(0 ${Math.round(drawing.height * -0.2)})"`, draw);
  drawing.cover(
    drawing.verticalGradient([
      [0.5, tones.near, 0],
      [0.78, tones.near],
    ]),
  );
}

/** Scenes for sports that wouldn't be recognised in the scene from the catalogue. */
const sceneOfSport: Partial<Record<Sport, Art['scene']>> = {
  Motorsport: 'road',
  'Ice hockey': 'arena',
  Snooker: 'arena',
  Fencing: 'arena',
};

/**
 * Scenes whose main subject is in the middle of the picture, so that there is no space for people in
 * front.
 */
const scenesWithCentralSubject = new Set<Art['scene']>([
  'arena',
  'stage',
  'kitchen',
  'studio',
  'space',
  'clouds',
  'glassworks',
]);

/** Genres and topics whose pictures show no actors. */
const topicsWithoutCast = /nature|wildlife|documentary|travel|kids|family|food|news|sport/i;

/** Draws the picture of a title for this use. The ratio is width to height. */
export function keyArt(motif: Motif, use: Use, ratio: number): Drawing {
  const { art, title, genres, about, variant, sport } = motif;
  const drawing = canvasFor(ratio);
  const { width, height } = drawing;
  const tones = tonesOf(art.light, variant);
  const isCard = use === 'lettered' || use === 'still' || use === 'cover';
  const contest = isCard ? duelIn(motif) : undefined;
  if (contest) {
    duel(drawing, tones, contest, use === 'lettered');
    return drawing;
  }
  const subject = [title, ...genres, about, sport].join(' ');
  const scene = (sport && sceneOfSport[sport]) ?? art.scene;
  const cartoon = genres.includes('Kids') ? characterIn(`${title} ${motif.story}`) : undefined;
  const outdoors = athleteIn(title, sport);
  const isFilled = cartoon !== undefined || scenesWithCentralSubject.has(scene);
  const layout = layoutFor({ ratio, use, isFilled, variant });
  const hasCast = !cartoon && !sport && !topicsWithoutCast.test(subject) && !animalIn(title);
  const people = hasCast ? layout.people : 0;
  const context: SceneContext = {
    drawing,
    tones,
    random: new SeededRandom(`${variant} ${title}`),
    focus: layout.focus,
    isNight: art.light === 'night' || art.light === 'neon',
    isStormy: art.light === 'storm',
    isBackdrop: people > 0 || cartoon !== undefined || outdoors !== undefined,
    variant,
    sport,
    fighters: motif.fighters,
    subject,
  };

  const draw = () => scenes[scene](context);
  if (use === 'cover' && !isFilled && !context.isBackdrop) drawHigher(drawing, tones, draw);
  else draw();
  // Draw only one person in front of a scene with many details: the SVG would become too long.
  if (people) cast(context, motif.story, drawing.svgLength > 6500 ? 1 : people);
  if (outdoors) athlete(context, outdoors);
  if (cartoon) {
    const size = height > width * 1.2 ? 700 : 560;
    const y = height * (ratio > 1.2 ? 0.5 : 0.54 + 0.1 * ratio);
    character(drawing, tones, cartoon, { x: width * layout.focus, y, size });
  }
  if (use === 'lettered') drawInscription(drawing, motif, tones, layout);
  if (use === 'hero') darkenForTexts(drawing, tones);
  return drawing;
}
