import { expect, test } from 'vitest';
import { decodeHTMLEntities, getFormattedLabel } from './text';

test.each([
  ['each value replaces its placeholder', '{{a}} of {{b}}', { a: 0, b: 12 }, '0 of 12'],
  ['only the first of two equal placeholders is replaced', '{{a}} {{a}}', { a: 'x' }, 'x {{a}}'],
  ['a missing value becomes an empty text', 'Hello {{name}}!', { name: undefined }, 'Hello !'],
  [
    'a value may contain any character',
    'Now: {{title}}',
    { title: "Cash $& $' Carry" },
    "Now: Cash $& $' Carry",
  ],
  ['a name may contain any character', '{{a.b|c}} {{a}}', { 'a.b|c': 1 }, '1 {{a}}'],
])('in a label, %s', (_, text, values, filled) => {
  expect(getFormattedLabel(text, values)).toBe(filled);
});

test.each([
  ['Salt &amp; Pepper &amp; Co', 'Salt & Pepper & Co'],
  ['&quot;It&#039;s&nbsp;&lt;3&quot;', '"It\'s <3"'],
  ['&amp;lt;', '<'],
  ['&euro; &', '&euro; &'],
])('%s is decoded to %s', (escaped, text) => expect(decodeHTMLEntities(escaped)).toBe(text));
