/** Milliseconds without a letter after which a text is searched for. */
export const SEARCH_INPUT_DEBOUNCE_TIME = 1000;

/** Hands over what the viewer types once they pause, and only the whole of it. */
export function createTyping(onPause: (text: string) => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = () => clearTimeout(timer);
  return {
    stop,
    type(text: string) {
      stop();
      timer = setTimeout(onPause, SEARCH_INPUT_DEBOUNCE_TIME, text);
    },
    /** The viewer says that the text is whole. */
    finish(text: string) {
      stop();
      onPause(text);
    },
  };
}
