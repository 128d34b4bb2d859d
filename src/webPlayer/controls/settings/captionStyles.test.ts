import { expect, test } from 'vitest';
import type { HtmlTextTrackDisplaySettings } from '../captions/displaySettings';
import type { TextTrackOption } from '../captions/options';
import { captionStyles } from './captionStyles';

const colorOf = (identifier: string, value: string, opacityLabel?: string) => ({
  identifier,
  value,
  opacityLabel,
});
const halfRed = colorOf('RED', 'rgba(255, 0, 0, 0.5)', '50%');

test.each<
  [
    option: TextTrackOption,
    before: HtmlTextTrackDisplaySettings,
    marked: string | undefined,
    choice: string,
    part: HtmlTextTrackDisplaySettings,
  ]
>([
  ['FONT_COLOR', {}, undefined, 'BLUE', { fontColor: colorOf('BLUE', 'rgba(0, 0, 255, 1)') }],
  [
    'FONT_COLOR',
    { fontColor: halfRed },
    'RED',
    'BLUE',
    { fontColor: colorOf('BLUE', 'rgba(0, 0, 255, 0.5)', '50%') },
  ],
  [
    'FONT_OPACITY',
    {},
    '100%',
    '25%',
    { fontColor: colorOf('WHITE', 'rgba(255, 255, 255, 0.25)', '25%') },
  ],
  [
    'WINDOW_OPACITY',
    { windowColor: halfRed },
    '50%',
    '0%',
    { windowColor: colorOf('RED', 'rgba(255, 0, 0, 0)', '0%') },
  ],
  // Another list of colours may have been chosen from before.
  [
    'BACKGROUND_OPACITY',
    { backgroundColor: colorOf('OLIVE', '#880') },
    '100%',
    '75%',
    { backgroundColor: colorOf('BLACK', 'rgba(0, 0, 0, 0.75)', '75%') },
  ],
  ['FONT_SIZE', {}, undefined, '150%', { fontSize: { identifier: '150%', value: '1.5em' } }],
  ['FONT_FAMILY', { fontFamily: 'Arial' }, 'Arial', 'Georgia', { fontFamily: 'Georgia' }],
  [
    'CHARACTER_EDGE_STYLE',
    {},
    undefined,
    'Depressed',
    {
      characterEdgeStyle: {
        cssProperty: 'textShadow',
        cssValue: 'rgb(204 204 204) 1px 1px, rgb(34 34 34) -1px -1px',
        label: 'Depressed',
      },
    },
  ],
])('%s of %j is %s, and %s makes it %j', (option, before, marked, choice, part) => {
  const style = captionStyles.find((style) => style.option === option);
  expect(style?.chosenIn(before)).toBe(marked);
  expect(style?.choicesIn(before).find(({ name }) => name === choice)?.part).toEqual(part);
});
