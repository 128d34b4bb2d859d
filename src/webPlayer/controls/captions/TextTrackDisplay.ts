import {
  TEXT_CONTAINER_CLASSNAME,
  TEXT_TRACK_TEXT_CLASSNAME,
  TEXT_WRAPPER_CLASSNAME,
} from '../../engine/core/captions/classNames';
import type { HtmlTextTrackDisplaySettings } from './displaySettings';

interface DisplayConfig {
  styleTagId: string;
  /** If set, only captions inside an element with this class are styled. */
  wrapperClassName?: string;
}

export const DEFAULT_DISPLAY_CONFIG: DisplayConfig = { styleTagId: 'tk-text-track-styles' };

/** Indexes of the two rules in the style sheet for captions. */
export const CssStyleRules = { CUE_WRAPPER: 0, CUE: 1 } as const;

const isStyleRule = (rule?: CSSRule): rule is CSSStyleRule => rule instanceof CSSStyleRule;

/** Styles the captions on the page according to the viewer's settings. */
export class TextTrackDisplay {
  private readonly config: DisplayConfig;
  private element?: HTMLStyleElement;

  constructor(config: Partial<DisplayConfig> = {}) {
    this.config = { ...DEFAULT_DISPLAY_CONFIG, ...config };
  }

  createStyleElement() {
    if (this.element) return;
    const { styleTagId, wrapperClassName } = this.config;
    const selectorPrefix = [wrapperClassName, TEXT_CONTAINER_CLASSNAME]
      .filter(Boolean)
      .map((name) => `.${name} `)
      .join('');
    const rules = [TEXT_WRAPPER_CLASSNAME, TEXT_TRACK_TEXT_CLASSNAME].map(
      (name) => `${selectorPrefix}.${name} {}`,
    );
    this.element = document.createElement('style');
    this.element.id = styleTagId;
    this.element.textContent = rules.join('\n');
    document.head.append(this.element);
  }

  /** Applies caption settings. Settings that are left out don't change. */
  updateDisplaySettings(settings: HtmlTextTrackDisplaySettings) {
    this.createStyleElement();
    const rules = this.element?.sheet?.cssRules;
    const [wrapper, text] = [rules?.[CssStyleRules.CUE_WRAPPER], rules?.[CssStyleRules.CUE]];
    if (!isStyleRule(wrapper) || !isStyleRule(text)) return;
    const { characterEdgeStyle: edge, fontFamily, fontVariant } = settings;
    const omitEmpty = (styles: Record<string, string | undefined>) =>
      Object.fromEntries(Object.entries(styles).filter(([, value]) => value));
    Object.assign(
      text.style,
      omitEmpty({
        color: settings.fontColor?.value,
        backgroundColor: settings.backgroundColor?.value,
        fontFamily,
        fontVariant,
        ...(edge && { [edge.cssProperty]: edge.cssValue }),
      }),
    );
    Object.assign(
      wrapper.style,
      omitEmpty({
        fontSize: settings.fontSize?.value,
        backgroundColor: settings.windowColor?.value,
      }),
    );
  }

  /** Removes all caption settings, so that captions have their default style again. */
  reset() {
    this.element?.remove();
    this.element = undefined;
  }
}
