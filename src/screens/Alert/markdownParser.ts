import MarkdownIt from 'markdown-it';
import type { MarkdownNode } from './markdownTree';

// Escape HTML tags: the text comes from the service, and no part of it may run in the page.
const parser = new MarkdownIt({ html: false });

type Token = ReturnType<typeof parser.parse>[number];

const listMarkerOf = (list: MarkdownNode | undefined) =>
  list?.type === 'ordered_list'
    ? `${Number(list.attributes.start ?? 1) + list.children.length}.`
    : '•';

function createNodes(tokens: readonly Token[], prefix: string): MarkdownNode[] {
  const roots: MarkdownNode[] = [];
  const openNodes: MarkdownNode[] = [];
  for (const [index, token] of tokens.entries()) {
    // Leave out the paragraph elements of compact lists, which would add margins. The parser marks them
    // as hidden.
    if (token.hidden) continue;
    if (token.nesting < 0) {
      openNodes.pop();
      continue;
    }
    const key = `${prefix}.${index}`;
    const parent = openNodes.at(-1);
    const children = createNodes(token.children ?? [], key);
    if (parent?.type === 'heading') {
      // Add the texts directly to the heading. The parser puts an `inline` element in between, which
      // would give them the style of normal text.
      parent.children = children;
      continue;
    }
    const node: MarkdownNode = {
      key,
      type: token.type.replace(/_open$/, ''),
      attributes: Object.fromEntries(token.attrs ?? []),
      content: token.type === 'list_item_open' ? listMarkerOf(parent) : token.content,
      children,
    };
    (parent?.children ?? roots).push(node);
    if (token.nesting > 0) openNodes.push(node);
  }
  return roots;
}

export const parseMarkdown = (text: string) => createNodes(parser.parse(text, {}), 'text');
