import {
  TEXT_CONTAINER_CLASSNAME,
  TEXT_TRACK_TEXT_CLASSNAME,
  TEXT_WRAPPER_CLASSNAME,
} from '../../engine/core/captions/classNames';
import type { HtmlTextTrackDisplaySettings } from './displaySettings';

interface DisplayConfig {
  styleTagId: string;
  /** Captions outside of an element of this class keep their look. */
  wrapperClassName?: string;
}

export const DEFAULT_DISPLAY_CONFIG: DisplayConfig = { styleTagId: 'tk-text-track-styles' };

/** The places of the rules in their style sheet. */
export const CssStyleRules = { CUE_WRAPPER: 0, CUE: 1 } as const;

const isStyleRule = (rule?: CSSRule): rule is CSSStyleRule => rule instanceof CSSStyleRule;

/** Gives a look to the captions on the page. */
export class TextTrackDisplay {
  private readonly config: DisplayConfig;
  private element?: HTMLStyleElement;

  constructor(config: Partial<DisplayConfig> = {}) {
    this.config = { ...DEFAULT_DISPLAY_CONFIG, ...config };
  }

  createStyleElement() {
    if (this.element) return;
    const { styleTagId, wrapperClassName } = this.config;
    const around = [wrapperClassName, TEXT_CONTAINER_CLASSNAME]
      .filter(Boolean)
      .map((name) => `.${name} `)
      .join('');
    const rules = [TEXT_WRAPPER_CLASSNAME, TEXT_TRACK_TEXT_CLASSNAME].map(
      (name) => `${around}.${name} {}`,
    );
    this.element = document.createElement('style');
    this.element.id = styleTagId;
    this.element.textContent = rules.join('\n');
    document.head.append(this.element);
  }

  /** What the settings leave out stays as it is. */
  updateDisplaySettings(settings: HtmlTextTrackDisplaySettings) {
    this.createStyleElement();
    const rules = this.element?.sheet?.cssRules;
    const [wrapper, text] = [rules?.[CssStyleRules.CUE_WRAPPER], rules?.[CssStyleRules.CUE]];
    if (!isStyleRule(wrapper) || !isStyleRule(text)) return;
    const { characterEdgeStyle: edge, fontFamily, fontVariant } = settings;
    const given = (styles: Record<string, string | undefined>) =>
      Object.fromEntries(Object.entries(styles).filter(([, value]) => value));
    Object.assign(
      text.style,
      given({
        color: settings.fontColor?.value,
        backgroundColor: settings.backgroundColor?.value,
        fontFamily,
        fontVariant,
        ...(edge && { [edge.cssProperty]: edge.cssValue }),
      }),
    );
    Object.assign(
      wrapper.style,
      given({ fontSize: settings.fontSize?.value, backgroundColor: settings.windowColor?.value }),
    );
  }

  /** Captions look as the page has them. */
  reset() {
    this.element?.remove();
    this.element = undefined;
  }
}
