/*
 * Checks how caption options become the values that the player and the example caption use. The
 * first test changes one option of a prepared style and looks at the converted result; the second
 * completes a partly saved style and turns it into font styles.
 */
import { expect, test } from 'vitest';
import type { DisplaySettingField } from '../../../lib/store/subtitlesCustomisation/options';
import {
  formatDisplaySettings,
  formatToCCDisplaySetting,
  getCurrentTabOptions,
  getFontStyles,
} from './captionStyles';

/**
 * Any option of a setting is enough to look up all its choices, because the lookup reads only
 * `type`. The default option serves for that.
 */
const chosen = (type: DisplaySettingField, identifier: string) => {
  const option = getCurrentTabOptions(formatDisplaySettings()[type]).find(
    (option) => option.identifier === identifier,
  );
  // Without this error, a misspelt identifier would go unnoticed: spreading `undefined` over a
  // default option leaves the default in place.
  if (!option) throw new Error(`There is no option ${identifier}`);
  return option;
};

/** Red text with an opacity of 0.25 on a background with an opacity of 0.75. */
const current = formatDisplaySettings({
  fontColor: chosen('fontColor', 'closedCaptionColourRed'),
  fontOpacity: chosen('fontOpacity', 'semi_transparent'),
  backgroundOpacity: chosen('backgroundOpacity', 'semi_opaque'),
});

test.each([
  ['fontOpacity', 'opaque', { fontColor: { value: 'rgba(255,0,0,1)' } }],
  ['fontColor', 'closedCaptionColourCyan', { fontColor: { value: 'rgba(0,255,255,0.25)' } }],
  [
    'backgroundColor',
    'closedCaptionColourBlue',
    { backgroundColor: { value: 'rgba(0,0,255,0.75)' } },
  ],
  ['windowOpacity', 'opaque', { windowColor: { value: 'rgba(0,0,0,1)' } }],
  ['fontSize', '200%', { fontSize: { value: '6rem' } }],
  ['fontStyle', 'Small Capitals', { fontVariant: 'small-caps' }],
  ['fontStyle', 'Default', { fontVariant: 'normal' }],
  [
    'characterEdgeStyle',
    'closedCaptionEdgeMedium',
    { characterEdgeStyle: { cssProperty: 'textShadow', cssValue: '2px 2px rgba(0,0,0,1)' } },
  ],
] as const)('the player gets a new %s: %s', (type, identifier, told) => {
  // `toMatchObject` ignores further fields, such as the identifier that is copied along with a
  // colour.
  expect(formatToCCDisplaySetting(chosen(type, identifier), current)).toMatchObject(told);
});

test('a style saved by an earlier version is completed, and gets the type under which it was saved', () => {
  const { fontSize } = formatDisplaySettings();
  // The saved option carries the type `fontSize` but is stored under `fontStyle`; the key must
  // win.
  const style = formatDisplaySettings({ fontStyle: { ...fontSize, value: 'serif' } });
  expect(style.fontStyle).toMatchObject({ type: 'fontStyle', value: 'serif' });
  expect(getFontStyles(style)).toMatchObject({
    color: 'rgba(255,255,255,1)',
    fontFamily: 'serif',
    fontSize: '3rem',
    fontVariant: ['normal'],
    textShadow: 'none',
  });
});
