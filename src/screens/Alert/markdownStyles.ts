/*
 * Builds the default look of Markdown texts from the current theme. The renderer looks up each
 * style by the type of an element, as the parser names it; `body` is the style around all
 * elements. Types without an entry are rendered unstyled.
 */
import type { TextStyle } from 'react-native';
import { $fade } from '../../foundation/theme/colors';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';

/**
 * A caller's entry replaces the whole default entry: `strong` with only a colour is no longer
 * bold.
 */
export type MarkdownStyles = Record<string, TextStyle>;

/**
 * This is a function because the theme depends on the realm: the renderer calls it again when the
 * realm changes.
 */
export function markdownStyles(): MarkdownStyles {
  const { WHITE_COLOR: white, PRIMARY_COLOR, PRIMARY_FONT } = getTheme();
  // Converts an opacity to the argument of `$fade`: 0.3 becomes 0.7.
  const whiteAt = (opacity: number) => $fade(white, 1 - opacity);
  const code = { borderColor: whiteAt(0.3), backgroundColor: whiteAt(0.1) };
  // Headings need these values too, since their texts have no `inline` element around them that
  // would set the font.
  const text = {
    color: white,
    fontFamily: PRIMARY_FONT,
    fontSize: Styles.FONT_SIZE_BIG,
    lineHeight: Styles.FONT_SIZE_TITLE,
  };
  // In tables, each line is drawn once: the table draws its top and start edges, rows their bottom
  // edge, and cells their end edge.
  return {
    body: { paddingHorizontal: em(10) },
    text,
    paragraph: { marginTop: 0, marginBottom: Styles.GUTTER },
    heading: {
      ...text,
      marginBottom: Styles.GUTTER,
      fontSize: Styles.FONT_SIZE_X_BIGGER,
      lineHeight: em(2.25),
    },
    hr: { height: 1, marginBottom: Styles.GUTTER, backgroundColor: whiteAt(0.3) },
    strong: { fontWeight: 'bold' },
    em: { fontStyle: 'italic' },
    s: { textDecorationLine: 'line-through' },
    link: { color: PRIMARY_COLOR, textDecorationLine: 'underline' },
    blockquote: {
      paddingStart: Styles.PADDING,
      borderStartWidth: 3,
      borderColor: whiteAt(0.5),
      borderRadius: 3,
      backgroundColor: 'transparent',
    },
    bullet_list: { marginBottom: Styles.GUTTER },
    ordered_list: { marginBottom: Styles.GUTTER },
    list_item: { flexDirection: 'row' },
    code_inline: { backgroundColor: whiteAt(0.25) },
    code_block: { ...code, padding: Styles.PADDING_SMALL, borderWidth: 1 },
    fence: { ...code, padding: Styles.PADDING_SMALL, borderWidth: 1 },
    table: {
      marginBottom: Styles.GUTTER,
      borderWidth: 1,
      borderColor: whiteAt(0.3),
      borderEndWidth: 0,
      borderBottomWidth: 0,
      borderRadius: 0,
      backgroundColor: whiteAt(0.1),
    },
    tr: { flexDirection: 'row', borderBottomWidth: 1, borderColor: whiteAt(0.3) },
    th: { flex: 1, padding: Styles.PADDING_SMALL, borderEndWidth: 1, borderColor: whiteAt(0.3) },
    td: { flex: 1, padding: Styles.PADDING_SMALL, borderEndWidth: 1, borderColor: whiteAt(0.3) },
    image: { width: em(10), height: em(10), objectFit: 'contain' } as TextStyle,
  };
}
