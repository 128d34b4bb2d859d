import type { Sport } from '../catalogue/genres';
import { brightness, mix } from './colour';
import { crest, shirtColoursOf } from './crests';
import type { Drawing } from './drawing';
import { typeset } from './lettering';
import { circle, lines } from './path';
import { type Person, personFor, portrait } from './portrait';
import { hashOf } from './random';
import type { Tones } from './tones';

interface Match {
  title: string;
  sport?: Sport;
  league?: string;
}

/** The two opponents that a title names, as in "Cup Final: Bears v Gulls". */
export interface Duel {
  sides: readonly [string, string];
  /** Whether the opponents are teams, which are drawn as crests. Single athletes are drawn as faces. */
  isOfTeams: boolean;
  league: string;
}

const teamSports: (Sport | undefined)[] = ['Basketball', 'Football', 'Ice hockey', 'Rugby'];

export function duelIn({ title, sport, league = '' }: Match): Duel | undefined {
  // Return nothing for fights: their pictures show two fighters in the ring instead.
  if (sport === 'Mixed martial arts') return undefined;
  const [, left, right] = /(?:^|: )([^:]+?) v (.+)$/.exec(title) ?? [];
  return left && right
    ? { sides: [left, right], isOfTeams: teamSports.includes(sport), league }
    : undefined;
}

/** Returns the shirt colours of both sides. The second side gets others if both would be the same. */
function shirtColours([first, second]: Duel['sides']) {
  const home = shirtColoursOf(first);
  const away = shirtColoursOf(second);
  return [home, home === away ? shirtColoursOf(second, 1) : away] as const;
}

/**
 * Returns the appearance of an athlete: without headwear and glasses, and with dark instead of light
 * hair.
 */
function opponentFrom(side: string): Person {
  const person = personFor(hashOf(side));
  const isCovered = /hat|hood|beanie/.test(person.hair);
  return {
    ...person,
    hair: isCovered ? 'cropped' : person.hair,
    hairColour: brightness(person.hairColour) > 0.6 ? '#3a2018' : person.hairColour,
    clothes: 'crew',
    hasGlasses: false,
  };
}

/** Draws the two opponents next to each other, each one on a background in its colour. */
export function duel(drawing: Drawing, tones: Tones, contest: Duel, isNamed: boolean) {
  const { sides, isOfTeams, league } = contest;
  const { width, height } = drawing;
  const isTall = height > width;
  const middle = width / 2;
  const lean = isTall ? width * 0.05 : height * 0.12;
  const border = (y: number) => middle + lean - (2 * lean * y) / height;
  const halves = [0, width].map((edge) =>
    lines([
      [edge, 0],
      [border(0), 0],
      [border(height), height],
      [edge, height],
    ]),
  );
  // Leave space for the texts of clients: a date at the top of a wide card, the title at the bottom.
  const level = isTall ? 0.35 : 0.41;
  const y = height * level;
  const places = [0.26, 0.74].map((part) => part * width);
  const worn = shirtColours(sides);

  sides.forEach((side, index) => {
    const shirts = worn[index] ?? shirtColoursOf(side);
    const [colour] = shirts;
    const x = places[index] ?? middle;
    const half = halves[index] ?? '';
    drawing.fill(
      half,
      drawing.verticalGradient([
        mix(colour, tones.glow, 0.1),
        mix(colour, tones.near, 0.4),
        tones.near,
      ]),
    );
    drawing.clip(half, () => {
      drawing.glow(x, y, 520, mix(colour, '#ffffff', 0.55), 0.6);
      let rays = '';
      for (const angle of [-0.9, -0.35, 0.2, 0.75]) {
        rays += lines([
          [x, y],
          [x + Math.sin(angle) * 1400 - 60, y - Math.cos(angle) * 1400],
          [x + Math.sin(angle) * 1400 + 110, y - Math.cos(angle) * 1400],
        ]);
      }
      drawing.fill(rays, '#ffffff', 'opacity=".08"');
      if (isOfTeams) return;
      const person = { ...opponentFrom(side), cloth: colour };
      const tall = isTall ? 400 : 330;
      portrait(drawing, tones, { person, x, y, height: tall, light: index ? 1 : -1, tint: 0.1 });
    });
    if (isOfTeams) crest(drawing, side, shirts, { x, y, size: isTall ? 420 : 330 });
  });
  drawing.line(
    `M${Math.round(border(height * 0.12))} ${Math.round(height * 0.12)}L${Math.round(border(height))} ${height}`,
    '#ffffff',
    7,
    'opacity=".8"',
  );
  if (!isOfTeams) {
    drawing.cover(
      drawing.verticalGradient([
        [level + 0.05, tones.near, 0],
        [level + 0.31, tones.near, 0.8],
        // Fade to the foreground colour where the portraits end below the shoulders.
        [level + 0.48, tones.near],
      ]),
    );
  }

  const sign = typeset('v', 'tall', {
    x: border(y) - 50,
    y: y - 34,
    width: 100,
    height: 68,
    align: 'middle',
    largest: 96,
  });
  drawing.fill(circle(border(y), y, 68), tones.near);
  const names = sides.map((side, index) =>
    typeset(side, 'tall', {
      x: (places[index] ?? middle) - width * 0.21,
      y: height * (level + 0.22),
      width: width * 0.42,
      height: isTall ? 200 : 124,
      align: 'middle',
      largest: 134,
      from: 'top',
    }),
  );
  const above = typeset(league, 'wide', {
    x: width * 0.1,
    y: height * 0.05,
    width: width * 0.8,
    height: 44,
    align: 'middle',
    largest: 58,
    isOneLine: true,
  });
  const written = isNamed ? [sign, ...names, above] : [sign];
  drawing.fill(written.map(({ path }) => path).join(''), '#ffffff');
}
