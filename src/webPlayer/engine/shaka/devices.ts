/**
 * Detects two kinds of old device from the user agent alone.
 */
export const isWebOs3 = () =>
  navigator.userAgent.includes('Web0S') && navigator.userAgent.includes('Chrome/38.0.2125.122');

export const isPlayStation4 = () => /PlayStation 4?\//.test(navigator.userAgent);
