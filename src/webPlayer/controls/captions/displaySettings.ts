export interface CaptionColor {
  identifier: string;
  /** As style sheets write it. */
  value: string;
  opacityLabel?: string;
}

export interface CharacterEdgeStyle {
  cssProperty: 'textShadow';
  cssValue: string;
  label: string;
}

/** The look that the viewer gave to captions. What it leaves out is as the page has it. */
export interface HtmlTextTrackDisplaySettings {
  fontColor?: CaptionColor;
  /** Behind the text itself. */
  backgroundColor?: CaptionColor;
  /** Of the window around it. */
  windowColor?: CaptionColor;
  fontSize?: { identifier: string; value: string };
  fontFamily?: string;
  fontVariant?: string;
  characterEdgeStyle?: CharacterEdgeStyle;
}
