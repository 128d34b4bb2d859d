import { canvasFor, Drawing } from './drawing';
import { figure } from './figure';
import { typeset } from './lettering';
import { box, circle, lines } from './path';
import { fixedPicture, type Picture } from './picture';
import { SeededRandom } from './random';
import { tonesOf } from './tones';

/**
 * The tenant's blue. It has enough contrast behind white texts, and as the colour of large texts on the
 * dark background.
 */
export const BLUE = '#007bc4';
const DEEP = '#04121c';

/**
 * The logo's symbol: a ring that is open to the right, and an arrowhead that points through the
 * opening.
 */
const ring = 'M43-37A57 57 0 1 0 43 37L27 23A36 36 0 1 1 27-23Z';
const beak = 'M-12-25L66 0L-12 25L2 0Z';

function symbol(drawing: Drawing, x: number, y: number, size: number, colours = ['#ffffff', BLUE]) {
  const scale = (size / 114).toFixed(3);
  drawing.group(`transform="translate(${Math.round(x)} ${Math.round(y)}) scale(${scale})"`, () => {
    drawing.fill(ring, colours[0] ?? BLUE);
    drawing.fill(beak, colours[1] ?? BLUE);
  });
}

const wordmark = (x: number, y: number, width: number, height: number) =>
  typeset('Corvane', 'plain', { x, y, width, height, align: 'left', from: 'middle', largest: 900 });

function logo(): Drawing {
  const word = wordmark(300, 66, 1000, 148);
  const drawing = new Drawing(Math.ceil(word.x + word.width + 10), 280);
  symbol(drawing, 132, 140, 236);
  drawing.fill(word.path, '#ffffff');
  return drawing;
}

function stackedLogo(): Drawing {
  const drawing = new Drawing(1000, 760);
  symbol(drawing, 486, 260, 460);
  drawing.fill(wordmark(60, 580, 880, 160).path, '#ffffff');
  return drawing;
}

const drawBackground = (drawing: Drawing) => {
  const { width, height } = drawing;
  drawing.cover(drawing.verticalGradient(['#0a2636', DEEP, '#010407']));
  drawing.glow(width / 2, height * 0.46, Math.max(width, height) * 0.5, BLUE, 0.32);
};

function splash(ratio: number): Drawing {
  const drawing = canvasFor(ratio);
  const { width, height } = drawing;
  drawBackground(drawing);
  const size = Math.min(width, height) * 0.26;
  symbol(drawing, width / 2 - size * 0.05, height * 0.43, size);
  const word = typeset('Corvane', 'plain', {
    x: width / 2 - 260,
    y: height * 0.43 + size * 0.72,
    width: 520,
    height: 80,
    align: 'middle',
  });
  drawing.fill(word.path, '#fff');
  return drawing;
}

const lights = ['dusk', 'neon', 'dawn', 'night', 'day', 'storm'] as const;

/** Draws a small poster with a sky, a sun, and a person or a mountain in front. */
function drawPoster(
  drawing: Drawing,
  variant: number,
  people: readonly string[],
  x: number,
  y: number,
) {
  const [width, height] = [312, 477];
  const random = new SeededRandom(`miniature ${variant}`);
  const tones = tonesOf(lights[variant % lights.length] ?? 'dusk', variant);
  const sun = x + width * random.between(0.35, 0.65);
  const ground = y + height * random.between(0.68, 0.76);
  drawing.fill(
    box(x, y, width, height),
    drawing.verticalGradient([tones.zenith, tones.sky, tones.horizon]),
  );
  drawing.fill(
    circle(sun, y + height * random.between(0.32, 0.5), random.between(34, 80)),
    tones.glow,
  );
  if (variant % 2) {
    const [left, right] = [x, x + width];
    const rocks = lines([
      [left, ground],
      [x + width * 0.42, ground - 110],
      [x + width * 0.6, ground - 40],
      [right, ground - 80],
      [right, y + height],
      [left, y + height],
    ]);
    drawing.fill(rocks, tones.near);
  } else {
    const person = people[variant % people.length];
    drawing.fill(box(x, ground, width, y + height - ground), tones.near);
    drawing.add(
      `<use href="#${person}" x="${Math.round(sun)}" y="${Math.round(ground + 3)}" fill="${tones.near}"/>`,
    );
  }
  const title = box(x + 30, y + height - 74, width * random.between(0.4, 0.75), 20);
  drawing.fill(title + box(x + 30, y + height - 42, width * 0.3, 10), tones.accent);
}

/**
 * Draws the background of the landing and sign-in pages: a tilted wall of posters that fades to black.
 */
function posterWall(ratio: number): Drawing {
  const drawing = canvasFor(ratio);
  const { width, height } = drawing;
  const [across, down] = [330, 495];
  const people = (['standing', 'walking', 'waiting'] as const).map((pose) =>
    drawing.define((id) => {
      const path = figure({
        pose,
        x: 0,
        y: 0,
        height: 190,
        hair: pose === 'waiting' ? 'long' : 'hat',
      });
      return `<path id="${id}" d="${path}"/>`;
    }),
  );
  drawing.cover(DEEP);
  drawing.group(`transform="rotate(-11 ${width / 2} ${height / 2}) translate(-260 -420)"`, () => {
    for (let column = 0; column < width / across + 2; column++) {
      for (let row = 0; row < height / down + 2; row++) {
        const [x, y] = [column * across, row * down + (column % 2) * 220];
        drawPoster(drawing, column * 5 + row * 3, people, x, y);
      }
    }
  });
  drawing.cover(
    drawing.verticalGradient([
      [0, DEEP, 0.78],
      [0.45, DEEP, 0.5],
      [1, '#010407', 0.97],
    ]),
  );
  drawing.glow(width / 2, height, width * 0.6, BLUE, 0.16);
  return drawing;
}

/** Draws the placeholder that clients display until a picture has loaded. */
function placeholder(ratio: number): Drawing {
  const drawing = canvasFor(ratio);
  const { width, height } = drawing;
  drawing.cover(drawing.verticalGradient(['#1b2a35', '#0c151c'], 0.4));
  drawing.group('opacity=".22"', () =>
    symbol(drawing, width / 2, height / 2, 300, ['#8fb4c6', BLUE]),
  );
  return drawing;
}

function loader(): Drawing {
  const drawing = new Drawing(200, 200);
  drawing.line(circle(100, 100, 80), '#ffffff', 16, 'opacity=".16"');
  drawing.line('M100 20A80 80 0 0 1 180 100', '#ffffff', 16, 'stroke-linecap="round"');
  drawing.line('M180 100A80 80 0 0 1 100 180', BLUE, 16, 'stroke-linecap="round"');
  return drawing;
}

function icon(ground: 'square' | 'round' | 'none' | 'only', colours?: string[]) {
  return () => {
    const drawing = new Drawing(512, 512);
    if (ground === 'square' || ground === 'only') drawBackground(drawing);
    if (ground === 'round')
      drawing.fill(circle(256, 256, 256), drawing.verticalGradient(['#0b2a3b', DEEP]));
    if (ground !== 'only') symbol(drawing, 250, 256, 270, colours);
    return drawing;
  };
}

const scenic = (ratio: number, draw: Picture['draw']) => (): Picture => ({ ratio, draw });

const wide = 16 / 9;

const pictures: Record<string, () => Picture> = {
  LOGO: () => fixedPicture(logo()),
  LOGO_WEB: () => fixedPicture(logo()),
  LOGO_LONG_FORM: () => fixedPicture(logo()),
  LARGE_LOGO: () => fixedPicture(stackedLogo()),
  CHROMECAST_LOGO: () => fixedPicture(logo()),
  CHROMECAST_LOGO_MINI: () => fixedPicture(icon('none')()),
  SPLASH_SCREEN: scenic(wide, splash),
  ANDROID_BANNER: scenic(wide, splash),
  APPLETV_TOPSHELF: scenic(8 / 3, splash),
  APPLETV_TOPSHELF_3840: scenic(8 / 3, splash),
  APPLETV_TOPSHELF_WIDE: scenic(29 / 9, splash),
  APPLETV_TOPSHELF_WIDE_2X: scenic(29 / 9, splash),
  LANDING_BG: scenic(wide, posterWall),
  LANDING_BG_WEB: scenic(wide, posterWall),
  LOGIN_BACKGROUND_WEB: scenic(wide, posterWall),
  LOGIN_BACKGROUND_WEB_RTL: scenic(wide, posterWall),
  LOGIN_BACKGROUND_WEB_MOBILE: scenic(9 / 16, posterWall),
  APPLETV_LANDING_BACKGROUND: scenic(wide, posterWall),
  GIFT_BACKGROUND_IMAGE: scenic(wide, posterWall),
  CHROMECAST_BACKGROUND_IMAGE: scenic(wide, posterWall),
  EPG_MATRIX_HEADER_IMAGE: scenic(4, posterWall),
  CARD_THUMBNAIL: scenic(wide, placeholder),
  TITLE_DEFAULT_IMAGE: scenic(wide, placeholder),
  PLAYLIST_THUMBNAIL: scenic(10 / 11, placeholder),
  POSTER_THUMBNAIL: scenic(5 / 7, placeholder),
  SECTION_THUMBNAIL: scenic(1, placeholder),
  LOADER: () => fixedPicture(loader()),
  APP_ICON: () => fixedPicture(icon('square')()),
  ANDROID_ICON: () => fixedPicture(icon('square')()),
  ANDROID_ICON_ROUND: () => fixedPicture(icon('round')()),
  ANDROID_ICON_BACKGROUND: () => fixedPicture(icon('only')()),
  ANDROID_ICON_FOREGROUND: () => fixedPicture(icon('none')()),
  ANDROID_ICON_NOTIFICATION: () => fixedPicture(icon('none', ['#ffffff', '#ffffff'])()),
  APPLETV_ICON_BACK: () => fixedPicture(icon('only')()),
  APPLETV_ICON_MIDDLE: () => fixedPicture(icon('none')()),
  APPLETV_ICON_FRONT: () => fixedPicture(icon('none')()),
};

/** Returns one of the tenant's pictures by its name in the tenant's settings, such as "LOGO". */
export const brandPicture = (name: string): Picture | undefined =>
  Object.hasOwn(pictures, name) ? pictures[name]?.() : undefined;
