import MarkdownIt from 'markdown-it';
import type { MarkdownNode } from './markdownTree';

// The text comes from the service, so that no part of it may act as a page.
const parser = new MarkdownIt({ html: false });

type Token = ReturnType<typeof parser.parse>[number];

const markIn = (list: MarkdownNode | undefined) =>
  list?.type === 'ordered_list'
    ? `${Number(list.attributes.start ?? 1) + list.children.length}.`
    : '•';

function nodesOf(tokens: readonly Token[], prefix: string): MarkdownNode[] {
  const roots: MarkdownNode[] = [];
  const open: MarkdownNode[] = [];
  for (const [index, token] of tokens.entries()) {
    // The paragraphs of a list whose items stand close together.
    if (token.hidden) continue;
    if (token.nesting < 0) {
      open.pop();
      continue;
    }
    const key = `${prefix}.${index}`;
    const parent = open.at(-1);
    const children = nodesOf(token.children ?? [], key);
    if (parent?.type === 'heading') {
      // It has one line of text, which looks as the heading says.
      parent.children = children;
      continue;
    }
    const node: MarkdownNode = {
      key,
      type: token.type.replace(/_open$/, ''),
      attributes: Object.fromEntries(token.attrs ?? []),
      content: token.type === 'list_item_open' ? markIn(parent) : token.content,
      children,
    };
    (parent?.children ?? roots).push(node);
    if (token.nesting > 0) open.push(node);
  }
  return roots;
}

export const parseMarkdown = (text: string) => nodesOf(parser.parse(text, {}), 'text');
