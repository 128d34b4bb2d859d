import { mix } from '../colour';
import type { Dice } from '../dice';
import { figure } from '../figure';
import { box, circle, lines } from '../path';
import type { Place } from '../place';

/** A presenter's desk before a wall of screens. */
function desk(place: Place, chance: Dice) {
  const { drawing, tones, focus } = place;
  const { width, height } = drawing;
  const x = width * focus;
  drawing.glow(x, height * 0.4, 900, tones.sky, 0.9);
  const globe = height * 0.36;
  drawing.fill(
    circle(x, globe, 262),
    drawing.around(x - 90, globe - 100, 420, [tones.horizon, tones.sky, tones.zenith]),
  );
  let grid = '';
  for (const part of [0.35, 0.75])
    grid += `M${Math.round(x)} ${Math.round(globe - 262)}a${Math.round(262 * part)} 262 0 1 0 1 0`;
  for (const dy of [-150, -60, 60, 150])
    grid += `M${Math.round(x - Math.sqrt(262 ** 2 - dy ** 2))} ${Math.round(globe + dy)}h${Math.round(2 * Math.sqrt(262 ** 2 - dy ** 2))}`;
  drawing.line(grid, tones.glow, 4, 'opacity=".5"');
  for (let index = 0; index < 6; index++) {
    const side = index % 2 ? 1 : -1;
    const left = x + side * (360 + Math.floor(index / 2) * 330) - (side < 0 ? 300 : 0);
    const top = height * 0.12;
    drawing.fill(
      box(left, top, 300, height * 0.44),
      drawing.down([
        mix(tones.sky, tones.horizon, chance.between(0.1, 0.7)),
        mix(tones.zenith, tones.sky, 0.5),
      ]),
    );
    let bars = '';
    for (let bar = 0; bar < 5; bar++)
      bars += box(left + 34 + bar * 50, top + height * 0.4 - chance.between(40, 240), 26, 300);
    drawing.within(box(left, top, 300, height * 0.4), () =>
      drawing.fill(bars, tones.accent, 'opacity=".55"'),
    );
  }
  const top = height * 0.74;
  drawing.fill(
    figure({ pose: 'standing', x: x - 120, y: top + 300, height: 640, hair: 'long' }) +
      figure({ pose: 'standing', x: x + 130, y: top + 300, height: 670, hair: 'short' }),
    drawing.down([mix(tones.near, tones.sky, 0.2), tones.near]),
  );
  drawing.fill(
    lines([
      [x - 520, top],
      [x + 520, top],
      [x + 430, height],
      [x - 430, height],
    ]),
    drawing.down([mix(tones.zenith, tones.sky, 0.5), tones.near]),
  );
  drawing.fill(box(x - 540, top - 12, 1080, 24), tones.glow);
  drawing.fill(box(x - 470, top + 70, 940, 10), tones.accent);
}

/** A microphone close up, with the sound behind it. */
function microphone(place: Place, chance: Dice) {
  const { drawing, tones, focus } = place;
  const { width, height } = drawing;
  const [x, y] = [width * focus, height * 0.4];
  drawing.glow(x, y, 760, tones.horizon, 0.8);
  let wave = '';
  for (let at = 20; at < width; at += 44) {
    const near = Math.exp(-(((at - x) / 620) ** 2));
    const tall = 24 + chance.between(0.2, 1) * 430 * near;
    wave += `M${Math.round(at)} ${Math.round(y - tall / 2)}v${Math.round(tall)}`;
  }
  drawing.line(wave, tones.accent, 17, 'stroke-linecap="round" opacity=".75"');
  const body = `M${Math.round(x - 118)} ${Math.round(y - 90)}a118 118 0 0 1 236 0v190a118 118 0 0 1-236 0z`;
  drawing.fill(
    body,
    drawing.across([mix(tones.glow, tones.sky, 0.2), mix(tones.sky, tones.near, 0.5), tones.near]),
  );
  let mesh = '';
  for (let row = 0; row < 6; row++)
    mesh += `M${Math.round(x - 112)} ${Math.round(y - 130 + row * 36)}h224`;
  drawing.line(mesh, tones.near, 8, 'opacity=".55"');
  drawing.fill(box(x - 124, y + 76, 248, 34), tones.accent);
  drawing.line(
    `M${Math.round(x - 176)} ${Math.round(y - 30)}v126a176 176 0 0 0 352 0v-126M${Math.round(x)} ${Math.round(y + 270)}V${height}`,
    tones.near,
    30,
    'stroke-linecap="round"',
  );
}

/** Two people in armchairs, in the light of a lamp. */
function talk(place: Place, chance: Dice) {
  const { drawing, tones, focus } = place;
  const { width, height } = drawing;
  const x = width * focus;
  const floor = height * 0.84;
  let panels = '';
  for (let at = 0; at < width; at += 150) panels += box(at, 0, 75, floor);
  drawing.fill(panels, tones.horizon, 'opacity=".1"');
  drawing.glow(x, height * 0.3, 760, tones.glow, 0.85);
  drawing.fill(circle(x, height * 0.34, 190), drawing.down([tones.accent, tones.horizon]));
  drawing.fill(
    box(0, floor, width, height),
    drawing.down([mix(tones.horizon, tones.near, 0.5), tones.near]),
  );
  for (const side of [-1, 1] as const) {
    const at = x + side * 250;
    const seat = mix(tones.accent, tones.near, side < 0 ? 0.35 : 0.6);
    drawing.fill(
      `M${Math.round(at + side * 40)} ${Math.round(floor - 330)}h${side * 90}q${side * 50} 10 ${side * 50} 80v250h${side * -250}v-130h${side * 110}z`,
      seat,
    );
    drawing.fill(
      figure({
        pose: 'sitting',
        x: at + side * 14,
        y: floor + 34,
        height: 560,
        mirrored: side > 0,
        hair: chance.pick(['short', 'long', 'bun']),
      }),
      tones.near,
    );
  }
  drawing.fill(box(x - 76, floor - 120, 152, 14) + box(x - 6, floor - 110, 12, 140), tones.near);
}

export function studio(place: Place) {
  const { drawing, tones } = place;
  drawing.cover(drawing.down([tones.near, tones.zenith, mix(tones.sky, tones.zenith, 0.4)]));
  const views = [desk, microphone, talk];
  views[place.turn % views.length]?.(place, place.dice.for('studio'));
}
