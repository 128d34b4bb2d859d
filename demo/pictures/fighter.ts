/*
 * Makes the portraits of fighters in a few fixed views. The looks depend on the fighter's id
 * alone, while the view sets canvas, face size and background colour. The lookup happens at once,
 * but drawing waits until the picture's `draw` is called.
 */
import { fighterById } from '../catalogue/catalogue';
import { Drawing } from './drawing';
import type { Picture } from './picture';
import { type Person, personFor, portrait } from './portrait';
import { SeededRandom } from './random';
import { tonesOf } from './tones';

/**
 * The pictures of a fighter by name, with their size and background colour. "red" and "blue" are for
 * the fighters in these corners.
 */
const views: Record<string, { width: number; height: number; face: number; corner: string }> = {
  red: { width: 400, height: 1000, face: 330, corner: '#b3122b' },
  blue: { width: 400, height: 1000, face: 330, corner: '#1746b8' },
  profile: { width: 800, height: 800, face: 420, corner: '#3d4354' },
  wide: { width: 1280, height: 800, face: 440, corner: '#3d4354' },
};

/**
 * The id picks in turn: id 6 gives index 2, "bald".
 */
const haircuts: Person['hair'][] = ['cropped', 'short', 'bald', 'quiff'];
const hairColours = ['#1b1419', '#3a2018', '#0f0d14'] as const;

/** Returns the appearance of a fighter, which is the same in all pictures. */
export function fighterLooks(id: number): Person {
  // The properties after the spread replace those of `personFor`, so they must stay below it.
  const chance = new SeededRandom('fighters').fork(String(id));
  return {
    ...personFor(id),
    hair: haircuts[id % haircuts.length] ?? 'short',
    hairColour: chance.pick(hairColours),
    clothes: 'crew',
    hasBeard: chance.chance(0.5),
    hasGlasses: false,
    isMadeUp: false,
    frown: 5,
  };
}

export function fighterPicture(id: string, name: string): Picture | undefined {
  const fighter = fighterById(id);
  // Without `hasOwn`, a name such as "toString" would find an inherited member instead of a view.
  const view = Object.hasOwn(views, name) ? views[name] : undefined;
  if (!fighter || !view) return undefined;
  const { width, height, face, corner } = view;
  return {
    ratio: width / height,
    title: `${fighter.firstName} ${fighter.lastName}`,
    draw: () => {
      const drawing = new Drawing(width, height);
      drawing.cover(drawing.verticalGradient(['#0d0f16', corner, '#0d0f16']));
      drawing.glow(width / 2, height * 0.4, width * 0.7, '#ffffff', 0.3);
      portrait(drawing, tonesOf('night', fighter.id), {
        person: { ...fighterLooks(fighter.id), cloth: corner },
        x: width / 2,
        y: height * (name === 'wide' ? 0.45 : 0.38),
        height: face,
        light: name === 'blue' ? -1 : 1,
        tint: 0.12,
      });
      // Must cover the portrait, so it comes last. In a picture 1000 units high, the darkening
      // starts at 550 and reaches 95% at the bottom edge.
      const dark = drawing.verticalGradient([
        [0.55, '#0d0f16', 0],
        [1, '#0d0f16', 0.95],
      ]);
      drawing.cover(dark);
      return drawing;
    },
  };
}
