/** What the native side of a set offers beside its views. */
export interface UIManager {
  /** Gives the direction keys to the controls of the video view, or back to the client's focus. */
  enableNativeDpad?: (isNative: boolean) => void;
}

/** A browser has no native side: whichever view stands in for it fills in what it can do. */
export const uiManager: UIManager = {};
