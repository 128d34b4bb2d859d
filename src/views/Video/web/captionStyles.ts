import type { TextStyle, ViewStyle } from 'react-native';
import { choices } from '../../../lib/store/subtitlesCustomisation/choices';
import {
  type CaptionDisplayOptions,
  type CaptionSettingOption,
  type DisplaySettingField,
  defaultDisplayOptions,
} from '../../../lib/store/subtitlesCustomisation/options';
import type { HtmlTextTrackDisplaySettings } from '../../../webPlayer/controls/captions/displaySettings';

/** As style sheets write it. */
export const getColourValue = (colour: string, opacity: string) => `rgba(${colour},${opacity})`;

/** Whatever was kept on the device, with all that it leaves out. */
export const formatDisplaySettings = (kept?: Partial<CaptionDisplayOptions>) =>
  Object.fromEntries(
    Object.values(defaultDisplayOptions).map((option) => [
      option.type,
      { ...option, ...kept?.[option.type], type: option.type },
    ]),
  ) as CaptionDisplayOptions;

/** What can be chosen in the place of an option. */
export const getCurrentTabOptions = ({ type }: CaptionSettingOption) => choices[type](type);

type Format = (
  option: CaptionSettingOption,
  current: CaptionDisplayOptions,
) => HtmlTextTrackDisplaySettings;

/** The player takes a colour together with its opacity, whichever of them was chosen. */
const colourOf =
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
  // The variant of the font before would stay.
  fontStyle: ({ value, fontVariant = 'normal' }) => ({ fontFamily: value, fontVariant }),
  fontColor: colourOf('fontColor', 'fontOpacity'),
  fontOpacity: colourOf('fontColor', 'fontOpacity'),
  fontSize: (fontSize) => ({ fontSize }),
  backgroundColor: colourOf('backgroundColor', 'backgroundOpacity'),
  backgroundOpacity: colourOf('backgroundColor', 'backgroundOpacity'),
  characterEdgeStyle: (option) => ({
    characterEdgeStyle: { ...option, cssProperty: 'textShadow', cssValue: option.value },
  }),
  windowColor: colourOf('windowColor', 'windowOpacity'),
  windowOpacity: colourOf('windowColor', 'windowOpacity'),
};

/** What the player is told when an option is chosen while the current ones are in force. */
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
