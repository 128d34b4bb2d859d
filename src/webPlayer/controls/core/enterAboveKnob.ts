import { setFocusRole } from '../../../platform/focusEngine';
import { sortByDistance } from '../../../platform/focusGeometry';

/**
 * For the `ref` of a row of buttons above the seek bar. When the focus enters the row, the button
 * nearest to the seek bar's knob gets it.
 */
export function enterAboveKnob(line: HTMLElement | null) {
  if (!line) return;
  setFocusRole(line, {
    getReturnTarget() {
      const knob = line.closest('.tk-controls')?.querySelector('.tk-seek-bar .tk-slider__scrubber');
      return knob
        ? sortByDistance(knob, line.querySelectorAll<HTMLElement>('button'))[0]
        : undefined;
    },
  });
}
