/** An element of a TTML document, such as a paragraph (`p`) or a line break (`br`). */
interface TtmlNode {
  contents?: TtmlNode[];
  kind?: string;
  text?: string | null;
}

interface Caption {
  end: number;
  isd: TtmlNode;
  start: number;
}

interface Parser {
  parse(...args: unknown[]): Caption[];
}

const htmlEscapes: Record<string, string> = { '&': '&amp;', '<': '&lt;' };

function textOf({ contents = [], kind, text }: TtmlNode): string {
  if (kind === 'br') return '\n';
  const isOneLine = kind === 'p' || kind === 'span';
  return (text ?? '') + contents.map(textOf).join(isOneLine ? '' : '\n');
}

/**
 * Extends the TTML parser of dash.js so that it returns captions as plain text. Otherwise dash.js would
 * render them itself, without the caption style that the viewer has chosen.
 */
export function plainTextTtmlParser(this: { parent: Parser }): Parser {
  const { parse } = this.parent;
  return {
    parse: (...args) =>
      parse(...args).map(({ end, isd, start }) => {
        const data = textOf(isd).replace(
          /[&<]/g,
          (character) => htmlEscapes[character] ?? character,
        );
        return { data, end, isd, start };
      }),
  };
}
