import { mix } from '../colour';
import { figure } from '../figure';
import { box, circle, lines } from '../path';
import type { Place } from '../place';

/** Heads and raised hands in front of the stage: a group of people, and the same group again beside it. */
function crowd({ drawing, tones, dice }: Place) {
  const { width, height } = drawing;
  const rows = [
    [0.86, 46, mix(tones.near, tones.sky, 0.25)],
    [0.95, 74, tones.near],
  ] as const;
  for (const [base, size, colour] of rows) {
    const chance = dice.for(`crowd ${size}`);
    const reach = 740;
    const half = Math.round(size * 0.75);
    let path = box(0, height * base + size * 0.7, reach, height);
    for (let x = size * 0.6; x < reach - size * 0.4; x += size * chance.between(1, 1.5)) {
      const y = height * base + chance.between(-0.35, 0.5) * size;
      path += `${circle(x, y, size * 0.4)}M${Math.round(x) - half} ${Math.round(y + size * 1.3)}q0-${half} ${half}-${half}t${half} ${half}`;
      if (chance.chance(0.32)) {
        const lean = chance.between(-0.5, 0.5) * size;
        path += lines([
          [x + size * 0.4, y + size],
          [x + size * 0.62 + lean, y - size * 1.6],
          [x + size * 0.92 + lean, y - size * 1.6],
          [x + size * 0.8, y + size],
        ]);
      }
    }
    const id = drawing.define((id) => `<path id="${id}" d="${path}"/>`);
    for (let x = 0; x < width; x += reach - 2)
      drawing.mark(`<use href="#${id}" x="${x}" fill="${colour}"/>`);
  }
}

function beams({ drawing, tones, dice, focus }: Place) {
  const { width, height } = drawing;
  const chance = dice.for('beams');
  for (let index = 0; index < 7; index++) {
    const x = width * ((index + 0.5) / 7);
    const target = x + (width * focus - x) * chance.between(-0.5, 1.2);
    const spread = chance.between(70, 170);
    const colour = chance.pick([tones.glow, tones.accent, tones.horizon]);
    drawing.fill(
      lines([
        [x - 12, 30],
        [x + 12, 30],
        [target + spread, height * 0.85],
        [target - spread, height * 0.85],
      ]),
      drawing.down([
        [0, colour, 0.7],
        [1, colour, 0],
      ]),
    );
    drawing.fill(circle(x, 30, 20), '#fff');
  }
  drawing.fill(box(0, 0, width, 26), tones.near);
}

export function stage(place: Place) {
  const { drawing, tones, dice, focus } = place;
  const { width, height } = drawing;
  const chance = dice.for('stage');
  const x = width * focus;
  drawing.cover(drawing.down([tones.near, tones.zenith, mix(tones.sky, tones.horizon, 0.4)]));
  const disc = chance.chance(0.5);
  if (disc) {
    drawing.glow(x, height * 0.47, 620, tones.horizon, 0.8);
    drawing.fill(circle(x, height * 0.47, 300), drawing.down([tones.glow, tones.horizon]));
  } else {
    let bars = '';
    for (let index = -6; index <= 6; index++)
      bars += box(
        x + index * 104 - 32,
        height * (0.2 + Math.abs(index) * 0.035 + chance.next() * 0.08),
        64,
        height * 0.62,
      );
    drawing.fill(
      bars,
      drawing.down([
        [0, tones.accent, 0.1],
        [1, tones.horizon, 0.9],
      ]),
    );
  }
  beams(place);
  const floor = height * 0.83;
  drawing.fill(
    box(0, floor, width, height),
    drawing.down([mix(tones.horizon, tones.near, 0.35), tones.near]),
  );
  const tall = height > width ? 620 : 540;
  const unit = tall / 100;
  const act = place.turn % 3;
  const foot = floor + 20;
  if (act === 0) {
    drawing.fill(
      figure({ pose: 'singing', x, y: foot, height: tall, hair: 'long', dress: 'gown' }),
      tones.near,
    );
    drawing.fill(
      lines([
        [x + 9 * unit, foot - 84 * unit],
        [x + 13 * unit, foot - 82 * unit],
        [x + 8 * unit, foot - 88 * unit],
        [x + 5 * unit, foot - 88 * unit],
      ]),
      tones.near,
    );
  } else {
    drawing.fill(
      figure({
        pose: 'guitar',
        x,
        y: foot,
        height: tall,
        hair: chance.pick(['long', 'hat', 'short']),
      }),
      tones.near,
    );
    drawing.group(
      `transform="translate(${Math.round(x - 1 * unit)} ${Math.round(foot - 58 * unit)}) rotate(-27) scale(${(unit / 5).toFixed(2)})"`,
      () => {
        drawing.fill(
          'M-76-2C-78-40-44-46-24-26C-10-34 14-30 16-6H170V-12L204-16V10L170 8V4H16C16 30-10 36-24 26C-44 46-78 36-76-2z',
          drawing.down([tones.accent, mix(tones.accent, tones.near, 0.55)]),
        );
      },
    );
    if (act === 2) {
      drawing.fill(
        figure({
          pose: 'singing',
          x: x - 62 * unit,
          y: foot - 20,
          height: tall * 0.86,
          hair: 'short',
        }) +
          figure({
            pose: 'guitar',
            x: x + 66 * unit,
            y: foot - 20,
            height: tall * 0.86,
            hair: 'hat',
            mirrored: true,
          }),
        mix(tones.near, tones.sky, 0.2),
      );
    }
  }
  crowd(place);
}
