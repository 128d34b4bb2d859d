/** An element of a text: a paragraph, a link, a run of letters. */
export interface MarkdownNode {
  key: string;
  type: string;
  attributes: Record<string, string | number>;
  /** Its letters; for an item of a list the mark before it. */
  content: string;
  children: MarkdownNode[];
}

/** What can mean more than itself, here or at the beginning or the end of a line. */
const markup = /[\\`*_~[\]<>&|#]|^\s*([-+=]|\d+[.)])|^( {4}| *\t)| {2}$/m;

export const hasMarkup = (text: string) => markup.test(text);

const nodeOf = (key: string, type: string, children: MarkdownNode[], content = '') => ({
  key,
  type,
  attributes: {},
  content,
  children,
});

/** The paragraphs of a text without markup, in which a single break is no more than a blank. */
export const paragraphsOf = (text: string): MarkdownNode[] =>
  text
    .trim()
    .split(/\s*\n\s*\n\s*/)
    .map((paragraph, index) => {
      const letters = nodeOf('letters', 'text', [], paragraph.replace(/\s*\n\s*/g, ' '));
      return nodeOf(String(index), 'paragraph', [nodeOf('line', 'inline', [letters])]);
    });
