import { expect, test } from 'vitest';
import { decodeHTMLEntities, getFormattedLabel } from './text';

test.each([
  ['every value has its place', '{{a}} of {{b}}', { a: 0, b: 12 }, '0 of 12'],
  ['a value is filled in once', '{{a}} {{a}}', { a: 'x' }, 'x {{a}}'],
  ['a missing value leaves nothing', 'Hello {{name}}!', { name: undefined }, 'Hello !'],
  [
    'a value may hold any sign',
    'Now: {{title}}',
    { title: "Cash $& $' Carry" },
    "Now: Cash $& $' Carry",
  ],
  ['a name may hold any sign', '{{a.b|c}} {{a}}', { 'a.b|c': 1 }, '1 {{a}}'],
])('in a label, %s', (_, text, values, filled) => {
  expect(getFormattedLabel(text, values)).toBe(filled);
});

test.each([
  ['Salt &amp; Pepper &amp; Co', 'Salt & Pepper & Co'],
  ['&quot;It&#039;s&nbsp;&lt;3&quot;', '"It\'s <3"'],
  ['&amp;lt;', '<'],
  ['&euro; &', '&euro; &'],
])('%s is shown as %s', (escaped, text) => expect(decodeHTMLEntities(escaped)).toBe(text));
