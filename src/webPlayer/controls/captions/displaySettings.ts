export interface CaptionColor {
  identifier: string;
  /** A CSS colour. */
  value: string;
  opacityLabel?: string;
}

export interface CharacterEdgeStyle {
  cssProperty: 'textShadow';
  cssValue: string;
  label: string;
}

/**
 * The caption settings that a viewer has chosen. Where a setting is missing, captions keep their
 * default style.
 */
export interface HtmlTextTrackDisplaySettings {
  fontColor?: CaptionColor;
  /** Colour behind the text itself. */
  backgroundColor?: CaptionColor;
  /** Colour of the window around the text. */
  windowColor?: CaptionColor;
  fontSize?: { identifier: string; value: string };
  fontFamily?: string;
  fontVariant?: string;
  characterEdgeStyle?: CharacterEdgeStyle;
}
