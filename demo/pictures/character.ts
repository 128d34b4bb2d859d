/*
 * Draws cartoon characters for children's pictures and finds the one that suits a text. A caller
 * first asks for a drawing function by text, then passes it on to be placed, scaled and lit. The
 * figures are built from layers around the origin, back to front, so the order of the calls inside
 * each one decides what covers what. Some share helpers for eyes, mouth and cheeks; those that
 * look sideways or sleep have their own.
 */
import { mix } from './colour';
import type { Drawing } from './drawing';
import { circle, lines, type Point } from './path';
import type { Tones } from './tones';

interface Character {
  /**
   * The list is searched from the top and the first match wins, so "The Sleepy Dragon" gives the
   * dragon, not the moon. Except for "bed", the words also match inside longer ones: "asleep"
   * counts, "bedroom" doesn't. Don't add the "g" flag: `test` would then remember its position
   * between calls.
   */
  words: RegExp;
  /**
   * Gets called detached from its entry in the list, so it must not use `this`. Only the robot
   * reads the tones, for its accent colour; the others have fixed colours.
   */
  draw: (drawing: Drawing, tones: Tones) => void;
}

/** Draws two round eyes that look to the side, and a smiling mouth below them. */
function face(drawing: Drawing, y: number, apart: number, size: number, smile = 14) {
  // The whites come first, then the pupils, shifted left by a quarter of the eye's size, then the
  // small highlights, which must come last to be visible on the pupils.
  drawing.fill(circle(-apart, y, size) + circle(apart, y, size), '#ffffff');
  drawing.fill(
    circle(-apart - size * 0.25, y + 1, size * 0.55) +
      circle(apart - size * 0.25, y + 1, size * 0.55),
    '#1a1220',
  );
  drawing.fill(
    circle(-apart - size * 0.05, y - size * 0.25, size * 0.18) +
      circle(apart - size * 0.05, y - size * 0.25, size * 0.18),
    '#ffffff',
  );
  // The curve starts at `-smile` and ends `smile * 2` further right, so it is centred on x 0. Its
  // control point lies `smile` below the ends, so the mouth sinks by half of that: 7 units for the
  // default of 14.
  drawing.line(
    `M${-smile} ${Math.round(y + size * 1.5)}q${smile} ${smile} ${smile * 2} 0`,
    '#1a1220',
    4.5,
    'stroke-linecap="round"',
  );
}

/**
 * `x` is the distance of each cheek from the middle, not a position.
 */
const blush = (drawing: Drawing, x: number, y: number) =>
  drawing.fill(circle(-x, y, 10) + circle(x, y, 10), '#ff6f7d', 'opacity=".45"');

/**
 * Returns a zigzag around the origin, with angles in radians. Even points lie on the inner radius
 * and odd ones on the outer, and the loop includes `count * 2`, so the row both starts and ends on
 * the inner radius: 15 spikes take 31 points.
 */
const spikes = (count: number, from: number, to: number, inner: number, outer: number): string => {
  const points: Point[] = [];
  for (let index = 0; index <= count * 2; index++) {
    const angle = from + ((to - from) * index) / (count * 2);
    const reach = index % 2 ? outer : inner;
    points.push([Math.cos(angle) * reach, Math.sin(angle) * reach]);
  }
  return lines(points);
};

/**
 * The main characters of films for children. Each one is about 200 units wide and high, with its centre
 * at the origin.
 */
const characters: readonly Character[] = [
  {
    words: /turnip|vegetable/i,
    draw(drawing) {
      drawing.fill(
        'M-40-20L-132 78Q-60 60 0 92Q60 60 132 78L40-20Z',
        drawing.verticalGradient(['#e2382f', '#8e1626']),
      );
      drawing.fill(
        'M0-62C-30-140-70-120-62-92C-96-104-96-66-60-66C-30-60-10-54 0-50C10-54 30-60 60-66C96-66 96-104 62-92C70-120 30-140 0-62Z',
        drawing.verticalGradient(['#7fc84a', '#2f7a38']),
      );
      drawing.fill(
        'M0-62C72-66 92-14 70 32C52 68 20 74 0 118C-20 74-52 68-70 32C-92-14-72-66 0-62Z',
        drawing.verticalGradient([
          [0, '#b0428f'],
          [0.3, '#d87fb4'],
          [0.55, '#fff3e2'],
          [1, '#e8cfae'],
        ]),
      );
      drawing.fill('M-80-18Q0-34 80-18L76 14Q0-2-76 14Z', '#23335e');
      face(drawing, -3, 27, 18);
    },
  },
  {
    words: /dragon|ember/i,
    draw(drawing) {
      drawing.fill(
        'M-46-6C-110-90-150-60-160-24L-128-30L-130 4L-100-8L-92 26ZM46-6C110-90 150-60 160-24L128-30L130 4L100-8L92 26Z',
        drawing.verticalGradient(['#f7a13c', '#b83a2a']),
      );
      drawing.fill(
        'M60 84C120 90 140 60 130 28L150 34L134 0L108 22L120 28C124 52 104 66 60 56Z',
        '#3f9c6a',
      );
      drawing.fill('M-54-64L-62-108L-30-84ZM54-64L62-108L30-84ZM-14-88L0-118L14-88Z', '#f7c648');
      // The body comes after the wings, tail and horns to hide where they are attached.
      drawing.fill(
        'M0-92C60-92 76-50 64-14C92 24 80 104 0 106C-80 104-92 24-64-14C-76-50-60-92 0-92Z',
        drawing.verticalGradient(['#7fdc8c', '#2f8a62']),
      );
      drawing.fill('M0 6C40 6 48 92 0 98C-48 92-40 6 0 6Z', '#f8e6a8');
      face(drawing, -44, 28, 20, 16);
      blush(drawing, 50, -18);
    },
  },
  {
    words: /submarine|whale/i,
    draw(drawing) {
      drawing.fill('M110 0L166-44V44Z', '#d9822b');
      drawing.fill('M-14-80V-118H46V-104H6V-80Z', '#c98a22');
      drawing.fill('M-46-54H34V-84H-46Z', '#e2a32f');
      drawing.fill(
        'M-130 0C-130-70 90-80 124 0C90 80-130 70-130 0Z',
        drawing.verticalGradient(['#ffd84d', '#e07f1f']),
      );
      drawing.line('M-108 34Q0 66 104 30', '#9a4a14', 5);
      drawing.fill(circle(-62, -4, 34) + circle(18, -4, 28), '#8a4718');
      drawing.fill(
        circle(-62, -4, 26) + circle(18, -4, 20),
        drawing.verticalGradient(['#c8f5ff', '#48b6d6']),
      );
      // Eyes and mouth are centred on the larger window at x -62. `face` can't draw them, since it
      // places everything around x 0.
      drawing.fill(circle(-73, -4, 7) + circle(-51, -4, 7), '#1a1220');
      drawing.line('M-70 9q8 8 16 0', '#1a1220', 4);
      drawing.line(
        `${circle(-150, -60, 9)}${circle(-172, -98, 14)}${circle(-140, -128, 7)}`,
        '#ffffff',
        4,
        'opacity=".7"',
      );
    },
  },
  {
    words: /hedgehog/i,
    draw(drawing) {
      // Since y points down, the angles run from the lower left over the top to the lower right.
      // About a quarter of the circle stays free of spikes at the bottom, where the feet go.
      drawing.fill(spikes(15, 2.4, 7.1, 92, 128), drawing.verticalGradient(['#8a5a34', '#3f2416']));
      drawing.fill(
        'M-20-56C40-70 84-20 66 40C50 84-50 88-78 50C-96 44-122 36-124 22C-118 8-96 8-84 0C-76-34-52-52-20-56Z',
        drawing.verticalGradient(['#fbe0b8', '#dba871']),
      );
      drawing.fill(circle(-122, 20, 12), '#1a1220');
      drawing.fill('M-70-40C-30-80 40-70 66-22L52-16C20-50-24-54-58-24Z', '#d8342c');
      drawing.fill(circle(-46, -2, 17), '#fff');
      drawing.fill(circle(-52, -1, 9), '#1a1220');
      drawing.line('M-92 40q16 14 34 4', '#1a1220', 4.5, 'stroke-linecap="round"');
      drawing.fill(circle(-40, 92, 15) + circle(34, 92, 15), '#5a3520');
    },
  },
  {
    words: /robot|button/i,
    draw(drawing, tones) {
      drawing.line(
        'M0-84V-116M-70 30Q-112 40-106 82M70 30Q112 20 118-20',
        '#8794a3',
        11,
        'stroke-linecap="round"',
      );
      drawing.fill(circle(0, -120, 12), tones.accent);
      drawing.fill(
        'M-66-84H66Q84-84 84-66V10Q84 26 66 26H-66Q-84 26-84 10V-66Q-84-84-66-84Z',
        drawing.verticalGradient(['#f4f7fa', '#a9b8c6']),
      );
      drawing.fill('M-52 30H52L44 104H-44Z', drawing.verticalGradient(['#c3d0db', '#6f8193']));
      // The dark panel is 18 units smaller than the head on every side, which leaves an even frame
      // around the glowing eyes and mouth.
      drawing.fill(
        'M-56-66H56Q66-66 66-56V0Q66 8 56 8H-56Q-66 8-66 0V-56Q-66-66-56-66Z',
        '#1b2a3a',
      );
      drawing.fill(circle(-27, -32, 14) + circle(27, -32, 14), '#7df0e0');
      drawing.line('M-12-6q12 9 24 0', '#7df0e0', 5, 'stroke-linecap="round"');
      drawing.fill(circle(0, 62, 12), tones.accent);
      drawing.fill('M-40 104H-8V120H-40ZM8 104H40V120H8Z', '#4c5a68');
    },
  },
  {
    words: /moon|planet|sleep|\bbed\b/i,
    draw(drawing) {
      drawing.fill(circle(0, 0, 112), drawing.verticalGradient(['#fff6cf', '#f3c25e']));
      drawing.fill(
        circle(-62, -46, 16) + circle(54, 60, 20) + circle(66, -52, 10) + circle(-48, 66, 9),
        '#d99b3c',
        'opacity=".35"',
      );
      // One path holds three arcs that sag in the middle: two closed eyes, centred on x -36 and
      // 36, and the mouth between them.
      drawing.line(
        'M-52-6q16 16 32 0M20-6q16 16 32 0M-16 36q16 12 32 0',
        '#3b2550',
        6,
        'stroke-linecap="round"',
      );
      blush(drawing, 62, 20);
      drawing.fill(
        'M-100-50C-70-120 40-150 96-64C110-90 140-80 146-40C120-50 112-40 104-20C60-70-40-90-100-50Z',
        drawing.horizontalGradient(['#5b6fd8', '#2f3a93']),
      );
      drawing.fill(circle(146, -32, 15), '#ffffff');
    },
  },
];

/**
 * Returns the function that draws the character that a text mentions, such as "dragon". Returns
 * undefined if there is none.
 */
export const characterIn = (text: string): Character['draw'] | undefined =>
  characters.find(({ words }) => words.test(text))?.draw;

/**
 * Puts a character with its centre at `x`, `y`. Dividing by 220 instead of 200 leaves a small
 * margin: a size of 440 gives a scale of 2, so a figure of 200 units becomes 400 wide.
 */
export function character(
  drawing: Drawing,
  tones: Tones,
  draw: Character['draw'],
  { x, y, size }: { x: number; y: number; size: number },
) {
  const scale = (size / 220).toFixed(2);
  // The glow has to stay outside the group: it takes positions on the canvas and is cropped to the
  // canvas size, which would be wrong in the moved and scaled coordinates of the group.
  drawing.glow(x, y, size * 1.1, mix(tones.glow, tones.horizon, 0.2), 0.8);
  drawing.group(`transform="translate(${Math.round(x)} ${Math.round(y)}) scale(${scale})"`, () =>
    draw(drawing, tones),
  );
}
