/*
 * Draws the crests of teams, with everything about them derived from the team's name, so a team
 * looks the same wherever its crest appears. One hash of the name picks the colours, shield,
 * pattern and typeface. The crest can be drawn into a larger picture or returned as a picture of
 * its own.
 */
import { teamById } from '../catalogue/fixtures/teams';
import { Drawing } from './drawing';
import { typeset } from './lettering';
import { box, circle, lines } from './path';
import { fixedPicture, type Picture } from './picture';
import { hashOf } from './random';

/**
 * Each pair is the ground colour and the colour of the markings. `duel` compares pairs by
 * identity, so hand out these arrays themselves, not copies.
 */
const colours = [
  ['#c8102e', '#ffffff'],
  ['#0b3d91', '#f4b41a'],
  ['#046a38', '#ffffff'],
  ['#5b2a86', '#f2d6ff'],
  ['#f26a1b', '#14213d'],
  ['#0096a7', '#fff3d6'],
  ['#14213d', '#e63946'],
  ['#f2b705', '#1a1a1a'],
  ['#7a1f3d', '#8fd3f4'],
  ['#2b2d42', '#9be564'],
  ['#1d70b8', '#ffffff'],
] as const;

/**
 * Returns the two colours of a team's shirts. Another value for `change` returns different colours, for
 * matches in which both teams would wear the same.
 */
export const shirtColoursOf = (side: string, change = 0) =>
  colours[((hashOf(side) % colours.length) + change) % colours.length] ?? colours[0];

const shields = [
  'M0-112C30-94 62-94 94-102V8C94 70 40 106 0 126C-40 106-94 70-94 8V-102C-62-94-30-94 0-112Z',
  'M-96-106H96V20C96 76 44 100 0 126C-44 100-96 76-96 20Z',
  circle(0, 4, 112),
  'M0-118L104-60V66L0 126L-104 66V-60Z',
] as const;

/**
 * The patterns reach beyond the shields on purpose, as they are clipped to the shield's outline.
 */
const patterns = [
  box(-70, -130, 28, 270) + box(-14, -130, 28, 270) + box(42, -130, 28, 270),
  box(0, -130, 130, 270),
  box(-130, -30, 260, 62),
  lines([
    [-130, 60],
    [0, -50],
    [130, 60],
    [130, 140],
    [0, 30],
    [-130, 140],
  ]),
  lines([
    [-130, -130],
    [-50, -130],
    [130, 90],
    [130, 140],
    [60, 140],
  ]),
  box(-130, -130, 260, 76),
] as const;

export function crest(
  drawing: Drawing,
  side: string,
  [ground, mark]: readonly [string, string],
  { x, y, size }: { x: number; y: number; size: number },
) {
  // Shifting the hash by different amounts varies the choices. A seed of 0x1234 gives shield 0x123
  // % 4 = 3, pattern 0x12 % 6 = 0 and the face "heavy".
  const seed = hashOf(side);
  const shield = shields[(seed >>> 4) % shields.length] ?? shields[0];
  const pattern = patterns[(seed >>> 8) % patterns.length] ?? patterns[0];
  const initial = typeset(
    side.replace(/^The /, '').slice(0, 1),
    (seed >>> 12) % 2 ? 'heavy' : 'novel',
    {
      x: -60,
      y: -56,
      width: 120,
      height: 118,
      align: 'middle',
      largest: 170,
    },
  );
  drawing.group(
    `transform="translate(${Math.round(x)} ${Math.round(y)}) scale(${(size / 240).toFixed(2)})"`,
    () => {
      drawing.fill(shield, '#000', 'opacity=".4" transform="translate(5 9)"');
      drawing.fill(shield, ground);
      drawing.clip(shield, () => {
        drawing.fill(pattern, mark, 'opacity=".9"');
        drawing.fill(box(-130, -130, 130, 270), '#fff', 'opacity=".09"');
      });
      // Drawn after the clipped part, so that the outline covers the pattern's edge and keeps its
      // full width.
      drawing.line(shield, mark, 9);
      // This disc hides the pattern behind the initial, which would otherwise be hard to read.
      drawing.fill(circle(0, 3, 66), ground);
      drawing.line(circle(0, 3, 66), mark, 5);
      drawing.fill(initial.path, mark);
    },
  );
}

export function teamCrest(id: string): Picture | undefined {
  const team = teamById(id);
  if (!team) return undefined;
  const drawing = new Drawing(260, 260);
  crest(drawing, team.name, shirtColoursOf(team.name), { x: 130, y: 128, size: 240 });
  return { ...fixedPicture(drawing), title: team.name };
}
