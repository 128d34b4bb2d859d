import { mix } from './colour';
import type { Drawing } from './drawing';
import { SeededRandom } from './random';
import type { Tones } from './tones';

interface Hair {
  /** The hair behind the face. */
  back?: string;
  /** The hair on the forehead. */
  front?: string;
  hasEars?: boolean;
  /** Whether this is headwear, which has the colour of the clothes. */
  isWorn?: boolean;
  /** The shadow of the headwear on the face. */
  shade?: string;
}

const circles = (places: readonly (readonly [number, number, number])[]) =>
  places
    .map(([x, y, r]) => `M${x - r} ${y}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1-${2 * r} 0`)
    .join('');

/** Hairstyles and headwear as SVG paths, in the coordinates of `outline`. */
const hairstyles = {
  bob: {
    back: 'M0-130C64-132 94-84 90-24C88 20 98 58 86 102C58 128-58 128-86 102C-98 58-88 20-90-24C-94-84-64-132 0-130Z',
    front:
      'M10-94C-26-92-62-56-72-16C-80-4-86 4-88-20C-92-84-62-132 0-130C64-132 92-84 88-20C86 4 78-4 72-18C66-56 46-84 10-94Z',
  },
  fringe: {
    back: 'M0-132C68-134 98-84 94-20C92 30 104 90 96 168C60 190-60 190-96 168C-104 90-92 30-94-20C-98-84-68-134 0-132Z',
    front:
      'M0-132C66-134 94-86 88-20C84 0 78-6 72-30C46-40-40-44-68-34C-74-10-84 2-88-20C-94-86-66-134 0-132Z',
  },
  long: {
    back: 'M0-130C66-134 100-86 94-20C90 30 118 70 108 130C104 180 70 220 40 214L-40 214C-74 214-106 176-110 126C-116 70-92 30-94-20C-100-86-66-134 0-130Z',
    front:
      'M4-102C-30-88-60-50-70-8C-74 26-96 60-94 0C-104-86-62-134 0-130C64-132 104-84 94 0C96 54 76 26 72-8C64-50 40-88 4-102Z',
  },
  short: {
    front:
      'M-73-8C-84-56-80-104-42-124C0-146 62-132 78-90C86-64 82-34 73-8C70-36 66-54 54-70C20-60-20-64-44-84C-60-70-68-40-73-8Z',
    hasEars: true,
  },
  quiff: {
    front:
      'M-73-6C-80-46-76-78-60-94C-66-124-30-150 16-146C62-142 88-110 80-70C80-44 78-24 73-6C71-34 68-56 58-74C24-92-14-80-50-78C-62-66-69-40-73-6Z',
    hasEars: true,
  },
  cropped: {
    front:
      'M-73-4C-82-60-66-120 0-122C66-120 82-60 73-4C70-40 62-72 44-84C16-92-16-92-44-84C-62-72-70-40-73-4Z',
    hasEars: true,
  },
  bun: {
    back: circles([[0, -142, 36]]),
    front: 'M-73-6C-84-66-66-124 0-126C66-124 84-66 73-6C68-42 50-78 8-96C-44-80-66-44-73-6Z',
    hasEars: true,
  },
  curls: {
    back: circles([
      [-84, -10, 36],
      [-88, -62, 42],
      [-58, -112, 44],
      [0, -134, 48],
      [58, -112, 44],
      [88, -62, 42],
      [84, -10, 36],
      [-76, 34, 30],
      [76, 34, 30],
    ]),
    front: `M-70-30C-72-90-40-120 0-120C40-120 72-90 70-30C60-70 30-86 0-86C-30-86-60-70-70-30Z${circles(
      [
        [-44, -88, 22],
        [-14, -98, 24],
        [18, -98, 24],
        [46, -86, 22],
      ],
    )}`,
  },
  bald: { hasEars: true },
  hood: {
    back: 'M0-162C90-160 122-90 116-10C112 60 130 110 150 150L-150 150C-130 110-112 60-116-10C-122-90-90-160 0-162Z',
    front:
      'M0-162C92-160 124-84 112 0C106 62 76 112 40 132C70 84 84 30 78-30C70-88 40-112 0-112C-40-112-70-88-78-30C-84 30-70 84-40 132C-76 112-106 62-112 0C-124-84-92-160 0-162Z',
    isWorn: true,
    shade: 'M-76-112H76V-30C50-46-50-46-76-30Z',
  },
  hat: {
    back: 'M-64 30C-90 0-92-40-78-70H78C92-40 90 0 64 30Z',
    front:
      'M-134-58C-90-86-78-82-72-88C-74-140-56-172-20-166C-8-160 8-160 20-166C56-172 74-140 72-88C78-82 90-86 134-58C80-40-80-40-134-58Z',
    hasEars: true,
    isWorn: true,
    shade: 'M-76-60H76V-14C40-30-40-30-76-14Z',
  },
  beanie: {
    front: 'M-80-50C-88-118-50-150 0-150C50-150 88-118 80-50C50-64-50-64-80-50Z',
    hasEars: true,
    isWorn: true,
  },
} satisfies Record<string, Hair>;

type HairName = keyof typeof hairstyles;

const clothes = {
  crew: '',
  jacket: '',
  rollneck: 'M-46 84C-20 98 20 98 46 84L54 136L0 178L-54 136Z',
  hoodie:
    'M-44 100C-70 112-76 130-56 148C-30 172-14 176 0 182C14 176 30 172 56 148C76 130 70 112 44 100C30 146-30 146-44 100Z',
} as const;

type ClothesName = keyof typeof clothes;

export interface Person {
  hair: HairName;
  clothes: ClothesName;
  skin: readonly [lit: string, shade: string];
  hairColour: string;
  cloth: string;
  hasBeard: boolean;
  hasGlasses: boolean;
  /** Whether the person wears lipstick and has thin eyebrows. */
  isMadeUp: boolean;
  frown: number;
}

const skins = [
  ['#f3bd95', '#9a5148'],
  ['#c98b5e', '#5f3329'],
  ['#8d5a3c', '#381f1d'],
  ['#f0c8a8', '#a3635a'],
  ['#dda273', '#7a4034'],
  ['#6f4430', '#2a1717'],
] as const;

const hairColours = [
  '#1b1419',
  '#3a2018',
  '#0f0d14',
  '#7a4a24',
  '#b9b2ae',
  '#8c2f1d',
  '#c9974f',
] as const;

const longHaired: readonly [HairName, ...HairName[]] = [
  'bob',
  'long',
  'bun',
  'curls',
  'fringe',
  'hood',
];
const shortHaired: readonly [HairName, ...HairName[]] = [
  'short',
  'quiff',
  'cropped',
  'hat',
  'bald',
  'beanie',
  'curls',
  'hood',
];

/** Returns the person with this number. Successive numbers return people who look different. */
export function personFor(number: number): Person {
  const isMadeUp = number % 2 === 0;
  const chance = new SeededRandom(`person ${number}`);
  const pool = isMadeUp ? longHaired : shortHaired;
  const hair = pool[Math.floor(number / 2) % pool.length] ?? pool[0];
  return {
    hair,
    clothes: chance.pick(['crew', 'jacket', 'rollneck', 'hoodie']),
    skin: skins[(number * 5) % skins.length] ?? skins[0],
    hairColour: hairColours[(number * 3) % hairColours.length] ?? hairColours[0],
    cloth: chance.pick([
      '#1f2b44',
      '#5a1f2a',
      '#22433f',
      '#3b2a4a',
      '#8a5a24',
      '#d8cfc2',
      '#2a2a30',
    ]),
    hasBeard: !isMadeUp && (hair === 'bald' || chance.chance(0.45)),
    hasGlasses: chance.chance(0.16),
    isMadeUp,
    frown: chance.between(-1, 5),
  };
}

/**
 * The parts of a face seen from the front, as SVG paths. The left half of the face is lit, the right
 * half is in the shade. The face is 214 units high from the chin to the top of the head, with the
 * bridge of the nose at the origin.
 */
const outline = {
  face: 'M0-112C48-112 74-78 72-25C71 10 64 45 48 72C36 90 16 102 0 102C-16 102-36 90-48 72C-64 45-71 10-72-25C-74-78-48-112 0-112Z',
  /** The half of the face that is in the shade, up to the ridge of the nose. */
  farFace:
    'M16-112C12-80 10-50 8-26C12-18 9-8 8 2C9 14 13 24 13 32C10 40 2 40 1 45C3 50 2 54 3 58C2 66 4 72 2 78C6 88 6 96 0 102C16 102 36 90 48 72C64 45 71 10 72-25C74-78 50-112 16-112Z',
  /** The lit spot on the cheek that is in the shade. */
  farCheek: 'M21 11C30 15 42 13 50 9C48 22 40 34 28 42C22 32 21 22 21 11Z',
  /** The light from behind along the jaw. */
  rim: 'M73-34C73 8 66 46 49 72C40 86 28 95 14 100C30 88 42 72 50 52C60 30 66 0 67-34Z',
  socket: 'M-54-10C-44-20-20-20-8-12C-6-4-10 4-14 6C-24 10-44 8-54-10Z',
  eye: 'M-47 1C-38-9-22-10-13 2C-22 7-38 8-47 1Z',
  lid: 'M-50 2C-40-13-22-14-10 3C-22-6-38-6-50 2Z',
  farEye: 'M50 2C40-12 22-13 11 3C22 8 38 9 50 2Z',
  nose: 'M-15 35C-9 41 0 38 4 42C10 40 13 38 16 34C14 46 4 45 0 45C-6 45-12 43-15 35Z',
  upperLip: 'M-24 63C-14 56-5 55 0 58C5 55 14 56 24 63C10 66-10 66-24 63Z',
  lowerLip: 'M-22 64C-10 67 10 67 22 64C14 77-14 77-22 64Z',
  farLips: 'M2 57C7 55 15 57 24 63C14 77 6 75 2 74Z',
  beard:
    'M-70 4C-68 60-46 118 0 120C46 118 68 60 70 4C64 34 52 52 34 52C16 46 8 48 0 50C-8 48-16 46-34 52C-52 52-64 34-70 4Z',
  ear: 'M-68-12C-86-22-88 6-80 22C-76 34-68 32-64 26Z',
  farEar: 'M68-12C86-22 88 6 80 22C76 34 68 32 64 26Z',
  neck: 'M-36 60L-37 118C-30 146-14 160 0 170C14 160 30 146 37 118L36 60Z',
  farNeck: 'M-36 66C-30 100-8 118 12 120L2 170C14 160 30 146 37 118L36 60Z',
  shoulders:
    'M-36 112C-60 136-120 140-150 168C-172 190-180 250-184 420H184C180 250 172 190 150 168C120 140 60 136 36 112L0 172Z',
  lapels: 'M-37 112L-62 126L-68 170L-46 174L-6 300L0 230ZM37 112L62 126L68 170L46 174L6 300L0 230Z',
};

/** Returns the path of both eyebrows. `frown` moves their inner ends down. */
function brows(frown: number, isFine: boolean): string {
  const [tail, tip, under] = [-15 - frown, -20 + frown, (isFine ? -17 : -13) + frown].map(
    Math.round,
  );
  const arch = isFine ? -27 : -30;
  return [-1, 1]
    .map(
      (side) =>
        `M${57 * side} ${tail}C${44 * side} ${arch} ${24 * side} ${arch + 1} ${11 * side} ${tip}L${12 * side} ${under}C${24 * side}-21 ${42 * side}-22 ${57 * side} ${tail}Z`,
    )
    .join('');
}

export interface PortraitOptions {
  person: Person;
  /** The position of the bridge of the nose. */
  x: number;
  y: number;
  /** The height from the chin to the top of the head. */
  height: number;
  /** The side that the light comes from: 1 is the right one, -1 the left one. */
  light: 1 | -1;
  /** How strongly the colours of the scene tint the person, from 0 (not at all) to 1. */
  tint: number;
}

export function portrait(drawing: Drawing, tones: Tones, sitting: PortraitOptions) {
  const { person, x, y, height, light, tint } = sitting;
  const { skin, isMadeUp } = person;
  const own: Hair = hairstyles[person.hair];
  const warm = mix(tones.glow, tones.horizon, 0.4);
  const cool = mix(tones.zenith, tones.near, 0.3);
  const lit = mix(skin[0], warm, tint * 0.8);
  const shade = mix(skin[1], cool, 0.2 + tint * 0.75);
  const hair = mix(person.hairColour, cool, tint * 0.5);
  const cloth = mix(person.cloth, mix(tones.sky, tones.zenith, 0.6), tint);
  const ink = mix(tones.near, '#0b0508', 0.6);
  const rim = mix(tones.accent, tones.horizon, 0.35);
  /** Returns a gradient from the lit side of the person to the shaded one. */
  const turned = (colour: string, shine = 0.2) =>
    drawing.horizontalGradient([
      [0.1, mix(colour, warm, shine)],
      [0.5, colour],
      [1, mix(colour, ink, 0.6)],
    ]);

  const scale = (height / 214).toFixed(2);
  const side = light > 0 ? '-' : '';
  const transform = `translate(${Math.round(x)} ${Math.round(y)}) scale(${side}${scale} ${scale})`;
  drawing.group(`transform="${transform}"`, () => {
    drawing.fill(own.back ?? '', mix(own.isWorn ? cloth : hair, ink, 0.45));
    drawing.fill(outline.neck, mix(lit, shade, 0.3));
    drawing.fill(outline.farNeck, shade);
    drawing.fill(outline.shoulders, turned(cloth));
    if (own.hasEars) {
      drawing.fill(outline.ear, mix(lit, shade, 0.2));
      drawing.fill(outline.farEar, mix(shade, ink, 0.2));
    }
    if (person.clothes === 'jacket') drawing.fill(outline.lapels, mix(cloth, ink, 0.5));

    drawing.fill(outline.face, drawing.horizontalGradient([lit, mix(lit, shade, 0.25)]));
    drawing.fill(outline.farFace, drawing.horizontalGradient([shade, mix(shade, ink, 0.45)]));
    drawing.fill(outline.farCheek, mix(lit, shade, 0.42));
    drawing.fill(outline.socket, mix(lit, shade, 0.3));
    drawing.fill(outline.eye, mix('#ffffff', lit, 0.18));
    drawing.fill(
      `${circles([[-28, -2, 7.4]])}${outline.lid}${brows(person.frown, isMadeUp)}`,
      mix(hair, ink, 0.7),
    );
    drawing.fill(outline.farEye, mix(shade, ink, 0.7));
    drawing.fill(circles([[-26, -4, 1.9]]), '#fff');
    drawing.fill(outline.rim, rim, 'opacity=".75"');
    if (person.hasBeard) drawing.fill(outline.beard, turned(hair, 0.12));
    drawing.fill(outline.nose, mix(shade, ink, 0.25));
    drawing.fill(
      outline.upperLip,
      isMadeUp ? mix('#9c2735', shade, tint * 0.5) : mix(lit, shade, 0.75),
    );
    drawing.fill(
      outline.lowerLip,
      isMadeUp ? mix('#d0525a', lit, tint * 0.4) : mix(lit, shade, 0.4),
    );
    drawing.fill(outline.farLips, shade, 'opacity=".6"');
    if (own.shade) {
      const { shade: cast } = own;
      drawing.clip(outline.face, () => drawing.fill(cast, shade, 'opacity=".75"'));
    }
    drawing.fill(
      own.front ?? '',
      turned(own.isWorn ? mix(cloth, ink, 0.15) : hair, own.isWorn ? 0.2 : 0.14),
    );
    drawing.fill(clothes[person.clothes], turned(mix(cloth, ink, 0.2)));
    if (person.hasGlasses) {
      const frames = circles([
        [-31, 2, 24],
        [31, 2, 24],
      ]);
      drawing.line(`${frames}M-7-1Q0-7 7-1M-55-2L-72-8M55-2L72-8`, ink, 5);
    }
  });
}
