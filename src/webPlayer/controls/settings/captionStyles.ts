import type { CaptionColor, HtmlTextTrackDisplaySettings } from '../captions/displaySettings';
import {
  CHARACTER_EDGE_STYLE,
  COLORS,
  type ColorName,
  DEFAULT_BACKGROUND_OPACITY,
  DEFAULT_FONT_OPACITY,
  FONT_FAMILIES,
  FONT_SIZES,
  getColorAsRgba,
  getOpacityValueFromLabel,
  OPACITY_LEVELS,
  TextTrackOption,
} from '../captions/options';

type Settings = HtmlTextTrackDisplaySettings;

interface Choice {
  name: string;
  /** What it changes. */
  part: Settings;
  /** Shown beside its name. */
  color?: string;
}

interface Choices {
  chosenIn: (settings: Settings) => string | undefined;
  choicesIn: (settings: Settings) => Choice[];
}

interface CaptionStyle extends Choices {
  option: TextTrackOption;
  name: string;
  /** Over its choices, where that is not its name. */
  heading?: string;
}

type ColorField = 'fontColor' | 'backgroundColor' | 'windowColor';

const colorOf = (identifier: ColorName, opacityLabel?: string): CaptionColor => ({
  identifier,
  value: getColorAsRgba(identifier, getOpacityValueFromLabel(opacityLabel)),
  opacityLabel,
});

/** A colour and its opacity are one: whoever chooses one of them keeps the other. */
const colors = (field: ColorField): Choices => ({
  chosenIn: (settings) => settings[field]?.identifier,
  choicesIn: (settings) =>
    COLORS.map((name) => ({
      name,
      part: { [field]: colorOf(name, settings[field]?.opacityLabel) },
      color: getColorAsRgba(name),
    })),
});

const opacities = (
  field: ColorField,
  usual: { identifier: ColorName; opacityLabel: string },
): Choices => ({
  chosenIn: (settings) => settings[field]?.opacityLabel ?? usual.opacityLabel,
  choicesIn(settings) {
    const chosen = COLORS.find((name) => name === settings[field]?.identifier);
    return Object.keys(OPACITY_LEVELS).map((name) => ({
      name,
      part: { [field]: colorOf(chosen ?? usual.identifier, name) },
    }));
  },
});

/** The parts of the look of captions, in the order shown. */
export const captionStyles: CaptionStyle[] = [
  {
    option: TextTrackOption.FONT_FAMILY,
    name: 'Font family',
    chosenIn: ({ fontFamily }) => fontFamily,
    choicesIn: () => FONT_FAMILIES.map((name) => ({ name, part: { fontFamily: name } })),
  },
  {
    option: TextTrackOption.FONT_COLOR,
    name: 'Font color',
    heading: 'Font colour',
    ...colors('fontColor'),
  },
  {
    option: TextTrackOption.FONT_SIZE,
    name: 'Font size',
    chosenIn: ({ fontSize }) => fontSize?.identifier,
    choicesIn: () =>
      Object.entries(FONT_SIZES).map(([name, factor]) => ({
        name,
        part: { fontSize: { identifier: name, value: `${factor}em` } },
      })),
  },
  {
    option: TextTrackOption.BACKGROUND_COLOR,
    name: 'Background color',
    ...colors('backgroundColor'),
  },
  {
    option: TextTrackOption.BACKGROUND_OPACITY,
    name: 'Background opacity',
    ...opacities('backgroundColor', DEFAULT_BACKGROUND_OPACITY),
  },
  {
    option: TextTrackOption.WINDOW_COLOR,
    name: 'Window color',
    heading: 'Window colour',
    ...colors('windowColor'),
  },
  {
    option: TextTrackOption.WINDOW_OPACITY,
    name: 'Window opacity',
    ...opacities('windowColor', DEFAULT_BACKGROUND_OPACITY),
  },
  {
    option: TextTrackOption.CHARACTER_EDGE_STYLE,
    name: 'Character edge style',
    heading: 'Character Edge Style',
    chosenIn: ({ characterEdgeStyle }) => characterEdgeStyle?.label,
    choicesIn: () =>
      Object.entries(CHARACTER_EDGE_STYLE).map(([name, style]) => ({
        name,
        part: { characterEdgeStyle: { ...style, label: name } },
      })),
  },
  {
    option: TextTrackOption.FONT_OPACITY,
    name: 'Font opacity',
    ...opacities('fontColor', DEFAULT_FONT_OPACITY),
  },
];
