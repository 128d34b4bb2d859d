/*
 * Puts a title or a logo on a finished scene. The area from the layout is darkened first, then the
 * logo or the typeset title is drawn over it. Boxes are fractions of the picture and are
 * multiplied by its width and height here.
 */
import type { Art } from '../catalogue/model';
import { brightness, mix } from './colour';
import type { Drawing, Stop } from './drawing';
import type { Layout } from './layout';
import { type FaceName, typeset } from './lettering';
import type { Tones } from './tones';

/** The title or logo on a picture. */
export interface Inscription {
  title: string;
  /**
   * A number that differs between neighbouring titles, so that they don't look alike. It selects the
   * font, the colours and the layout.
   */
  variant: number;
  art: Art;
  /** A logo that replaces the title. */
  logo?: Drawing;
}

/**
 * The variant selects from these lists by remainder, so changing the length or order of a list
 * changes the font of existing titles.
 */
const facesFor: Record<NonNullable<Art['lettering']>, readonly FaceName[]> = {
  serif: ['epic', 'novel'],
  sans: ['heavy', 'airy', 'plain'],
  condensed: ['tall', 'wide'],
  script: ['hand'],
};

/** The SVG length, in characters, above which the title gets a font with simpler outlines. */
const MAX_SVG_LENGTH = 14_500;

function darkenForTitle(
  drawing: Drawing,
  tones: Tones,
  { box: [left, , right, bottom], align }: Layout,
) {
  const dark = mix(tones.zenith, tones.near, 0.6);
  const fading = (stops: [place: number, opacity: number][]) =>
    stops.map(([place, opacity]): Stop => [place, dark, opacity]);
  // Centred or wide titles are darkened from the top down, others from their own side. A left box
  // ending at 0.47 fades from 0.82 at the edge to 0 at 0.59.
  const isAcross = align === 'middle' || right - left > 0.6;
  let paint = drawing.verticalGradient(
    fading([
      [0, 0.66],
      [bottom + 0.12, 0],
    ]),
  );
  if (!isAcross) {
    paint = drawing.horizontalGradient(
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

function drawTitle(
  drawing: Drawing,
  { title, art, variant }: Inscription,
  tones: Tones,
  layout: Layout,
) {
  const { width, height } = drawing;
  const { align, from } = layout;
  const [left, top, right, bottom] = layout.box;
  const choices = facesFor[art.lettering ?? 'sans'];
  // Variant 4 with the three `sans` faces gives 4 % 3 = 1, which is `airy`.
  const chosen = choices[variant % choices.length] ?? 'tall';
  const set = (face: FaceName) =>
    typeset(title, face, {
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
  // The limit counts everything drawn so far plus the title, so a detailed scene can change the
  // font of a short title too.
  const path = drawing.svgLength + wanted.length > MAX_SVG_LENGTH ? set('tall') : wanted;
  // The outline is defined once and used twice, for the shadow and the letters, so the long path
  // isn't repeated.
  const id = drawing.define((id) => `<path id="${id}" d="${path}"/>`);
  // An accent that is too dark to read on the darkened area is replaced with the glow colour.
  const accent = brightness(tones.accent) > 0.54 ? tones.accent : tones.glow;
  const colour = [accent, '#ffffff', tones.glow][variant % 3] ?? '#ffffff';
  drawing.add(`<use href="#${id}" x="5" y="7" fill="${tones.near}" opacity=".45"/>`);
  drawing.add(`<use href="#${id}" fill="${colour}"/>`);
}

function drawLogo(
  drawing: Drawing,
  logo: Drawing,
  { box: [left, top, right, bottom], align }: Layout,
) {
  const { width, height } = drawing;
  const [across, down] = [(right - left) * width, (bottom - top) * height];
  // A logo of 400 by 100 in an area of 600 by 300 could grow by 1.5, but is limited to 1.2. It
  // becomes 480 by 120, and `middle` leaves 60 on either side.
  const scale = Math.min(across / logo.width, down / logo.height, 1.2);
  const aside = { left: 0, middle: 0.5, right: 1 }[align];
  const x = left * width + (across - logo.width * scale) * aside;
  drawing.embed(logo, x, top * height + (down - logo.height * scale) / 2, scale);
}

/** Draws the title or the logo on a darkened part of the picture. */
export function drawInscription(drawing: Drawing, what: Inscription, tones: Tones, layout: Layout) {
  // Has to come first, or the gradient would cover the lettering as well.
  darkenForTitle(drawing, tones, layout);
  if (what.logo) drawLogo(drawing, what.logo, layout);
  else drawTitle(drawing, what, tones, layout);
}
