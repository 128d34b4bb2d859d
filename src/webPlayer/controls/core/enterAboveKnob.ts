import { setFocusRole } from '../../../platform/focusEngine';
import { sortByDistance } from '../../../platform/focusGeometry';

/** For a line of buttons above the seek bar: an arrow leads to the one above the knob, and not in the middle. */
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
