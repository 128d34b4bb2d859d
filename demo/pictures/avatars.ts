import type { Art } from '../catalogue/model';
import { Drawing } from './drawing';
import { circle } from './path';
import type { Picture } from './picture';
import { personFor, portrait } from './portrait';
import { tonesOf } from './tones';

const COUNT = 24;
const lights: readonly Art['light'][] = ['dusk', 'day', 'neon', 'dawn', 'day', 'night', 'dawn'];

/** Returns the avatar with this number for a viewer's profile. The numbers start at 1. */
export function avatar(name: string): Picture | undefined {
  const number = Number(name);
  if (!/^\d+$/.test(name) || number < 1 || number > COUNT) return undefined;
  return {
    ratio: 1,
    draw: () => {
      const drawing = new Drawing(600, 600);
      const tones = tonesOf(lights[number % lights.length] ?? 'day', number * 3);
      drawing.cover(drawing.verticalGradient([tones.sky, tones.horizon]));
      drawing.fill(circle(300, 270, 225), tones.glow, 'opacity=".35"');
      portrait(drawing, tones, {
        person: personFor(number),
        x: 300,
        y: 300,
        height: 330,
        light: number % 2 ? 1 : -1,
        tint: 0.1,
      });
      return drawing;
    },
  };
}
