/** The functions of native applications that don't belong to a view. */
export interface UIManager {
  /** Sends the arrow keys to the controls of the video view, or back to the client. */
  enableNativeDpad?: (isNative: boolean) => void;
}

/**
 * Empty at first, since browsers have no native code. The video view for browsers adds the functions
 * that it supports.
 */
export const uiManager: UIManager = {};
