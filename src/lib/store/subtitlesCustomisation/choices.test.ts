import { expect, test } from 'vitest';
import labels from '../../../../config/labels';
import { choices } from './choices';
import { defaultDisplayOptions } from './options';

test('the default style is one of the choices, and every choice has a label', () => {
  for (const option of Object.values(defaultDisplayOptions)) {
    const offered = choices[option.type](option.type);
    const chosen = offered.find(({ identifier }) => identifier === option.identifier);
    expect(chosen).toMatchObject({ value: option.value, type: option.type });
    for (const { label, shouldTranslateLabel } of offered) {
      if (shouldTranslateLabel) expect(labels.translations.en_US).toHaveProperty([label]);
    }
  }
});
