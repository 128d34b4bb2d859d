import { setFocusRole } from '../../../platform/focusEngine';
import { sortByDistance } from '../../../platform/focusGeometry';

/**
 * Lets the focus enter a row of buttons at the button that is nearest to the seek bar's knob. Pass this
 * function as the `ref` of a row above the seek bar.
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
