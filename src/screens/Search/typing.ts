/** Time without a change of the text after which the search starts, in milliseconds. */
export const SEARCH_INPUT_DEBOUNCE_TIME = 1000;

/** Returns functions for a text field that call `onPause` when the viewer has stopped typing. */
export function createTypingDebouncer(onPause: (text: string) => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const cancel = () => clearTimeout(timer);
  return {
    cancel,
    handleChange(text: string) {
      cancel();
      timer = setTimeout(onPause, SEARCH_INPUT_DEBOUNCE_TIME, text);
    },
    /** Calls `onPause` without waiting for a pause, because the viewer has confirmed the text. */
    handleSubmit(text: string) {
      cancel();
      onPause(text);
    },
  };
}
