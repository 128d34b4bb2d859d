import type { ValueOf } from '../../../foundation/stringEnum';
import { TTS_LABELS } from '../../../localisation/labelKeys';
import { CAPTION_FONT, type CaptionSettingOption, type DisplaySettingField } from './options';

/**
 * The label keys of the caption settings.
 * @public For menus that list these settings.
 */
export const DisplaySettingLabel = {
  FONT_STYLE: TTS_LABELS.FONT_TYPE,
  FONT_COLOR: TTS_LABELS.FONT_COLOR,
  FONT_OPACITY: TTS_LABELS.FONT_OPACITY,
  FONT_SIZE: TTS_LABELS.FONT_SIZE,
  BACKGROUND_COLOR: TTS_LABELS.BACKGROUND_COLOR,
  BACKGROUND_OPACITY: TTS_LABELS.BACKGROUND_OPACITY,
  CHARACTER_EDGE_STYLE: TTS_LABELS.CHARACTER_EDGE_STYLE,
  WINDOW_COLOR: TTS_LABELS.WINDOW_COLOR,
  WINDOW_OPACITY: TTS_LABELS.WINDOW_OPACITY,
} as const;

export const DisplaySettingColourLabel = {
  WHITE: 'closedCaptionColourWhite',
  BLACK: 'closedCaptionColourBlack',
  RED: 'closedCaptionColourRed',
  GREEN: 'closedCaptionColourGreen',
  BLUE: 'closedCaptionColourBlue',
  YELLOW: 'closedCaptionColourYellow',
  MAGENTA: 'closedCaptionColourMagenta',
  CYAN: 'closedCaptionColourCyan',
} as const;

const COLOURS: Record<ValueOf<typeof DisplaySettingColourLabel>, string> = {
  closedCaptionColourWhite: '255,255,255',
  closedCaptionColourBlack: '0,0,0',
  closedCaptionColourRed: '255,0,0',
  closedCaptionColourGreen: '0,255,0',
  closedCaptionColourBlue: '0,0,255',
  closedCaptionColourYellow: '255,255,0',
  closedCaptionColourMagenta: '255,0,255',
  closedCaptionColourCyan: '0,255,255',
};

export const DisplaySettingOpacityIdentifier = {
  TRANSPARENT: 'transparent',
  SEMI_TRANSPARENT: 'semi_transparent',
  SEMI_OPAQUE: 'semi_opaque',
  OPAQUE: 'opaque',
} as const;
export const DisplaySettingOpacityLabel = {
  TRANSPARENT: '0%',
  SEMI_TRANSPARENT: '25%',
  SEMI_OPAQUE: '75%',
  OPAQUE: '100%',
} as const;

const OPACITIES = (
  [
    ['TRANSPARENT', '0'],
    ['SEMI_TRANSPARENT', '0.25'],
    ['SEMI_OPAQUE', '0.75'],
    ['OPAQUE', '1'],
  ] as const
).map(([name, value]) => ({
  identifier: DisplaySettingOpacityIdentifier[name],
  label: DisplaySettingOpacityLabel[name],
  value,
}));

export const FontSizeIdentifier = {
  SMALLER: '50%',
  SMALL: '75%',
  STANDARD: '100%',
  LARGE: '150%',
  LARGER: '175%',
  LARGEST: '200%',
} as const;

export const FONT_SIZES = [
  { identifier: FontSizeIdentifier.SMALLER, value: '1.5rem' },
  { identifier: FontSizeIdentifier.SMALL, value: '2.25rem' },
  { identifier: FontSizeIdentifier.STANDARD, value: '3rem' },
  { identifier: FontSizeIdentifier.LARGE, value: '4.5rem' },
  { identifier: FontSizeIdentifier.LARGER, value: '5.25rem' },
  { identifier: FontSizeIdentifier.LARGEST, value: '6rem' },
];

export const IFontFamilyIdentifier = {
  DEFAULT: 'Default',
  MONOSPACED_SERIF: 'Monospaced Serif',
  PROPORTIONAL_SERIF: 'Proportional Serif',
  MONOSPACED_SANS_SERIF: 'Monospaced Sans-Serif',
  PROPORTIONAL_SANS_SERIF: 'Proportional Sans-Serif',
  CASUAL: 'Casual',
  CURSIVE: 'Cursive',
  SMALL_CAPITALS: 'Small Capitals',
} as const;

/** Returns a CSS font list: the caption font of the device, a web font and a generic font. */
const createFontList = (resident: string, web: string, generic: string) =>
  `"resident-CC-${resident}-font", "${web}", ${generic}`;

export const FONT_FAMILIES = [
  { identifier: IFontFamilyIdentifier.DEFAULT, value: CAPTION_FONT },
  {
    identifier: IFontFamilyIdentifier.MONOSPACED_SERIF,
    value: createFontList('MonospacedSerif', 'Courier Prime', 'monospace'),
  },
  {
    identifier: IFontFamilyIdentifier.PROPORTIONAL_SERIF,
    value: createFontList('ProportionalSerif', 'PT Serif Caption', 'serif'),
  },
  {
    identifier: IFontFamilyIdentifier.MONOSPACED_SANS_SERIF,
    value: createFontList('MonospacedSansSerif', 'PT Mono', 'monospace'),
  },
  {
    identifier: IFontFamilyIdentifier.PROPORTIONAL_SANS_SERIF,
    value: createFontList('ProportionalSansSerif', 'PT Sans Caption', 'sans-serif'),
  },
  {
    identifier: IFontFamilyIdentifier.CASUAL,
    value: createFontList('Casual', 'Handlee', 'casual'),
  },
  {
    identifier: IFontFamilyIdentifier.CURSIVE,
    value: createFontList('Cursive', 'Dancing Script', 'cursive'),
  },
  {
    identifier: IFontFamilyIdentifier.SMALL_CAPITALS,
    value: createFontList('SmallCapitals', 'Marcellus SC', 'sans-serif'),
    fontVariant: 'small-caps',
  },
].map((family) => ({ fontVariant: 'normal', ...family }));

export const CharacterEdgeLabels = {
  NO_EDGE: 'closedCaptionNone',
  MEDIUM_EDGE: 'closedCaptionEdgeMedium',
  RAISED_EDGE: 'closedCaptionEdgeRaised',
  DEPRESSED: 'closedCaptionEdgeDepressed',
  UNIFORM: 'closedCaptionEdgeUniform',
  DROP_SHADOW: 'closedCaptionEdgeDropShadow',
} as const;

const DARK = 'rgb(34,34,34)';
const BRIGHT = 'rgb(204,204,204)';

export const CHARACTER_EDGE_STYLES = [
  { identifier: CharacterEdgeLabels.NO_EDGE, value: 'none' },
  { identifier: CharacterEdgeLabels.MEDIUM_EDGE, value: '2px 2px rgba(0,0,0,1)' },
  {
    identifier: CharacterEdgeLabels.RAISED_EDGE,
    value: `${DARK} 1px 1px, ${DARK} 1.5px 1.5px, ${DARK} 2px 2px`,
  },
  { identifier: CharacterEdgeLabels.DEPRESSED, value: `${BRIGHT} 1px 1px, ${DARK} -1px -1px` },
  { identifier: CharacterEdgeLabels.UNIFORM, value: `${BRIGHT} 0px 0px 10px` },
  {
    identifier: CharacterEdgeLabels.DROP_SHADOW,
    value: [2, 2.66667, 3.33333].map((blur) => `${DARK} 1.33333px 1.33333px ${blur}px`).join(', '),
  },
].map((style) => ({ cssProperty: 'textShadow' as const, ...style }));

type Choices = (type: DisplaySettingField) => CaptionSettingOption[];
type Choice = Omit<CaptionSettingOption, 'type' | 'label' | 'shouldTranslateLabel'>;

/**
 * Returns a function that creates the options of a caption setting, such as the font sizes. Each option
 * is labelled with its identifier.
 */
const createChoices =
  (choices: Choice[], shouldTranslateLabel: boolean): Choices =>
  (type) =>
    choices.map((choice) => ({ ...choice, type, label: choice.identifier, shouldTranslateLabel }));

export const getColoursByOpacity = createChoices(
  Object.entries(COLOURS).map(([identifier, value]) => ({ identifier, value })),
  true,
);
export const getFontSizes = createChoices(FONT_SIZES, false);
export const getFontFamilies = createChoices(FONT_FAMILIES, false);
export const getCharacterStyles = createChoices(CHARACTER_EDGE_STYLES, true);
export const getOpacitiesByIdentifier: Choices = (type) =>
  OPACITIES.map((opacity) => ({ ...opacity, type, shouldTranslateLabel: false }));

/**
 * Returns the RGB values of a colour, such as "255,0,0", by its label key.
 * @public For players that know only the label key.
 */
export const getColourValue = (label: string): string | undefined =>
  Object.hasOwn(COLOURS, label) ? COLOURS[label as keyof typeof COLOURS] : undefined;

/** Functions that return the options of each caption setting. */
export const choices = {
  fontStyle: getFontFamilies,
  fontColor: getColoursByOpacity,
  fontOpacity: getOpacitiesByIdentifier,
  fontSize: getFontSizes,
  backgroundColor: getColoursByOpacity,
  backgroundOpacity: getOpacitiesByIdentifier,
  characterEdgeStyle: getCharacterStyles,
  windowColor: getColoursByOpacity,
  windowOpacity: getOpacitiesByIdentifier,
};
