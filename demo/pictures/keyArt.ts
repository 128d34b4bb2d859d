import type { Art } from '../catalogue/model';
import { mix } from './colour';
import { Dice, hashOf } from './dice';
import { Drawing } from './drawing';
import { type FaceName, letter, type Space } from './lettering';
import type { Place } from './place';
import { castFor, portrait } from './portrait';
import { scenes } from './scenes/scenes';
import { type Tones, tonesOf } from './tones';

/** What a picture is drawn from. */
export interface Motif {
  id: number;
  title: string;
  art: Art;
  /** What the title is about, in words. */
  about: string;
  /** Carries the title as lettering; a still from an episode does not. */
  isLettered: boolean;
}

export type Format = 'wide' | 'poster' | 'background';

/** The short side of every drawing; the long one follows from the ratio that is asked for. */
const SHORT = 1080;

interface Layout {
  /** Where the subject is. */
  focus: number;
  text: Omit<Space, 'x' | 'y' | 'width' | 'height'> & {
    /** Left, top, right and bottom edge, in parts of the picture. */
    box: readonly [left: number, top: number, right: number, bottom: number];
  };
  people: 0 | 1 | 2;
}

const layout = (
  focus: number,
  box: Layout['text']['box'],
  align: Space['align'],
  people: Layout['people'] = 0,
  from: Space['from'] = 'middle',
): Layout => ({ focus, people, text: { box, align, from } });

/** Clients lay their own texts over the lower third of a card and badges over its top right corner. */
const layouts: Record<'wide' | 'tall', readonly [Layout, ...Layout[]]> = {
  wide: [
    layout(0.7, [0.055, 0.16, 0.47, 0.68], 'left'),
    layout(0.74, [0.055, 0.16, 0.5, 0.68], 'left', 1),
    layout(0.5, [0.12, 0.1, 0.88, 0.42], 'middle', 0, 'top'),
    layout(0.28, [0.53, 0.2, 0.945, 0.7], 'right'),
    layout(0.7, [0.05, 0.16, 0.42, 0.68], 'left', 2),
    layout(0.66, [0.055, 0.16, 0.47, 0.68], 'left'),
    layout(0.25, [0.5, 0.2, 0.945, 0.7], 'right', 1),
  ],
  tall: [
    layout(0.5, [0.08, 0.05, 0.92, 0.27], 'middle', 0, 'top'),
    layout(0.5, [0.08, 0.7, 0.92, 0.93], 'middle', 1, 'bottom'),
    layout(0.5, [0.08, 0.72, 0.92, 0.94], 'middle', 0, 'bottom'),
    layout(0.56, [0.08, 0.06, 0.8, 0.3], 'left', 0, 'top'),
    layout(0.5, [0.08, 0.7, 0.92, 0.93], 'middle', 2, 'bottom'),
  ],
};

const facesFor: Record<NonNullable<Art['lettering']>, readonly FaceName[]> = {
  serif: ['epic', 'novel'],
  sans: ['heavy', 'airy', 'plain'],
  condensed: ['tall', 'wide'],
  script: ['hand'],
};

/** Longer outlines make a picture heavy: such a title is set in the plainest face. */
const LONGEST_OUTLINE = 5200;

function lettering(drawing: Drawing, motif: Motif, tones: Tones, text: Layout['text']) {
  const { width, height } = drawing;
  const [left, top, right, bottom] = text.box;
  const space: Space = {
    ...text,
    x: left * width,
    y: top * height,
    width: (right - left) * width,
    height: (bottom - top) * height,
    largest: 330,
  };
  const choices = facesFor[motif.art.lettering ?? 'sans'];
  const name = choices[motif.id % choices.length] ?? 'tall';
  const isJustified = name === 'heavy' || name === 'tall';
  let block = letter(motif.title, name, { ...space, isJustified });
  if (block.path.length > LONGEST_OUTLINE)
    block = letter(motif.title, 'tall', { ...space, isJustified });
  const id = drawing.define((id) => `<path id="${id}" d="${block.path}"/>`);
  drawing.mark(`<use href="#${id}" x="5" y="7" fill="${tones.near}" opacity=".45"/>`);
  const colour = motif.id % 3 === 0 ? tones.accent : motif.id % 3 === 1 ? '#ffffff' : tones.glow;
  drawing.mark(`<use href="#${id}" fill="${colour}"/>`);
}

/** Darkens the side on which the lettering stands. */
function shadeFor(
  drawing: Drawing,
  tones: Tones,
  { box: [left, top, right, bottom] }: Layout['text'],
) {
  const dark = mix(tones.zenith, tones.near, 0.6);
  if (right - left > 0.6) {
    const isTop = top < 1 - bottom;
    const [from, to] = [0.82, 0] as const;
    drawing.cover(
      drawing.down(
        isTop
          ? [
              [0, dark, from * 0.8],
              [bottom + 0.12, dark, to],
            ]
          : [
              [top - 0.25, dark, to],
              [top + 0.05, dark, from * 0.75],
              [1, dark, from],
            ],
      ),
    );
    return;
  }
  drawing.cover(
    drawing.across(
      left < 1 - right
        ? [
            [0, dark, 0.8],
            [right + 0.12, dark, 0],
          ]
        : [
            [left - 0.12, dark, 0],
            [1, dark, 0.8],
          ],
    ),
  );
}

/** The people of the story, in front of its scene. */
function cast(place: Place, motif: Motif, count: 1 | 2) {
  const { drawing, tones, dice, focus } = place;
  const { width, height } = drawing;
  drawing.cover(
    drawing.down([
      [0, tones.zenith, 0.25],
      [0.5, tones.sky, 0.3],
      [1, tones.near, 0.75],
    ]),
  );
  const isTall = height > width;
  const light = focus > 0.5 ? 1 : -1;
  const tint = place.isNight ? 0.5 : dice.for('tint').between(0.2, 0.45);
  const tall = isTall ? (count === 1 ? 620 : 500) : count === 1 ? 600 : 470;
  const eyes = isTall ? height * 0.36 : height * 0.47;
  const x = width * focus;
  drawing.glow(x, eyes, tall * 1.3, tones.horizon, 0.7);
  if (count === 2) {
    const aside = isTall ? 210 : 230;
    portrait(drawing, tones, {
      person: castFor(dice, hashOf(motif.title) + 1),
      x: x + light * aside,
      y: eyes - 40,
      height: tall * 0.86,
      light,
      tint: tint + 0.2,
    });
    portrait(drawing, tones, {
      person: castFor(dice, hashOf(motif.title)),
      x: x - light * aside * 0.75,
      y: eyes + 50,
      height: tall,
      light,
      tint,
    });
    return;
  }
  portrait(drawing, tones, {
    person: castFor(dice, hashOf(motif.title)),
    x,
    y: eyes,
    height: tall,
    light,
    tint,
  });
}

/** Scenes that have people of their own in them. */
const peopled = new Set<Art['scene']>(['arena', 'stage', 'kitchen', 'studio', 'space']);
const wild = /nature|wildlife|animal|documentary|travel|kids|family|food|news/i;

/** The art of a title in the format and the ratio (width to height) that are asked for. */
export function keyArt(motif: Motif, format: Format, ratio: number): Drawing {
  const drawing =
    ratio >= 1
      ? new Drawing(Math.round(SHORT * ratio), SHORT)
      : new Drawing(SHORT, Math.round(SHORT / ratio));
  const { id, art } = motif;
  const tones = tonesOf(art.light, id);
  const choices = layouts[ratio > 1.2 ? 'wide' : 'tall'];
  const chosen = choices[id % choices.length] ?? choices[0];
  const focus =
    format === 'background'
      ? 0.7
      : motif.isLettered
        ? chosen.focus
        : ([0.5, 0.64, 0.36][id % 3] ?? 0.5);
  const hasCast = chosen.people > 0 && !peopled.has(art.scene) && !wild.test(motif.about);
  const place: Place = {
    drawing,
    tones,
    dice: new Dice(`${id} ${motif.title}`),
    focus,
    isNight: art.light === 'night' || art.light === 'neon',
    isStormy: art.light === 'storm',
    isBackdrop: hasCast,
    turn: id,
    subject: `${motif.title} ${motif.about}`,
  };
  scenes[art.scene](place);
  if (hasCast && chosen.people) cast(place, motif, chosen.people);
  if (format !== 'background' && motif.isLettered) {
    shadeFor(drawing, tones, chosen.text);
    lettering(drawing, motif, tones, chosen.text);
  }
  return drawing;
}
