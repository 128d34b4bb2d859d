import { expect, test, vi } from 'vitest';
import { createOverlayStates, type OverlayStates } from './overlayStates';
import { createUiState } from './state';

type Act = (overlay: OverlayStates) => void;

const move: Act = ({ activateOverlayTimed }) => activateOverlayTimed();
const rest: Act = ({ activateOverlay }) => activateOverlay();
const leave: Act = ({ deactivateOverlay }) => deactivateOverlay();
const keep =
  (...given: Parameters<OverlayStates['keepOverlayActivated']>): Act =>
  ({ keepOverlayActivated }) =>
    keepOverlayActivated(...given);

const never = 10;

// Each case contains one action per second, and the time in seconds after which the controls hide.
test.each<[string, (Act | undefined)[], hidesAt: number]>([
  ['3 seconds after the pointer has moved', [move, undefined, move], 5],
  ['as soon as the pointer leaves the page', [move, leave], 1],
  ['not while the pointer rests on a control', [move, rest], never],
  ['not while a menu needs them', [keep(true), move, leave], never],
  ['not while a menu needs them, even with a time', [keep(true, 5000)], never],
  ['as soon as no menu needs them', [keep(true), keep()], 1],
  ['3 seconds after the last menu needed them', [keep(true), keep(false, true)], 4],
  ['after the given time', [keep(false, 5000)], 5],
])('the controls hide %s', (_, acts, hidesAt) => {
  vi.useFakeTimers();
  const state = createUiState();
  const { overlayStates, stop } = createOverlayStates(state);
  let shown = 0;
  for (let second = 0; second < 10; second++) {
    acts[second]?.(overlayStates);
    if (state.get().isOverlayActive) shown++;
    vi.advanceTimersByTime(1000);
  }
  stop();
  expect(shown).toBe(hidesAt);
});
