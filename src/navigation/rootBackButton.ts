/**
 * Whether the root navigator ignores the back key, because an overlay handles it. Only used where the
 * client runs in a device's browser.
 */
export const shouldDisableWebRootBackButton = { current: false };

export function setShouldDisableWebRootBackButton(isDisabled: boolean) {
  shouldDisableWebRootBackButton.current = isDisabled;
}
