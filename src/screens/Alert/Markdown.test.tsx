import type { ComponentProps } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { beforeAll, expect, test, vi } from 'vitest';
import { Markdown } from './Markdown';

type Props = Omit<ComponentProps<typeof Markdown>, 'children'>;

const draw = (text: string, props: Props = {}) =>
  renderToStaticMarkup(<Markdown {...props}>{text}</Markdown>);

/** What is read, a bar between the pieces. */
const read = (html: string) => [...html.matchAll(/>([^<]+)/g)].map(([, text]) => text).join('|');

const plain = 'Your plan has ended.\nSee you\n \n(or "later") - 5.30 pm!\n';
const atOnce = draw(plain);

beforeAll(() => vi.waitFor(() => expect(draw('*Loaded*')).toContain('Loaded')));

test('a text without markup is there at once, and looks as the parser would have it', () => {
  expect(read(atOnce)).toBe('Your plan has ended. See you|(or &quot;later&quot;) - 5.30 pm!');
  const thatDrawsNothing = '\n\n[a name]: https://ktx.test';
  expect(draw(plain + thatDrawsNothing)).toBe(atOnce);
});

test.each([
  [
    'elements around and in a line',
    '# *Big* news\n\nSee `PIN`\nor **ask**.',
    'Big| news|See |PIN| or |ask|.',
  ],
  ['numbers from the first one on', '3. three\n3. four', '3.|three|4.|four'],
  ['items in items', '- one\n  - two\n\n    more', '•|one|•|two|more'],
  ['a table', '|Plan|Price|\n|-|-|\n|Monthly|9|', 'Plan|Price|Monthly|9'],
  [
    'what looks like a page',
    '<b onclick="x()">no</b>',
    '&lt;b onclick=&quot;x()&quot;&gt;no&lt;/b&gt;',
  ],
])('reads %s', (_, text, seen) => expect(read(draw(text))).toBe(seen));

const picture = '![Map](https://pictures.test/a%20map.png)';

test('a picture has its plain address, unless the caller draws pictures', () => {
  expect(draw(picture)).toContain('src="https://pictures.test/a map.png"');
  const rules = { image: () => 'a map' };
  expect(read(draw(`Here is ${picture}`, { rules }))).toBe('Here is a map');
});

test('the caller lays looks over those of single elements', () => {
  const html = draw('plain **loud**', { style: { strong: { color: 'red' } } });
  expect(html).toMatch(/color:rgba\(255,0,0,1\.00\)[^>]*>loud/);
  expect(html).toMatch(/color:rgba\(255,255,255,1\.00\)[^>]*>plain/);
});
