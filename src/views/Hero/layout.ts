import type { TextStyle } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import type { CallToAction, HeroItem } from '../../lib/store/content/model';
import { CtaLinkTypes } from '../../lib/store/content/vocabulary';
import { textDirection } from '../../platform/textDirection';

type Alignments = Pick<HeroItem, 'alignmentHorizontal' | 'alignmentVertical' | 'textAlignment'> & {
  /** Of the buttons, which may need more room than the text above them. */
  buttonAlignment?: HeroItem['textAlignment'];
};

/** The sides where the reading begins and ends, for what is not mirrored by itself. */
export const [near, far] = textDirection.isRightToLeft
  ? (['right', 'left'] as const)
  : (['left', 'right'] as const);

const looks: Record<string, Record<string, TextStyle>> = {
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
    LEFT: { textAlign: near },
    // Dots follow a centred text that is cut, and need a place to stand.
    CENTER: { textAlign: 'center', paddingHorizontal: Styles.GUTTER_BIGGER },
    RIGHT: { textAlign: far },
  },
  buttonAlignment: {
    LEFT: { justifyContent: 'flex-start' },
    CENTER: { justifyContent: 'center' },
    RIGHT: { justifyContent: 'flex-end' },
  },
};

/** Places the content of a column, and the lines of a text. "Left" is where the reading begins. */
export const resolveHeroStyles = (alignments: Alignments): TextStyle[] =>
  Object.entries(alignments).flatMap(([key, value]) => looks[key]?.[value ?? ''] ?? []);

/** The buttons that lead somewhere within the client. */
export const getRenderedButtons = (buttons: (CallToAction | undefined)[]): CallToAction[] =>
  buttons.filter((button): button is CallToAction => {
    const { event, type, url } = button?.link ?? {};
    return !url && (event !== undefined || type === CtaLinkTypes.SECTION);
  });
