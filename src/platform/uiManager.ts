/** Functions of the native application that don't belong to one of its views. */
export interface UIManager {
  /**
   * Sends the arrow keys and the select key to the controls of the video view if `isNative` is true,
   * else to the client.
   */
  enableNativeDpad?: (isNative: boolean) => void;
}

/**
 * Empty at first, since browsers have no native code. The video view for browsers adds the functions
 * that it supports.
 */
export const uiManager: UIManager = {};
