/*
 * Paints one of five indoor scenes around broadcasting, recording and writing. `studio` covers the
 * picture with a dark gradient, lets `viewOf` choose a view and calls the function of that name
 * with a generator forked for this scene. These functions share one signature and centre their
 * subject on `width * focus`. They work from back to front with mostly fixed pixel sizes, so the
 * order of the fills decides what hides what.
 */
import { mix } from '../colour';
import { figure } from '../figure';
import { box, circle, lines } from '../path';
import type { SeededRandom } from '../random';
import { type SceneContext, viewOf } from '../scenery';

/** Draws two presenters at a desk in front of several screens. */
function desk(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const x = width * focus;
  drawing.glow(x, height * 0.4, 900, tones.sky, 0.9);
  const globe = height * 0.36;
  drawing.fill(
    circle(x, globe, 262),
    drawing.radialGradient(x - 90, globe - 100, 420, [tones.horizon, tones.sky, tones.zenith]),
  );
  let grid = '';
  // Draws the meridians as ellipses with horizontal radii of 92 and 197. The arc ends 1 pixel
  // beside its start because SVG leaves out an arc whose two ends coincide.
  for (const part of [0.35, 0.75])
    grid += `M${Math.round(x)} ${Math.round(globe - 262)}a${Math.round(262 * part)} 262 0 1 0 1 0`;
  // Draws the parallels as chords of the circle with a radius of 262. For `dy` = 150, half the
  // chord is √(262² - 150²) ≈ 215, so the line is 430 long. `dy` has to stay within ±262, or the
  // root is NaN.
  for (const dy of [-150, -60, 60, 150])
    grid += `M${Math.round(x - Math.sqrt(262 ** 2 - dy ** 2))} ${Math.round(globe + dy)}h${Math.round(2 * Math.sqrt(262 ** 2 - dy ** 2))}`;
  drawing.line(grid, tones.glow, 4, 'opacity=".5"');
  for (let index = 0; index < 6; index++) {
    const side = index % 2 ? 1 : -1;
    // Even indexes go to the left and odd ones to the right, in columns 330 apart. The 300 is the
    // width of a screen and is subtracted on the left because `box` starts at the left edge. Index
    // 0 covers x - 660 to x - 360, and index 1 mirrors it from x + 360 to x + 660.
    const left = x + side * (360 + Math.floor(index / 2) * 330) - (side < 0 ? 300 : 0);
    const top = height * 0.12;
    drawing.fill(
      box(left, top, 300, height * 0.44),
      drawing.verticalGradient([
        mix(tones.sky, tones.horizon, chance.between(0.1, 0.7)),
        mix(tones.zenith, tones.sky, 0.5),
      ]),
    );
    let bars = '';
    // The boxes are 300 high, but only 40 to 240 pixels of them show, since the clip below cuts
    // them off at a common base line.
    for (let bar = 0; bar < 5; bar++)
      bars += box(left + 34 + bar * 50, top + height * 0.4 - chance.between(40, 240), 26, 300);
    drawing.clip(box(left, top, 300, height * 0.4), () =>
      drawing.fill(bars, tones.accent, 'opacity=".55"'),
    );
  }
  // The presenters' feet are 300 pixels below the desk top. The desk must be drawn after them to
  // hide their legs.
  const top = height * 0.74;
  drawing.fill(
    figure({ pose: 'standing', x: x - 120, y: top + 300, height: 640, hair: 'long' }) +
      figure({ pose: 'standing', x: x + 130, y: top + 300, height: 670, hair: 'short' }),
    drawing.verticalGradient([mix(tones.near, tones.sky, 0.2), tones.near]),
  );
  drawing.fill(
    lines([
      [x - 520, top],
      [x + 520, top],
      [x + 430, height],
      [x - 430, height],
    ]),
    drawing.verticalGradient([mix(tones.zenith, tones.sky, 0.5), tones.near]),
  );
  drawing.fill(box(x - 540, top - 12, 1080, 24), tones.glow);
  drawing.fill(box(x - 470, top + 70, 940, 10), tones.accent);
}

/** Draws a large microphone in front of a sound wave. */
function microphone(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const [x, y] = [width * focus, height * 0.4];
  drawing.glow(x, y, 760, tones.horizon, 0.8);
  let wave = '';
  for (let at = 20; at < width; at += 44) {
    // A bell curve that is 1 at the microphone and falls to 0.37 at a distance of 620. The strokes
    // are therefore 110 to 454 long in the middle and shrink towards 24 at the sides.
    const near = Math.exp(-(((at - x) / 620) ** 2));
    const tall = 24 + chance.between(0.2, 1) * 430 * near;
    wave += `M${Math.round(at)} ${Math.round(y - tall / 2)}v${Math.round(tall)}`;
  }
  drawing.line(wave, tones.accent, 17, 'stroke-linecap="round" opacity=".75"');
  // A capsule: two half circles with a radius of 118, joined by straight sides of 190.
  const body = `M${Math.round(x - 118)} ${Math.round(y - 90)}a118 118 0 0 1 236 0v190a118 118 0 0 1-236 0z`;
  drawing.fill(
    body,
    drawing.horizontalGradient([
      mix(tones.glow, tones.sky, 0.2),
      mix(tones.sky, tones.near, 0.5),
      tones.near,
    ]),
  );
  let mesh = '';
  for (let row = 0; row < 6; row++)
    mesh += `M${Math.round(x - 112)} ${Math.round(y - 130 + row * 36)}h224`;
  drawing.line(mesh, tones.near, 8, 'opacity=".55"');
  drawing.fill(box(x - 124, y + 76, 248, 34), tones.accent);
  // The bracket's lowest point is y - 30 + 126 + 176 = y + 272, so the stem that starts at y + 270
  // joins it without a gap.
  drawing.line(
    `M${Math.round(x - 176)} ${Math.round(y - 30)}v126a176 176 0 0 0 352 0v-126M${Math.round(x)} ${Math.round(y + 270)}V${height}`,
    tones.near,
    30,
    'stroke-linecap="round"',
  );
}

/** Draws two people in armchairs in the light of a lamp. */
function talk(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const x = width * focus;
  const floor = height * 0.84;
  let panels = '';
  for (let at = 0; at < width; at += 150) panels += box(at, 0, 75, floor);
  drawing.fill(panels, tones.horizon, 'opacity=".1"');
  drawing.glow(x, height * 0.3, 760, tones.glow, 0.85);
  drawing.fill(
    circle(x, height * 0.34, 190),
    drawing.verticalGradient([tones.accent, tones.horizon]),
  );
  drawing.fill(
    box(0, floor, width, height),
    drawing.verticalGradient([mix(tones.horizon, tones.near, 0.5), tones.near]),
  );
  for (const side of [-1, 1] as const) {
    const at = x + side * 250;
    const seat = mix(tones.accent, tones.near, side < 0 ? 0.35 : 0.6);
    // The horizontal distances are multiplied by `side`, which makes the right chair a mirror
    // image of the left one. They add up to zero (90 + 50 - 250 + 110), so `z` closes the outline
    // with a vertical edge. Keep that sum if you change a width.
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

/** Draws a writing desk at night with a lamp, a typewriter and a pile of letters. */
function writing(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const x = width * focus;
  const top = height * 0.74;
  const wall = mix(tones.sky, tones.near, 0.45);
  drawing.cover(drawing.verticalGradient([mix(wall, tones.near, 0.4), wall]));
  drawing.fill(
    box(x - 420, height * 0.1, 470, height * 0.42),
    drawing.verticalGradient([tones.sky, tones.horizon]),
  );
  drawing.fill(circle(x - 300, height * 0.24, 56), tones.glow);
  drawing.fill(
    box(x - 192, height * 0.1, 14, height * 0.42) +
      box(x - 420, height * 0.3, 470, 12) +
      box(x - 440, height * 0.52, 510, 20),
    tones.near,
  );
  const lamp = x + 280;
  // The lamp is measured from the desk top. Its pole starts at the lower edge of the shade and is
  // 330 long, so it ends 4 pixels below `top`, where the desk covers it.
  const shade = top - 430;
  drawing.glow(lamp, shade + 110, 640, tones.glow, 0.85);
  drawing.fill(
    lines([
      [lamp - 105, shade + 100],
      [lamp + 105, shade + 100],
      [lamp + 330, top],
      [lamp - 330, top],
    ]),
    drawing.verticalGradient([
      [0, tones.glow, 0.6],
      [1, tones.glow, 0.12],
    ]),
  );
  // Overlaps the upper 4 pixels of the cone of light and must follow it, so that the light seems
  // to come out of the shade.
  drawing.fill(
    lines([
      [lamp - 50, shade],
      [lamp + 50, shade],
      [lamp + 112, shade + 104],
      [lamp - 112, shade + 104],
    ]),
    drawing.horizontalGradient([tones.accent, mix(tones.accent, tones.near, 0.5)]),
  );
  drawing.fill(box(lamp - 7, shade + 104, 14, 330) + box(lamp - 70, top - 16, 140, 18), tones.near);
  drawing.fill(box(x - 112, top - 310, 224, 170), '#fbf3e2');
  drawing.line(
    `M${Math.round(x - 84)} ${Math.round(top - 270)}h168m-168 30h168m-168 30h110`,
    mix(tones.near, tones.sky, 0.4),
    6,
  );
  // The carriage comes after the sheet of paper and hides its lower end, as if the paper were
  // rolled in.
  drawing.fill(
    box(x - 176, top - 186, 352, 34) +
      lines([
        [x - 150, top - 160],
        [x + 150, top - 160],
        [x + 216, top],
        [x - 216, top],
      ]),
    drawing.verticalGradient([mix(tones.near, tones.sky, 0.4), tones.near]),
  );
  let keys = '';
  for (let row = 0; row < 3; row++) {
    // The spacing grows from 34 to 39 and 44 pixels per row, because the body of the typewriter
    // widens towards the desk.
    for (let key = -4; key <= 4; key++)
      keys += circle(x + key * (34 + row * 5), top - 112 + row * 36, 11);
  }
  drawing.fill(keys, tones.glow, 'opacity=".85"');
  for (let index = 0; index < 7; index++) {
    // Letters are 24 high but only 20 apart, so each one covers a strip of the one below. The
    // random shift of up to 26 pixels makes the pile untidy.
    const [left, y] = [x - 560 + chance.between(-26, 26), top - 26 - index * 20];
    drawing.fill(
      box(left, y, 230, 24),
      index % 3 === 1
        ? mix(tones.accent, '#ffffff', 0.35)
        : mix('#f6ead2', tones.sky, 0.12 + index * 0.03),
    );
  }
  // The desk comes last and covers whatever reaches below its top edge.
  drawing.fill(
    box(0, top, width, height),
    drawing.verticalGradient([mix('#6b4326', tones.sky, 0.3), tones.near]),
  );
}

/** Draws a tape recorder with two reels. */
function reels(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const [x, y] = [width * focus, height * 0.4];
  drawing.glow(x, y, 800, tones.horizon, 0.6);
  const metal = mix(tones.sky, tones.near, 0.4);
  drawing.fill(
    box(x - 470, y - 290, 940, 760),
    drawing.verticalGradient([mix(metal, tones.glow, 0.25), mix(metal, tones.near, 0.5)]),
  );
  for (const side of [-1, 1]) {
    const at = x + side * 225;
    drawing.fill(circle(at, y - 50, 196), mix(tones.near, tones.accent, 0.12));
    // The brown disc is larger on the left, as if most of the tape were still on that reel.
    drawing.fill(circle(at, y - 50, side < 0 ? 150 : 104), mix('#5a3420', tones.near, 0.35));
    let spokes = '';
    for (let spoke = 0; spoke < 3; spoke++) {
      // Each hole gets its own random turn of up to one radian on top of its third of the circle.
      // Neighbours stay at least 2.09 - 1 = 1.09 radians apart, which is about 116 pixels between
      // centres, so these circles with a diameter of 88 don't touch.
      const angle = chance.next() + (spoke * Math.PI * 2) / 3;
      spokes += circle(at + Math.cos(angle) * 112, y - 50 + Math.sin(angle) * 112, 44);
    }
    drawing.fill(spokes, metal);
    drawing.fill(circle(at, y - 50, 40), tones.glow);
    drawing.fill(circle(at, y - 50, 15), tones.near);
  }
  drawing.line(
    `M${Math.round(x - 350)} ${Math.round(y + 60)}L${Math.round(x - 90)} ${Math.round(y + 196)}H${Math.round(x + 90)}L${Math.round(x + 320)} ${Math.round(y + 10)}`,
    tones.accent,
    7,
  );
  drawing.fill(box(x - 100, y + 176, 200, 46), tones.near);
  for (const side of [-1, 1]) {
    const left = x + side * 280 - 120;
    drawing.fill(box(left, y + 262, 240, 130), mix(tones.glow, '#ffe9b8', 0.5));
    // The needle starts at the middle of the dial's lower edge. Its tip moves at most 80 pixels
    // sideways and so stays on the dial, which extends 120 to either side.
    drawing.line(
      `M${Math.round(left + 120)} ${Math.round(y + 386)}l${Math.round(chance.between(-70, 80))}-96`,
      '#b3261e',
      6,
    );
  }
}

export function studio(context: SceneContext) {
  const { drawing, tones } = context;
  drawing.cover(
    drawing.verticalGradient([tones.near, tones.zenith, mix(tones.sky, tones.zenith, 0.4)]),
  );
  // The keys must be the same as those of the patterns below, because the chosen key is looked up
  // here. A new scene needs an entry in both.
  const views = { desk, microphone, writing, talk, reels };
  const view = viewOf(context, {
    writing: /typewriter|letter|stamp|clerk|writ|book|craft|hand/i,
    reels: /short wave|count|tape|record|archive|machine|robot/i,
    microphone: /radio|voice|podcast|caller|song/i,
    desk: /news|journalist|headline|vote|weather|sport/i,
    talk: /talk|interview|guest|night|floor/i,
  });
  views[view](context, context.random.fork('studio'));
}
