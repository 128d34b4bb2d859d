import type { Sport } from '../catalogue/genres';
import { mix } from './colour';
import { animalIn, creature } from './creature';
import type { Drawing } from './drawing';
import { type Figure, figure } from './figure';
import { box, circle, curve, lines, type Point } from './path';
import { SeededRandom } from './random';
import type { Tones } from './tones';

/** Everything that the functions for scenes need to know about a picture. */
export interface SceneContext {
  drawing: Drawing;
  tones: Tones;
  random: SeededRandom;
  /** The horizontal position of the main subject, from 0 (left) to 1 (right). */
  focus: number;
  isNight: boolean;
  isStormy: boolean;
  /**
   * Whether people, an athlete or a cartoon character are drawn in front. Most scenes then contain no
   * people themselves.
   */
  isBackdrop: boolean;
  /**
   * A number that differs between neighbouring titles, so that they get different views of the same
   * scene.
   */
  variant: number;
  sport?: Sport;
  /** The ids of the two fighters in the ring: the one in the red corner first. */
  fighters?: readonly number[];
  /** The title, genres, description and sport in one text. Words in it select what is drawn. */
  subject: string;
}

/** Returns the first view whose expression matches the subject. Without a match, `variant` selects one. */
export function viewOf<Name extends string>(
  { subject, variant }: SceneContext,
  views: Record<Name, RegExp | undefined>,
): Name {
  const names = Object.keys(views) as Name[];
  const named = names.find((name) => views[name]?.test(subject));
  return named ?? (names[variant % names.length] as Name);
}

/**
 * Returns the silhouette of the person in a scene, or of an animal if the subject mentions one. The
 * path is empty if the scene is only a backdrop.
 */
export function person({ isBackdrop, subject }: SceneContext, looks: Figure): string {
  if (isBackdrop) return '';
  const animal = animalIn(subject);
  return animal ? creature(animal, { ...looks, height: looks.height * 0.8 }) : figure(looks);
}

/**
 * Returns the colour of a dark object at a distance, from 0 (near the viewer) to 1 (at the horizon).
 */
export const distant = ({ horizon, sky, near }: Tones, distance: number) =>
  mix(near, mix(sky, horizon, 0.55), distance);

/** Draws a dark silhouette with one bright edge, as if lit from behind. */
export function silhouette({ drawing, tones }: SceneContext, path: string, light = tones.glow) {
  drawing.fill(path, light, 'transform="translate(-6-4)"');
  drawing.fill(path, drawing.verticalGradient([mix(tones.near, tones.sky, 0.3), tones.near]));
}

/**
 * Returns a function that returns the height of hills and valleys, from about -1 to 1, for a horizontal
 * position. The heights are the same in pictures of all widths.
 */
export function relief(seed: SeededRandom, octaves = 3) {
  const name = String(seed.next());
  const heightAt = (octave: number, index: number) =>
    new SeededRandom(`${name}/${octave}/${index}`).between(-1, 1);
  return (x: number) => {
    let [sum, weight] = [0, 1];
    for (let octave = 0; octave < octaves; octave++) {
      const position = x * 2 ** octave;
      const index = Math.floor(position);
      const part = position - index;
      const smooth = part * part * (3 - 2 * part);
      const [left, right] = [heightAt(octave, index), heightAt(octave, index + 1)];
      sum += (left + (right - left) * smooth) * weight;
      weight /= 2;
    }
    return sum / 1.75;
  };
}

/** Returns the path of the ground below an uneven line. */
export function ground(
  { drawing: { width, height } }: SceneContext,
  lineAt: (x: number) => number,
  step = 120,
  isSoft = true,
): string {
  const points: Point[] = [];
  for (let x = -step; x <= width + step; x += step) points.push([x, lineAt(x)]);
  return isSoft
    ? `${curve(points, '')}V${height}H${-step}z`
    : `${lines(points, '')}V${height}H${-step}z`;
}

export function sky({ drawing, tones }: SceneContext, horizon: number) {
  const part = horizon / drawing.height;
  drawing.cover(
    drawing.verticalGradient([
      [0, tones.zenith],
      [part * 0.55, tones.sky],
      [part, tones.horizon],
    ]),
  );
}

export function stars({ drawing, random }: SceneContext, depth: number, count = 60) {
  const chance = random.fork('stars');
  const paths = ['', ''];
  for (let index = 0; index < count; index++) {
    const [x, y] = [chance.next() * drawing.width, chance.next() ** 1.4 * depth];
    const size = chance.chance(0.15) ? 6 : 3;
    paths[index % 2] += `M${Math.round(x)} ${Math.round(y)}h${size}v${size}h-${size}z`;
  }
  drawing.fill(paths[0] ?? '', '#fff', 'opacity=".85"');
  drawing.fill(paths[1] ?? '', '#fff', 'opacity=".4"');
}

/** Draws the sun or the moon. For every fourth title, only its light is visible. */
export function orb(context: SceneContext, x: number, y: number, radius: number) {
  const { drawing, tones, isNight, variant } = context;
  const isHidden = variant % 4 === 3;
  drawing.glow(x, y, radius * (isHidden ? 8 : 5), tones.glow, isNight ? 0.4 : 0.75);
  if (!isHidden) drawing.fill(circle(x, y, radius), tones.glow);
}

/** Draws long, flat clouds that are lit from below. */
export function clouds(
  { drawing, tones, random }: SceneContext,
  top: number,
  bottom: number,
  count = 4,
) {
  const chance = random.fork('clouds');
  const paint = drawing.verticalGradient([
    [0, tones.glow, 0.5],
    [1, tones.horizon, 0.05],
  ]);
  let path = '';
  for (let index = 0; index < count; index++) {
    const y = top + ((bottom - top) * (index + chance.next())) / count;
    const x = chance.next() * drawing.width;
    const length = chance.between(260, 760);
    const height = length * chance.between(0.04, 0.08);
    const points: Point[] = [[x - length / 2, y]];
    for (let part = 1; part < 6; part++) {
      const arch = Math.sin((part / 6) * Math.PI);
      points.push([
        x - length / 2 + (length * part) / 6,
        y - height * arch * chance.between(0.7, 1.8),
      ]);
    }
    points.push([x + length / 2, y], [x, y + height * 0.25]);
    path += curve(points);
  }
  drawing.fill(path, paint);
}

/** Draws haze above a horizontal line, so that distant objects look paler. */
export function haze({ drawing, tones }: SceneContext, y: number, depth: number, strength = 0.7) {
  drawing.fill(
    box(0, y - depth, drawing.width, depth),
    drawing.verticalGradient([
      [0, tones.horizon, 0],
      [1, tones.horizon, strength],
    ]),
  );
}

export function rain({ drawing, tones, random }: SceneContext, count = 70) {
  const chance = random.fork('rain');
  let path = '';
  for (let index = 0; index < count; index++) {
    const length = chance.between(40, 120);
    const [x, y] = [chance.next() * drawing.width * 1.1, chance.next() * drawing.height];
    path += `M${Math.round(x)} ${Math.round(y)}l${-Math.round(length * 0.2)} ${Math.round(length)}`;
  }
  drawing.line(path, tones.glow, 2, 'opacity=".28"');
}
