/*
 * Renders Markdown to static HTML and compares the texts and styles in it. Texts without markup
 * take a path that needs no parser, so the order matters: one such text is rendered before the
 * parser is loaded, the rest after it.
 */
import type { ComponentProps } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { beforeAll, expect, test, vi } from 'vitest';
import { Markdown } from './Markdown';

type Props = Omit<ComponentProps<typeof Markdown>, 'children'>;

const render = (text: string, props: Props = {}) =>
  renderToStaticMarkup(<Markdown {...props}>{text}</Markdown>);

/** Returns the texts in the HTML, separated by vertical bars. */
const textsIn = (html: string) => [...html.matchAll(/>([^<]+)/g)].map(([, text]) => text).join('|');

/**
 * Has a single line break, a separating line that isn't quite empty, and a hyphen and a number
 * that would be markup only at the start of a line.
 */
const plain = 'Your plan has ended.\nSee you\n \n(or "later") - 5.30 pm!\n';
const plainHtml = render(plain);

// Static rendering doesn't wait for lazy components, so render repeatedly until the parser has
// arrived.
beforeAll(() => vi.waitFor(() => expect(render('*Loaded*')).toContain('Loaded')));

test('a text without Markdown is rendered immediately, with the same result as from the parser', () => {
  expect(textsIn(plainHtml)).toBe('Your plan has ended. See you|(or &quot;later&quot;) - 5.30 pm!');
  // The brackets send the text to the parser, but a link definition displays nothing, so the HTML
  // must stay the same.
  const linkDefinition = '\n\n[a name]: https://ktx.test';
  expect(render(plain + linkDefinition)).toBe(plainHtml);
});

test.each([
  [
    'block elements and inline elements',
    '# *Big* news\n\nSee `PIN`\nor **ask**.',
    'Big| news|See |PIN| or |ask|.',
  ],
  ['a numbered list, starting at its first number', '3. three\n3. four', '3.|three|4.|four'],
  ['nested lists', '- one\n  - two\n\n    more', '•|one|•|two|more'],
  ['a table', '|Plan|Price|\n|-|-|\n|Monthly|9|', 'Plan|Price|Monthly|9'],
  [
    'HTML as plain text',
    '<b onclick="x()">no</b>',
    '&lt;b onclick=&quot;x()&quot;&gt;no&lt;/b&gt;',
  ],
])('renders %s', (_, text, expected) => expect(textsIn(render(text))).toBe(expected));

const picture = '![Map](https://pictures.test/a%20map.png)';

test('an image has its decoded URL, unless the caller renders images', () => {
  expect(render(picture)).toContain('src="https://pictures.test/a map.png"');
  // The rule returns plain text, which joins the text before it, so no bar separates them.
  const rules = { image: () => 'a map' };
  expect(textsIn(render(`Here is ${picture}`, { rules }))).toBe('Here is a map');
});

test('the caller can change the style of single elements', () => {
  const html = render('plain **loud**', { style: { strong: { color: 'red' } } });
  expect(html).toMatch(/color:rgba\(255,0,0,1\.00\)[^>]*>loud/);
  expect(html).toMatch(/color:rgba\(255,255,255,1\.00\)[^>]*>plain/);
});
