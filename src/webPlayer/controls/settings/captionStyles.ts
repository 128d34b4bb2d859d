/*
 * Turns the viewer's caption settings into menu entries. `getSelected` reads the name of the
 * current choice from the settings, and `getChoices` pairs each name with the partial settings
 * that select it, so both must use the same names. A colour and its opacity share one field, such
 * as `backgroundColor`, so a choice of either rebuilds the whole field and carries the other half
 * over. The functions only return values and leave the settings that they receive unchanged.
 */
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
  /** The caption settings that change when the viewer selects this choice. */
  part: Settings;
  /** Colour of the dot that is displayed before the name of this choice. */
  color?: string;
}

interface Choices {
  /**
   * Returns the `name` of the current choice, or undefined if nothing is stored and the setting
   * has no default here.
   */
  getSelected: (settings: Settings) => string | undefined;
  getChoices: (settings: Settings) => Choice[];
}

interface CaptionStyle extends Choices {
  option: TextTrackOption;
  name: string;
  /** Heading of the list of choices. By default, this is the setting's name. */
  heading?: string;
}

type ColorField = 'fontColor' | 'backgroundColor' | 'windowColor';

/**
 * Keeps the names of the colour and the opacity beside the computed `value`, because `getSelected`
 * and the next change read them back.
 */
const createColor = (identifier: ColorName, opacityLabel?: string): CaptionColor => ({
  identifier,
  value: getColorAsRgba(identifier, getOpacityValueFromLabel(opacityLabel)),
  opacityLabel,
});

/**
 * Creates the choices of a colour. A new colour keeps the current opacity, because both are stored as
 * one value.
 */
const createColorChoices = (field: ColorField): Choices => ({
  getSelected: (settings) => settings[field]?.identifier,
  getChoices: (settings) =>
    COLORS.map((name) => ({
      name,
      part: { [field]: createColor(name, settings[field]?.opacityLabel) },
      color: getColorAsRgba(name),
    })),
});

/**
 * Creates the choices of an opacity, which keep the current colour. With nothing stored, the
 * default label counts as selected, and choosing another label also stores the default colour.
 */
const createOpacityChoices = (
  field: ColorField,
  defaultColor: { identifier: ColorName; opacityLabel: string },
): Choices => ({
  getSelected: (settings) => settings[field]?.opacityLabel ?? defaultColor.opacityLabel,
  getChoices(settings) {
    // An identifier that isn't in `COLORS` gives undefined here, so the default colour replaces
    // it.
    const chosen = COLORS.find((name) => name === settings[field]?.identifier);
    return Object.keys(OPACITY_LEVELS).map((name) => ({
      name,
      part: { [field]: createColor(chosen ?? defaultColor.identifier, name) },
    }));
  },
});

/** The caption settings, in the order of the settings menu. */
export const captionStyles: CaptionStyle[] = [
  {
    option: TextTrackOption.FONT_FAMILY,
    name: 'Font family',
    getSelected: ({ fontFamily }) => fontFamily,
    getChoices: () => FONT_FAMILIES.map((name) => ({ name, part: { fontFamily: name } })),
  },
  {
    option: TextTrackOption.FONT_COLOR,
    name: 'Font color',
    heading: 'Font colour',
    ...createColorChoices('fontColor'),
  },
  {
    option: TextTrackOption.FONT_SIZE,
    name: 'Font size',
    getSelected: ({ fontSize }) => fontSize?.identifier,
    // A factor of 1.5, for example, would be stored as "1.5em".
    getChoices: () =>
      Object.entries(FONT_SIZES).map(([name, factor]) => ({
        name,
        part: { fontSize: { identifier: name, value: `${factor}em` } },
      })),
  },
  {
    option: TextTrackOption.BACKGROUND_COLOR,
    name: 'Background color',
    ...createColorChoices('backgroundColor'),
  },
  {
    option: TextTrackOption.BACKGROUND_OPACITY,
    name: 'Background opacity',
    ...createOpacityChoices('backgroundColor', DEFAULT_BACKGROUND_OPACITY),
  },
  {
    option: TextTrackOption.WINDOW_COLOR,
    name: 'Window color',
    heading: 'Window colour',
    ...createColorChoices('windowColor'),
  },
  {
    option: TextTrackOption.WINDOW_OPACITY,
    name: 'Window opacity',
    ...createOpacityChoices('windowColor', DEFAULT_BACKGROUND_OPACITY),
  },
  {
    option: TextTrackOption.CHARACTER_EDGE_STYLE,
    name: 'Character edge style',
    heading: 'Character Edge Style',
    getSelected: ({ characterEdgeStyle }) => characterEdgeStyle?.label,
    // `label` comes after the spread, so the key wins over a label in `style` and `getSelected`
    // finds it again.
    getChoices: () =>
      Object.entries(CHARACTER_EDGE_STYLE).map(([name, style]) => ({
        name,
        part: { characterEdgeStyle: { ...style, label: name } },
      })),
  },
  {
    option: TextTrackOption.FONT_OPACITY,
    name: 'Font opacity',
    ...createOpacityChoices('fontColor', DEFAULT_FONT_OPACITY),
  },
];
