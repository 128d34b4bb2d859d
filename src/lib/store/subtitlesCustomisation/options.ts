/** The parts of the caption style, in the order in which the viewer goes through them. */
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
  /** Which of the offered options this is. */
  identifier: string;
  /** What a renderer applies. */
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

/** The font of the client's players. `web.css` has the same look for who never chose one. */
export const CAPTION_FONT = 'Roboto-Medium, system-ui, sans-serif';

/** White on black, to be read on any picture. */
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
