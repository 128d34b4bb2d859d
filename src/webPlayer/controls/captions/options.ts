/*
 * Holds the choices for caption settings and turns them into CSS values. An opacity label becomes
 * a number in `getOpacityValueFromLabel`, which `getColorAsRgba` can insert into a colour
 * template: "50%" gives 0.5, and RED then gives "rgba(255, 0, 0, 0.5)". The shadows are written as
 * short pairs and expanded once, when the module loads, into `CHARACTER_EDGE_STYLE`.
 */
import { stringEnum, type ValueOf } from '../../../foundation/stringEnum';
import type { CharacterEdgeStyle } from './displaySettings';

/** The caption settings that a viewer can change. */
export const TextTrackOption = stringEnum(
  'BACKGROUND_COLOR',
  'BACKGROUND_OPACITY',
  'CHARACTER_EDGE_STYLE',
  'FONT_COLOR',
  'FONT_FAMILY',
  'FONT_SIZE',
  'FONT_OPACITY',
  'WINDOW_COLOR',
  'WINDOW_OPACITY',
);
export type TextTrackOption = ValueOf<typeof TextTrackOption>;

/** Id of the menu that lists all caption settings. */
export const SubMenuOption = stringEnum('SHOW_TEXT_TRACK_OPTIONS');
export type SubMenuOption = ValueOf<typeof SubMenuOption>;

/** CSS colours. The percent sign is a placeholder for the opacity. */
export const Colors = {
  BLACK: 'rgba(0, 0, 0, %)',
  BLUE: 'rgba(0, 0, 255, %)',
  CYAN: 'rgba(0, 255, 255, %)',
  GREEN: 'rgba(0, 128, 0, %)',
  MAGENTA: 'rgba(255, 0, 255, %)',
  RED: 'rgba(255, 0, 0, %)',
  YELLOW: 'rgba(255, 255, 0, %)',
  WHITE: 'rgba(255, 255, 255, %)',
} as const;
export type ColorName = keyof typeof Colors;

/**
 * The type rejects unknown names but not omissions, so a colour added to `Colors` must be added
 * here too.
 */
export const COLORS: ColorName[] = [
  'WHITE',
  'YELLOW',
  'GREEN',
  'CYAN',
  'BLUE',
  'MAGENTA',
  'RED',
  'BLACK',
];

export const OPACITY_LEVELS: Record<string, number> = {
  '0%': 0,
  '25%': 0.25,
  '50%': 0.5,
  '75%': 0.75,
  '100%': 1,
};

/** Font sizes as factors of the default size. */
export const FONT_SIZES: Record<string, number> = {
  '50%': 0.5,
  '75%': 0.75,
  '100%': 1,
  '150%': 1.5,
  '200%': 2,
  '300%': 3,
  '400%': 4,
};

export const FONT_FAMILIES = [
  'Arial',
  'Verdana',
  'Lucida',
  'Times New Roman',
  'Courier',
  'Impact',
  'Trebuchet',
  'Georgia',
];

const DARK = 'rgb(34 34 34)';
const LIGHT = 'rgb(204 204 204)';

/**
 * Builds one `text-shadow` value; CSS draws the first layer on top.
 */
const createShadow = (...layers: string[]) => layers.join(', ');

/**
 * Each pair is a label and a CSS value. "Raised" stacks four sharp layers, offset by 1 to 2.5 px,
 * into a solid edge; "Outline" repeats one blurred layer five times, because a single one would be
 * fainter.
 */
const shadows = {
  None: ['none', 'none'],
  'Drop Shadow': [
    'dropShadow',
    createShadow(
      ...[2.53333, 3.37778, 4.22222].map((blur) => `${DARK} 1.68889px 1.68889px ${blur}px`),
    ),
  ],
  Raised: [
    'raised',
    createShadow(...[1, 1.5, 2, 2.5].map((step) => `${DARK} ${step}px ${step}px`)),
  ],
  Depressed: ['depressed', createShadow(`${LIGHT} 1px 1px`, `${DARK} -1px -1px`)],
  Outline: ['outline', createShadow(...Array(5).fill(`${DARK} 0px 0px 1.68889px`))],
} as const;

/**
 * "None" keeps the explicit value "none": `TextTrackDisplay` skips empty values, so an empty
 * string would leave an earlier shadow in place.
 */
export const CHARACTER_EDGE_STYLE: Record<string, CharacterEdgeStyle> = Object.fromEntries(
  Object.entries(shadows).map(([name, [label, cssValue]]) => [
    name,
    { cssProperty: 'textShadow', cssValue, label },
  ]),
);

/**
 * Colour and opacity that the caption settings assume for the background and the window until the
 * viewer has chosen others.
 */
export const DEFAULT_BACKGROUND_OPACITY = {
  identifier: 'BLACK',
  value: '#000',
  opacityLabel: '100%',
} as const;
export const DEFAULT_FONT_OPACITY = {
  identifier: 'WHITE',
  value: '#fff',
  opacityLabel: '100%',
} as const;

/**
 * `replace` with a string changes only the first match, so a template must contain a single
 * percent sign. An opacity of 0 is kept; the default applies only to undefined.
 */
export const getColorAsRgba = (name: ColorName, opacity = 1): string =>
  Colors[name].replace('%', String(opacity));

/**
 * A missing label gives undefined, which `getColorAsRgba` treats as fully opaque, whereas "0%"
 * gives 0.
 */
export const getOpacityValueFromLabel = (label?: string): number | undefined =>
  label ? OPACITY_LEVELS[label] : undefined;
