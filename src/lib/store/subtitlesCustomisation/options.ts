/** The caption settings, in the order of the settings menu. */
export const DisplaySettingFieldType = {
  FONT_FAMILY: 'fontStyle',
  FONT_COLOR: 'fontColor',
  FONT_OPACITY: 'fontOpacity',
  FONT_SIZE: 'fontSize',
  BACKGROUND_COLOR: 'backgroundColor',
  BACKGROUND_OPACITY: 'backgroundOpacity',
  CHARACTER_EDGE_STYLE: 'characterEdgeStyle',
  WINDOW_COLOR: 'windowColor',
  WINDOW_OPACITY: 'windowOpacity',
} as const;
export type DisplaySettingField =
  (typeof DisplaySettingFieldType)[keyof typeof DisplaySettingFieldType];

export interface CaptionSettingOption {
  /** Identifies the option within its setting, such as "100%" for the font size. */
  identifier: string;
  /** The value that the option has in the CSS of the captions, such as "3rem" for the font size. */
  value: string;
  label: string;
  type: DisplaySettingField;
  shouldTranslateLabel: boolean;
  cssProperty?: 'textShadow';
  cssValue?: string;
  fontVariant?: string;
}

export type CaptionDisplayOptions = Record<DisplaySettingField, CaptionSettingOption>;

const option = (
  type: DisplaySettingField,
  identifier: string,
  value: string,
  label: string,
): CaptionSettingOption => ({ identifier, value, label, type, shouldTranslateLabel: true });

/** The default font of captions. Keep it equal to the font in `src/views/Video/web/web.css`. */
export const CAPTION_FONT = 'Roboto-Medium, system-ui, sans-serif';

/** The default caption style: white text on a dark background, which is readable on any video. */
export const defaultDisplayOptions: CaptionDisplayOptions = {
  fontStyle: option('fontStyle', 'Default', CAPTION_FONT, 'closedCaptionFontType'),
  fontColor: option(
    'fontColor',
    'closedCaptionColourWhite',
    '255,255,255',
    'closedCaptionFontColour',
  ),
  fontOpacity: option('fontOpacity', 'opaque', '1', 'closedCaptionCharacterFontOpacity'),
  fontSize: option('fontSize', '100%', '3rem', 'closedCaptionFontSize'),
  backgroundColor: option(
    'backgroundColor',
    'closedCaptionColourBlack',
    '0,0,0',
    'closedCaptionBackgroundColour',
  ),
  backgroundOpacity: option(
    'backgroundOpacity',
    'semi_opaque',
    '0.75',
    'closedCaptionCharacterBackgroundOpacity',
  ),
  characterEdgeStyle: {
    ...option('characterEdgeStyle', 'closedCaptionNone', 'none', 'closedCaptionCharacterEdgeStyle'),
    cssProperty: 'textShadow',
  },
  windowColor: option(
    'windowColor',
    'closedCaptionColourBlack',
    '0,0,0',
    'closedCaptionWindowColour',
  ),
  windowOpacity: option('windowOpacity', 'transparent', '0', 'closedCaptionCharacterWindowOpacity'),
};
