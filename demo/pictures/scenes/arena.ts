/*
 * Draws a sports venue with an athlete in front, or hands the picture over to `stage` for music
 * and circus subjects and to `ring` for sports fought in one. Shapes are painted from back to
 * front: background, stands, floodlights, boards, ground, shadow, rival, athlete, gear. Later
 * shapes cover earlier ones, so the order of the calls matters. The helpers share the `drawing`,
 * the `tones` and mostly `focus`, towards which beams and ground markings are aimed.
 */
import { mix } from '../colour';
import type { Dice } from '../dice';
import { figure } from '../figure';
import { box, circle, lines } from '../path';
import { type Place, silhouette } from '../place';
import { ring } from './ring';
import { sportIn } from './sports';
import { stage } from './stage';

/** The people in the stands: rows of dots that grow towards the viewer. */
function stands(place: Place, chance: Dice, top: number, foot: number) {
  // Each row is one dashed line. Dashes of length 0 with round caps become dots as wide as the
  // stroke, and `gap` is at least 1.25 times that width, so neighbours don't touch. The random
  // start left of the edge keeps the rows from lining up.
  const { drawing, tones } = place;
  const rows = 7;
  drawing.fill(
    box(0, top, drawing.width, foot - top),
    drawing.down([mix(tones.near, tones.zenith, 0.4), mix(tones.sky, tones.near, 0.45)]),
  );
  for (let row = 0; row < rows; row++) {
    const part = row / rows;
    const y = top + 20 + (foot - top - 20) * part;
    const size = 15 + part * 12;
    const gap = Math.round(size * chance.between(1.25, 1.6));
    drawing.line(
      `M${Math.round(-chance.next() * 40)} ${Math.round(y)}H${drawing.width}`,
      chance.pick([tones.horizon, tones.glow, tones.sky, tones.accent]),
      size,
      `stroke-linecap="round" stroke-dasharray="0 ${gap}" opacity="${(0.2 + part * 0.3).toFixed(2)}"`,
    );
  }
}

function floodlights({ drawing, tones, focus }: Place, top: number) {
  const { width } = drawing;
  // The third mast stands on the other side of the centre from the subject: a `focus` of 0.7 puts
  // it at 0.36 of the width.
  for (const x of [width * 0.08, width * 0.92, width * (focus > 0.5 ? 0.36 : 0.64)]) {
    drawing.glow(x, top, 460, tones.glow, 0.85);
    // The beam widens from 120 to 840 units. Its foot is centred on `focus` whichever mast it
    // comes from, so the three beams meet at the subject.
    drawing.fill(
      lines([
        [x - 60, top],
        [x + 60, top],
        [width * focus + 420, drawing.height],
        [width * focus - 420, drawing.height],
      ]),
      drawing.down([
        [0, tones.glow, 0.3],
        [0.8, tones.glow, 0],
      ]),
    );
    let lamps = '';
    // Two rows of five lamps, 26 units apart. Lamp 7, for example, is in column 2 of the second
    // row, at `x` and `top + 12`.
    for (let index = 0; index < 10; index++)
      lamps += circle(x - 52 + (index % 5) * 26, top - 14 + Math.floor(index / 5) * 26, 10);
    drawing.fill(box(x - 74, top - 32, 148, 62), tones.near);
    drawing.fill(lamps, '#fff');
  }
}

/** The pitch, mown in stripes that meet at the far end. */
function pitch({ drawing, tones, focus }: Place, from: number) {
  const { width, height } = drawing;
  const grass = mix(tones.sky, '#1f8a4c', 0.62);
  drawing.fill(
    box(0, from, width, height - from),
    drawing.down([mix(grass, tones.glow, 0.25), mix(grass, tones.near, 0.6)]),
  );
  const eye = width * focus;
  let stripes = '';
  // A stripe fills half of its period at both ends, 85 of 170 and 260 of 520. Change these
  // together, or the edges no longer share one vanishing point.
  for (let index = -6; index < 6; index++) {
    const [near, far] = [eye + index * 520, eye + index * 170];
    stripes += lines([
      [far, from],
      [far + 85, from],
      [near + 260, height],
      [near, height],
    ]);
  }
  drawing.fill(stripes, '#fff', 'opacity=".07"');
  const middle = from + (height - from) * 0.3;
  drawing.line(
    `M0 ${Math.round(middle)}H${width}M${Math.round(eye - 330)} ${Math.round(middle)}a330 62 0 1 0 660 0a330 62 0 1 0-660 0`,
    '#fff',
    5,
    'opacity=".5"',
  );
}

function rugbyPitch(place: Place, from: number) {
  const { drawing, focus } = place;
  pitch(place, from);
  // The posts stand to the right of the subject. They reach 40 units below the far edge of the
  // pitch, so `pitch` has to be painted first.
  const x = drawing.width * (focus + 0.13);
  drawing.fill(
    box(x - 120, from - 400, 13, 440) +
      box(x + 107, from - 400, 13, 440) +
      box(x - 120, from - 130, 240, 13),
    '#ffffff',
  );
}

/** Lanes that run towards the viewer: track, pool or course. */
function lanes({ drawing, tones, focus }: Place, from: number, colour: string) {
  const { width, height } = drawing;
  drawing.fill(
    box(0, from, width, height - from),
    drawing.down([mix(colour, tones.glow, 0.3), mix(colour, tones.near, 0.55)]),
  );
  const eye = width * focus;
  let marks = '';
  // Eleven lines fan out from `focus`. They are 4 units wide at the far end and 18 at the near
  // one, which gives the depth.
  for (let index = -5; index <= 5; index++) {
    marks += lines([
      [eye + index * 62 - 2, from],
      [eye + index * 62 + 2, from],
      [eye + index * 390 + 9, height],
      [eye + index * 390 - 9, height],
    ]);
  }
  drawing.fill(marks, '#fff', 'opacity=".7"');
}

/** A rink between its boards, marked for hockey. */
function ice({ drawing, tones, focus }: Place, from: number) {
  const { width, height } = drawing;
  const eye = Math.round(width * focus);
  const across = (part: number) => `M0 ${Math.round(from + (height - from) * part)}H${width}`;
  drawing.fill(
    box(0, from, width, height - from),
    drawing.down([mix('#dff1f8', tones.sky, 0.3), mix('#a9cbdc', tones.near, 0.25)]),
  );
  drawing.line(across(0.16), '#2b62c9', 9, 'opacity=".6"');
  drawing.line(across(0.52), '#d3303a', 14, 'opacity=".6"');
  // Uses the same 0.52 as the red line, so that the circle stays centred on it.
  const middle = Math.round(from + (height - from) * 0.52);
  drawing.line(
    `M${eye - 360} ${middle}a360 84 0 1 0 720 0a360 84 0 1 0-720 0`,
    '#2b62c9',
    8,
    'opacity=".6"',
  );
}

export function arena(place: Place) {
  // This test comes before the sport is looked up, so a sports title that mentions a concert gets
  // a stage. The word boundaries keep "fortune" from matching "tune".
  if (/\bmusic\b|concert|circus|\btune\b/i.test(place.subject)) {
    stage(place);
    return;
  }
  const { drawing, tones, dice, focus, subject } = place;
  const { width, height } = drawing;
  // The stands roll these dice before the shirt, pose and hair do, so an extra roll there can
  // change the athlete too.
  const chance = dice.for('arena');
  const sport = sportIn(place.sport || subject);
  if (sport.ground === 'ring') {
    // `ring` decides when the stands are drawn and how high they are, hence the callback.
    ring(place, (top, foot) => stands(place, chance, top, foot));
    return;
  }
  const edge = height * 0.64;
  drawing.cover(drawing.down([tones.near, mix(tones.zenith, tones.sky, 0.3), tones.sky]));
  stands(place, chance, height * 0.26, edge);
  floodlights(place, height * 0.13);
  // The boards end 4 units below `edge`. The ground is painted over that strip, which leaves no
  // gap between them.
  drawing.fill(
    box(0, edge - 54, width, 58),
    drawing.across([tones.accent, mix(tones.accent, tones.sky, 0.6), tones.accent]),
    'opacity=".85"',
  );
  // These are functions so that just the selected ground is drawn. `ring` needs no entry because
  // it has returned above.
  const grounds = {
    pitch: () => pitch(place, edge),
    rugby: () => rugbyPitch(place, edge),
    track: () => lanes(place, edge, '#b8452f'),
    water: () => lanes(place, edge, '#1487b5'),
    court: () => lanes(place, edge, mix(tones.horizon, '#c98645', 0.5)),
    ice: () => ice(place, edge),
    table: () => lanes(place, edge, '#4a2a20'),
  };
  grounds[sport.ground]();

  // The width limits the athlete in narrow pictures: 600 by 900 gives 432 instead of 612. `unit`
  // is a hundredth of this height, the scale that poses use.
  const tall = Math.min(height * 0.68, width * 0.72);
  const unit = tall / 100;
  const [x, foot] = [width * focus - 10 * unit, height * 0.95];
  const shirt = chance.pick([tones.accent, tones.horizon, tones.glow]);
  // The ellipse starts 34 units left of `x` and is 88 wide, so its centre is 10 units right of
  // `x`, exactly at `focus`.
  drawing.fill(
    `M${Math.round(x - 34 * unit)} ${Math.round(foot)}a${Math.round(44 * unit)} ${Math.round(4 * unit)} 0 1 0 ${Math.round(88 * unit)} 0a${Math.round(44 * unit)} ${Math.round(4 * unit)} 0 1 0 ${Math.round(-88 * unit)} 0`,
    '#000',
    'opacity=".35"',
  );
  // Smaller and with higher feet than the athlete, the rival seems to stand further back.
  const rival = figure({
    pose: sport.poses[0],
    x: x - 62 * unit,
    y: foot - 8 * unit,
    height: tall * 0.86,
    hair: 'short',
  });
  // Beside an athlete at the edge of the picture, words need the room.
  const hasRival = !['court', 'table'].includes(sport.ground) && chance.chance(0.65);
  if (hasRival && focus < 0.72) drawing.fill(rival, mix(tones.near, tones.sky, 0.28));
  const body = figure({
    pose: chance.pick(sport.poses),
    x,
    y: foot,
    height: tall,
    hair: chance.pick(['short', 'bun', 'short']),
  });
  silhouette(place, body, shirt);
  const gear = sport.gear?.(x, foot, unit);
  if (gear?.isLine) {
    // Seen both before the dark stands and on light ground.
    drawing.line(gear.path, tones.glow, unit * 2.6);
    // The narrower dark stroke must come second: it leaves a bright border of (2.6 - 1.1) / 2 =
    // 0.75 units on each side.
    drawing.line(gear.path, tones.near, unit * 1.1);
  } else if (gear) drawing.fill(gear.path, gear.colour ?? tones.glow);
  sport.table?.(place);
}
