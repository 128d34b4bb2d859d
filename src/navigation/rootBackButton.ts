/** In the browser of a set: whether the screens leave the back key to what lies over them. */
export const shouldDisableWebRootBackButton = { current: false };

export function setShouldDisableWebRootBackButton(isDisabled: boolean) {
  shouldDisableWebRootBackButton.current = isDisabled;
}
