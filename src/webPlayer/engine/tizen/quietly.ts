/** The set refuses questions that do not fit its state; then there is no answer. */
export function quietly<Answer>(ask: () => Answer): Answer | undefined {
  try {
    return ask();
  } catch {
    return undefined;
  }
}
