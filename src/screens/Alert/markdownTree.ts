/** An element of a Markdown text, such as a paragraph, a link or a piece of plain text. */
export interface MarkdownNode {
  key: string;
  type: string;
  attributes: Record<string, string | number>;
  /** The text of the element. For an item of a list, the bullet or number before the item. */
  content: string;
  children: MarkdownNode[];
}

/**
 * Matches characters that may be Markdown. Some are Markdown only at the start or the end of a line.
 */
const markup = /[\\`*_~[\]<>&|#]|^\s*([-+=]|\d+[.)])|^( {4}| *\t)| {2}$/m;

export const hasMarkup = (text: string) => markup.test(text);

const createNode = (key: string, type: string, children: MarkdownNode[], content = '') => ({
  key,
  type,
  attributes: {},
  content,
  children,
});

/**
 * Returns the paragraphs of a text without Markdown. Paragraphs are separated by empty lines; a single
 * line break becomes a space.
 */
export const paragraphsOf = (text: string): MarkdownNode[] =>
  text
    .trim()
    .split(/\s*\n\s*\n\s*/)
    .map((paragraph, index) => {
      const characters = createNode('characters', 'text', [], paragraph.replace(/\s*\n\s*/g, ' '));
      return createNode(String(index), 'paragraph', [createNode('line', 'inline', [characters])]);
    });
