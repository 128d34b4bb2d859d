/**
 * Returns the result of a call, or undefined if the call throws. Most getters of AVPlay throw in some
 * of its states.
 */
export function tryOrUndefined<Answer>(ask: () => Answer): Answer | undefined {
  try {
    return ask();
  } catch {
    return undefined;
  }
}
