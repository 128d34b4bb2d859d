/*
 * Simulates ten seconds of use with fake timers and counts the seconds in which the controls are
 * visible. This count equals the time at which they hide, because in these cases they don't appear
 * again afterwards.
 */
import { expect, test, vi } from 'vitest';
import { createOverlayStates, type OverlayStates } from './overlayStates';
import { createUiState } from './state';

type Act = (overlay: OverlayStates) => void;

const move: Act = ({ activateOverlayTimed }) => activateOverlayTimed();
const rest: Act = ({ activateOverlay }) => activateOverlay();
const leave: Act = ({ deactivateOverlay }) => deactivateOverlay();
/**
 * Builds an action from the arguments for `keepOverlayActivated`, so rows can vary them.
 */
const keep =
  (...given: Parameters<OverlayStates['keepOverlayActivated']>): Act =>
  ({ keepOverlayActivated }) =>
    keepOverlayActivated(...given);

/**
 * Equals the number of simulated seconds, so it means visible in every one.
 */
const never = 10;

// Each case contains one action per second, and the time in seconds after which the controls hide.
test.each<[string, (Act | undefined)[], hidesAt: number]>([
  ['hide 3 seconds after the pointer has moved', [move, undefined, move], 5],
  ['hide as soon as the pointer leaves the page', [move, leave], 1],
  ['stay while the pointer rests on a control', [move, rest], never],
  ['stay while a menu needs them', [keep(true), move, leave], never],
  ['stay while a menu needs them, even if it passes a time', [keep(true, 5000)], never],
  ['hide as soon as no menu needs them', [keep(true), keep()], 1],
  ['hide 3 seconds after the last menu needed them', [keep(true), keep(false, true)], 4],
  ['hide after the given time', [keep(false, 5000)], 5],
])('the controls %s', (_, acts, hidesAt) => {
  vi.useFakeTimers();
  const state = createUiState();
  const { overlayStates, stop } = createOverlayStates(state);
  let shown = 0;
  for (let second = 0; second < 10; second++) {
    acts[second]?.(overlayStates);
    // Looks right after the action and before the second passes. With moves at 0 and 2, the timer
    // restarts at 2 and ends at 5, so seconds 0 to 4 count and the result is 5.
    if (state.get().isOverlayActive) shown++;
    vi.advanceTimersByTime(1000);
  }
  stop();
  expect(shown).toBe(hidesAt);
});
