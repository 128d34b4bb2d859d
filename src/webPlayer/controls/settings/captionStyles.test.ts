/*
 * Checks for each caption setting which choice is marked and what a choice changes. Colour and
 * opacity share one stored value, so choosing one of them must keep the other. If nothing is
 * stored, the opacity settings start from a default colour, such as white for the font.
 */
import { expect, test } from 'vitest';
import type { HtmlTextTrackDisplaySettings } from '../captions/displaySettings';
import type { TextTrackOption } from '../captions/options';
import { captionStyles } from './captionStyles';

/**
 * The opacity label may stay undefined, because `toEqual` ignores properties that are undefined.
 */
const createColor = (identifier: string, value: string, opacityLabel?: string) => ({
  identifier,
  value,
  opacityLabel,
});
/**
 * Choosing BLUE after this colour keeps the alpha value 0.5 and the label '50%'. Choosing the
 * opacity 0% keeps the red and sets the alpha value to 0.
 */
const halfRed = createColor('RED', 'rgba(255, 0, 0, 0.5)', '50%');

test.each<
  [
    option: TextTrackOption,
    before: HtmlTextTrackDisplaySettings,
    marked: string | undefined,
    choice: string,
    part: HtmlTextTrackDisplaySettings,
  ]
>([
  ['FONT_COLOR', {}, undefined, 'BLUE', { fontColor: createColor('BLUE', 'rgba(0, 0, 255, 1)') }],
  [
    'FONT_COLOR',
    { fontColor: halfRed },
    'RED',
    'BLUE',
    { fontColor: createColor('BLUE', 'rgba(0, 0, 255, 0.5)', '50%') },
  ],
  [
    'FONT_OPACITY',
    {},
    '100%',
    '25%',
    { fontColor: createColor('WHITE', 'rgba(255, 255, 255, 0.25)', '25%') },
  ],
  [
    'WINDOW_OPACITY',
    { windowColor: halfRed },
    '50%',
    '0%',
    { windowColor: createColor('RED', 'rgba(255, 0, 0, 0)', '0%') },
  ],
  // The stored colour isn't in the list, so the default colour replaces it.
  [
    'BACKGROUND_OPACITY',
    { backgroundColor: createColor('OLIVE', '#880') },
    '100%',
    '75%',
    { backgroundColor: createColor('BLACK', 'rgba(0, 0, 0, 0.75)', '75%') },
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
])(
  '%s in %j: %s is selected, and choosing %s sets %j',
  (option, before, selected, choice, part) => {
    const style = captionStyles.find((style) => style.option === option);
    expect(style?.getSelected(before)).toBe(selected);
    // The choices are built from the settings before the click, so the expected part already
    // contains what was kept.
    expect(style?.getChoices(before).find(({ name }) => name === choice)?.part).toEqual(part);
  },
);
