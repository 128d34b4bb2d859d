import type { TextStyle } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import type { CallToAction, HeroItem } from '../../lib/store/content/model';
import { CtaLinkTypes } from '../../lib/store/content/vocabulary';
import { textDirection } from '../../platform/textDirection';

type Alignments = Pick<HeroItem, 'alignmentHorizontal' | 'alignmentVertical' | 'textAlignment'> & {
  /** Horizontal alignment of the buttons in their row. */
  buttonAlignment?: HeroItem['textAlignment'];
};

/** The sides of the screen on which a line of text starts and ends, such as "left" and "right". */
export const [startSide, endSide] = textDirection.isRightToLeft
  ? (['right', 'left'] as const)
  : (['left', 'right'] as const);

const alignmentStyles: Record<string, Record<string, TextStyle>> = {
  alignmentHorizontal: {
    LEFT: { alignItems: 'flex-start' },
    CENTER: { alignItems: 'center' },
    RIGHT: { alignItems: 'flex-end' },
  },
  alignmentVertical: {
    TOP: { justifyContent: 'flex-start' },
    MIDDLE: { justifyContent: 'center' },
    BOTTOM: { justifyContent: 'flex-end' },
  },
  textAlignment: {
    LEFT: { textAlign: startSide },
    // Add padding, because the ellipsis at the end of a shortened text needs space.
    CENTER: { textAlign: 'center', paddingHorizontal: Styles.GUTTER_BIGGER },
    RIGHT: { textAlign: endSide },
  },
  buttonAlignment: {
    LEFT: { justifyContent: 'flex-start' },
    CENTER: { justifyContent: 'center' },
    RIGHT: { justifyContent: 'flex-end' },
  },
};

/**
 * Returns the styles for alignments that the service has sent. `LEFT` means the side on which lines of
 * text start.
 */
export const resolveHeroStyles = (alignments: Alignments): TextStyle[] =>
  Object.entries(alignments).flatMap(([key, value]) => alignmentStyles[key]?.[value ?? ''] ?? []);

/**
 * Returns the buttons that open a title or a section. Removes all others, such as buttons with an
 * external URL.
 */
export const getRenderedButtons = (buttons: (CallToAction | undefined)[]): CallToAction[] =>
  buttons.filter((button): button is CallToAction => {
    const { event, type, url } = button?.link ?? {};
    return !url && (event !== undefined || type === CtaLinkTypes.SECTION);
  });
