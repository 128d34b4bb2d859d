import type { TextStyle, ViewStyle } from 'react-native';
import { choices } from '../../../lib/store/subtitlesCustomisation/choices';
import {
  type CaptionDisplayOptions,
  type CaptionSettingOption,
  type DisplaySettingField,
  defaultDisplayOptions,
} from '../../../lib/store/subtitlesCustomisation/options';
import type { HtmlTextTrackDisplaySettings } from '../../../webPlayer/controls/captions/displaySettings';

/** Returns a CSS colour. `colour` contains red, green and blue, such as "255,0,0". */
export const getColourValue = (colour: string, opacity: string) => `rgba(${colour},${opacity})`;

/** Completes a saved caption style with the default options. */
export const formatDisplaySettings = (savedOptions?: Partial<CaptionDisplayOptions>) =>
  Object.fromEntries(
    Object.values(defaultDisplayOptions).map((option) => [
      option.type,
      { ...option, ...savedOptions?.[option.type], type: option.type },
    ]),
  ) as CaptionDisplayOptions;

/** Returns all options for the setting to which this option belongs, such as all font colours. */
export const getCurrentTabOptions = ({ type }: CaptionSettingOption) => choices[type](type);

type Format = (
  option: CaptionSettingOption,
  current: CaptionDisplayOptions,
) => HtmlTextTrackDisplaySettings;

/** Returns a function that combines a colour and its opacity in one value, as the player expects. */
const createColourFormat =
  (
    color: 'fontColor' | 'backgroundColor' | 'windowColor',
    opacity: 'fontOpacity' | 'backgroundOpacity' | 'windowOpacity',
  ): Format =>
  (option, current) => {
    const next = { ...current, [option.type]: option };
    const value = getColourValue(next[color].value, next[opacity].value);
    return { [color]: { ...option, value } };
  };

const formats: Record<DisplaySettingField, Format> = {
  // Always set the variant. Otherwise the variant of the previous font would stay.
  fontStyle: ({ value, fontVariant = 'normal' }) => ({ fontFamily: value, fontVariant }),
  fontColor: createColourFormat('fontColor', 'fontOpacity'),
  fontOpacity: createColourFormat('fontColor', 'fontOpacity'),
  fontSize: (fontSize) => ({ fontSize }),
  backgroundColor: createColourFormat('backgroundColor', 'backgroundOpacity'),
  backgroundOpacity: createColourFormat('backgroundColor', 'backgroundOpacity'),
  characterEdgeStyle: (option) => ({
    characterEdgeStyle: { ...option, cssProperty: 'textShadow', cssValue: option.value },
  }),
  windowColor: createColourFormat('windowColor', 'windowOpacity'),
  windowOpacity: createColourFormat('windowColor', 'windowOpacity'),
};

/**
 * Converts the selected option to the player's format. `current` contains the other options: a new
 * colour, for example, keeps the current opacity.
 */
export const formatToCCDisplaySetting: Format = (option, current) =>
  formats[option.type](option, current);

export const getBackgroundStyles = ({
  backgroundColor,
  backgroundOpacity,
}: Pick<CaptionDisplayOptions, 'backgroundColor' | 'backgroundOpacity'>): ViewStyle => ({
  backgroundColor: getColourValue(backgroundColor.value, backgroundOpacity.value),
});

export const getWindowStyles = ({
  windowColor,
  windowOpacity,
}: Pick<CaptionDisplayOptions, 'windowColor' | 'windowOpacity'>): ViewStyle => ({
  backgroundColor: getColourValue(windowColor.value, windowOpacity.value),
});

export const getFontStyles = ({
  fontColor,
  fontOpacity,
  fontSize,
  fontStyle,
  characterEdgeStyle,
}: Omit<
  CaptionDisplayOptions,
  'backgroundColor' | 'backgroundOpacity' | 'windowColor' | 'windowOpacity'
>) =>
  ({
    color: getColourValue(fontColor.value, fontOpacity.value),
    fontSize: fontSize.value,
    fontFamily: fontStyle.value,
    fontVariant: [fontStyle.fontVariant ?? 'normal'],
    [characterEdgeStyle.cssProperty ?? 'textShadow']: characterEdgeStyle.value,
  }) as unknown as TextStyle;
