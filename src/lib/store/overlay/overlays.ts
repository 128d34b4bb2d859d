/** The overlays that can be displayed above the current screen, one at a time. */
export const Overlays = {
  ExitApp: 'overlay/exitApp',
  LiveStream: 'overlay/live',
  LogOut: 'overlay/logOutConfirmation',
  LanguageOptions: 'overlay/languageOptions',
  LanguageToggle: 'overlay/languageToggle',
  Epg: 'overlay/epg',
  SubEvents: 'overlay/subEvents',
  Error: 'overlay/errorMsg',
  GenericOverlay: 'overlay/genericOverlay',
  PaymentConfirmation: 'overlay/confirmPayment',
  Annotations: 'overlay/annotations',
  Loading: 'overlay/loading',
  VideoDescription: 'overlay/videoDescription',
  CaptionSettings: 'overlay/captionSettings',
  PinOverlay: 'overlay/pinOverlay',
  ForgotPin: 'overlay/forgotPin',
  Watchlist: 'overlay/watchlist',
} as const;
/**
 * The union of the values above, such as 'overlay/epg', and not of the keys. It grows with each
 * new entry. This relies on `as const`, without which the values would widen to `string` and the
 * type would accept any text.
 */
export type OverlayRoute = (typeof Overlays)[keyof typeof Overlays];
