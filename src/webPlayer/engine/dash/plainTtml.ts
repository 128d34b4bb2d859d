/** A part of a TTML document, as it stands on the screen for a while. */
interface Piece {
  contents?: Piece[];
  kind?: string;
  text?: string | null;
}

interface Scene {
  end: number;
  isd: Piece;
  start: number;
}

interface Parser {
  parse(...given: unknown[]): Scene[];
}

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;' };

function textOf({ contents = [], kind, text }: Piece): string {
  if (kind === 'br') return '\n';
  const isOneLine = kind === 'p' || kind === 'span';
  return (text ?? '') + contents.map(textOf).join(isOneLine ? '' : '\n');
}

/**
 * Extends the engine's parser. By itself the engine would draw TTML into a place of its own, where the
 * viewer's choice of a look does not reach it: so it gets texts, as from any other captions.
 */
export function plainTtml(this: { parent: Parser }): Parser {
  const { parse } = this.parent;
  return {
    parse: (...given) =>
      parse(...given).map(({ end, isd, start }) => {
        const data = textOf(isd).replace(/[&<]/g, (sign) => escapes[sign] ?? sign);
        return { data, end, isd, start };
      }),
  };
}
