import MarkdownIt from 'markdown-it';

/** An element of a text: a paragraph, a link, a run of letters. */
export interface MarkdownNode {
  key: string;
  type: string;
  attributes: Record<string, string | number>;
  content: string;
  children: MarkdownNode[];
}

// The text comes from the platform, so that no part of it may act as a page.
const parser = new MarkdownIt({ html: false, typographer: true });

type Token = ReturnType<typeof parser.parse>[number];

function nodesOf(tokens: readonly Token[], prefix: string): MarkdownNode[] {
  const roots: MarkdownNode[] = [];
  const open: MarkdownNode[] = [];
  for (const [index, token] of tokens.entries()) {
    if (token.nesting < 0) {
      open.pop();
      continue;
    }
    const key = `${prefix}.${index}`;
    const node: MarkdownNode = {
      key,
      type: token.type.replace(/_open$/, ''),
      attributes: Object.fromEntries(token.attrs ?? []),
      content: token.content,
      children: nodesOf(token.children ?? [], key),
    };
    (open.at(-1)?.children ?? roots).push(node);
    if (token.nesting > 0) open.push(node);
  }
  return roots;
}

export const parseMarkdown = (text: string) => nodesOf(parser.parse(text, {}), 'text');
