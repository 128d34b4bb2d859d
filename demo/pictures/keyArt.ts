import type { Art } from '../catalogue/model';
import { athlete, athleteIn } from './athlete';
import { cast } from './cast';
import { character, characterIn } from './character';
import { brightness, mix } from './colour';
import { animalIn } from './creature';
import { Dice } from './dice';
import { canvasFor, type Drawing, type Stop } from './drawing';
import { duel, duelIn } from './duel';
import { type Layout, layoutFor, type Use } from './layout';
import { type FaceName, letter } from './lettering';
import type { Place } from './place';
import { scenes } from './scenes/scenes';
import { type Tones, tonesOf } from './tones';

/** What a picture is drawn from. */
export interface Motif {
  title: string;
  /** The story that it belongs to: all pictures of one story show the same people. */
  story: string;
  /** Counts the titles, so that neighbours look different. */
  turn: number;
  art: Art;
  /** What the title is about, in words. */
  about: string;
  sport?: string;
  fighters?: Place['fighters'];
  league?: string;
  /** Stands where the title would. */
  logo?: Drawing;
}

const facesFor: Record<NonNullable<Art['lettering']>, readonly FaceName[]> = {
  serif: ['epic', 'novel'],
  sans: ['heavy', 'airy', 'plain'],
  condensed: ['tall', 'wide'],
  script: ['hand'],
};

/** Where long letters would make a picture longer than this, the title is set in the plainest face. */
const HEAVIEST = 14_500;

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

/** Darkens the side on which the title stands. */
function shade(drawing: Drawing, tones: Tones, { box: [left, top, right, bottom], align }: Layout) {
  const dark = mix(tones.zenith, tones.near, 0.6);
  const fading = (stops: [place: number, opacity: number][]) =>
    stops.map(([place, opacity]): Stop => [place, dark, opacity]);
  const isBelow = top > 0.5;
  const isAcross = align === 'middle' || isBelow || right - left > 0.6;
  let paint = drawing.down(
    fading([
      [0, 0.66],
      [bottom + 0.12, 0],
    ]),
  );
  if (isBelow)
    paint = drawing.down(
      fading([
        [top - 0.25, 0],
        [top + 0.05, 0.62],
        [1, 0.82],
      ]),
    );
  if (!isAcross) {
    paint = drawing.across(
      fading(
        align === 'left'
          ? [
              [0, 0.82],
              [right + 0.12, 0],
            ]
          : [
              [left - 0.12, 0],
              [1, 0.82],
            ],
      ),
    );
  }
  drawing.cover(paint);
}

function lettering(drawing: Drawing, { title, art, turn }: Motif, tones: Tones, layout: Layout) {
  const { width, height } = drawing;
  const { align, from } = layout;
  const [left, top, right, bottom] = layout.box;
  const choices = facesFor[art.lettering ?? 'sans'];
  const chosen = choices[turn % choices.length] ?? 'tall';
  const set = (face: FaceName) =>
    letter(title, face, {
      x: left * width,
      y: top * height,
      width: (right - left) * width,
      height: (bottom - top) * height,
      largest: 330,
      isJustified: face === 'heavy' || face === 'tall',
      align,
      from,
    }).path;
  const wanted = set(chosen);
  const path = drawing.weight + wanted.length > HEAVIEST ? set('tall') : wanted;
  const id = drawing.define((id) => `<path id="${id}" d="${path}"/>`);
  const accent = brightness(tones.accent) > 0.54 ? tones.accent : tones.glow;
  const colour = [accent, '#ffffff', tones.glow][turn % 3] ?? '#ffffff';
  drawing.mark(`<use href="#${id}" x="5" y="7" fill="${tones.near}" opacity=".45"/>`);
  drawing.mark(`<use href="#${id}" fill="${colour}"/>`);
}

function inlaid(
  drawing: Drawing,
  logo: Drawing,
  { box: [left, top, right, bottom], align }: Layout,
) {
  const { width, height } = drawing;
  const [across, down] = [(right - left) * width, (bottom - top) * height];
  const scale = Math.min(across / logo.width, down / logo.height, 1.2);
  const aside = { left: 0, middle: 0.5, right: 1 }[align];
  const x = left * width + (across - logo.width * scale) * aside;
  drawing.inlay(logo, x, top * height + (down - logo.height * scale) / 2, scale);
}

/** Where sports take place that would not be known elsewhere. */
const sceneOf: Record<string, Art['scene'] | undefined> = {
  Motorsport: 'road',
  'Ice hockey': 'arena',
  Snooker: 'arena',
  Fencing: 'arena',
};

/** Scenes that fill the middle of a picture. */
const filled = new Set<Art['scene']>(['arena', 'stage', 'kitchen', 'studio', 'space']);

const forChildren = /\b(kids|children|family)\b/i;
const withoutActors = /nature|wildlife|documentary|travel|kids|family|food|news|sport/i;

/** The art of a title in a ratio of width to height. */
export function keyArt(motif: Motif, use: Use, ratio: number): Drawing {
  const { art, title, about, turn, sport = '' } = motif;
  const drawing = canvasFor(ratio);
  const { width, height } = drawing;
  const tones = tonesOf(art.light, turn);
  const isCard = use === 'lettered' || use === 'still';
  const contest = isCard ? duelIn(title, sport, motif.league) : undefined;
  if (contest) {
    duel(drawing, tones, contest, use === 'lettered');
    return drawing;
  }
  const scene = sceneOf[sport] ?? art.scene;
  const hero = forChildren.test(about) ? characterIn(`${title} ${motif.story}`) : undefined;
  const player = athleteIn(sport, title);
  const isFilled = hero !== undefined || filled.has(scene);
  const layout = layoutFor({ ratio, use, isFilled, turn });
  const isActed = !hero && !sport && !withoutActors.test(about) && !animalIn(title);
  const people = isActed ? layout.people : 0;
  const place: Place = {
    drawing,
    tones,
    dice: new Dice(`${turn} ${title}`),
    focus: layout.focus,
    isNight: art.light === 'night' || art.light === 'neon',
    isStormy: art.light === 'storm',
    isBackdrop: people > 0 || hero !== undefined || player !== undefined,
    turn,
    sport,
    fighters: motif.fighters,
    subject: `${title} ${about} ${sport}`,
  };

  scenes[scene](place);
  // A second person would make the picture of a crowded scene too heavy.
  if (people) cast(place, motif.story, drawing.weight > 6500 ? 1 : people);
  if (player) athlete(place, player);
  if (hero) {
    const size = height > width * 1.2 ? 700 : 560;
    const y = height * (ratio > 1.2 ? 0.5 : 0.54 + 0.1 * ratio);
    character(drawing, tones, hero, { x: width * layout.focus, y, size });
  }
  if (use === 'lettered') {
    shade(drawing, tones, layout);
    if (motif.logo) inlaid(drawing, motif.logo, layout);
    else lettering(drawing, motif, tones, layout);
  }
  if (use === 'hero') shadeForWords(drawing, tones);
  return drawing;
}
