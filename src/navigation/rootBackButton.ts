/**
 * Whether the root navigator ignores the Back key, because an overlay handles it. Only used in the
 * browsers of devices.
 */
export const shouldDisableWebRootBackButton = { current: false };

export function setShouldDisableWebRootBackButton(isDisabled: boolean) {
  shouldDisableWebRootBackButton.current = isDisabled;
}
