/**
 * The events that the client can report to analytics services, with one object for each area, such as
 * the account.
 */

export const AccountEvents = {
  DELETE_STARTED: 'account.delete.started',
  DELETE_NEXT: 'account.delete.next',
  DELETE_CANCELLED: 'account.delete.cancelled',
  DELETE_CONSENT: 'account.delete.consent',
  DELETE_ERROR: 'account.delete.error',
  DELETE_CONFIRMED: 'account.delete.confirmed',
  TAB_CHANGED: 'account.tab.changed',
  LICENCE_CANCELLATION_STARTED: 'account.licence.cancellation.started',
  LICENCE_CANCELLATION_COMPLETED: 'account.licence.cancellation.completed',
  LICENCE_CANCELLATION_ERROR: 'account.licence.cancellation.error',
  LICENCE_CANCELLATION_POPUP_OPENED: 'account.licence.cancellation.popup.opened',
  LICENCE_CANCELLATION_POPUP_REDEEMED: 'account.licence.cancellation.popup.redeemed',
  LICENCE_CANCELLATION_POPUP_CANCELLED: 'account.licence.cancellation.popup.cancelled',
  LICENCE_REACTIVATION_STARTED: 'account.licence.reactivation.started',
  LICENCE_REACTIVATION_COMPLETED: 'account.licence.reactivation.completed',
  LICENCE_REACTIVATION_ERROR: 'account.licence.reactivation.error',
  LICENCE_SELECT: 'video.licences.select',
  LICENCE_BACK: 'video.licences.back',
  PAYMENTS_LOAD_MORE: 'account.payments.load-more',
  CARDS_REMOVED: 'account.cards.removed',
  CARDS_SET_PRIMARY: 'account.cards.set-primary',
  CARDS_ADD_STARTED: 'account.cards.add.started',
  CARDS_ADD_COMPLETED: 'account.cards.add.completed',
  CARDS_ADD_ERROR: 'account.cards.add.error',
  PROFILE_EDITED: 'account.profile.edited',
  PROFILE_SUBMITTED: 'account.profile.submitted',
  PROFILE_ERROR: 'account.profile.error',
  ADDRESS_EDITED: 'account.address.edited',
  ADDRESS_SUBMITTED: 'account.address.submitted',
  ADDRESS_ERROR: 'account.address.error',
  CONSENT_UPDATED: 'account.consent.updated',
  CONSENT_ERROR: 'account.consent.error',
  PASSWORD_UPDATED: 'account.password.updated',
} as const;

/**
 * Keep `as const` on these objects. `AnalyticsEvent` is the union of their values, and a single
 * object without it would widen that union to `string`, so that a misspelled event name would no
 * longer be a type error.
 */
export const LoginEvents = {
  SUCCESS: 'login.success',
  ERROR: 'login.error',
  STARTED: 'login.form.started',
  FORGOTTEN_PASSWORD: 'login.forgotten-password.click',
  FORGOTTEN_PASSWORD_SUBMITTED: 'login.forgotten-password.submitted',
  FORGOTTEN_PASSWORD_ERROR: 'login.forgotten-password.error',
  FIELD_FOCUSED: 'login.field.focused',
  BUTTON_NEXT_PRESSED: 'login.button.next.pressed',
  CLOSED: 'login.closed',
  CANCELED: 'login.canceled',
} as const;

/**
 * Several keys, such as `FIELD_FOCUSED` and `CLOSED`, exist in `LoginEvents` as well. The prefix
 * of the value tells the two forms apart: `signup.field.focused` here, `login.field.focused`
 * there. Submitting the form, its acceptance and the completed signup are three separate events.
 */
export const SignupEvents = {
  FORM_STARTED: 'signup.form.started',
  FORM_SUBMITTED: 'signup.form.submitted',
  FORM_ACCEPTED: 'signup.form.accepted',
  TERMS_ACCEPTED: 'signup.terms.accepted',
  FORM_ERROR: 'signup.form.error',
  FIELD_FOCUSED: 'signup.field.focused',
  BUTTON_NEXT_PRESSED: 'signup.button.next.pressed',
  BUTTON_SUBMIT_PRESSED: 'signup.button.submit.pressed',
  STEP_PRESSED: 'signup.step.pressed',
  CLOSED: 'signup.closed',
  CANCELED: 'signup.canceled',
  TERMS_CLOSED: 'signup.terms.closed',
  SIGNUP_COMPLETED: 'signup.completed',
} as const;

/**
 * The values are what analytics services receive, since `AnalyticsProvider.track` passes them on
 * unchanged. A key can be renamed within the code alone, but a new value changes the reported
 * name.
 */
export const CarouselEvents = {
  CARD_CLICK: 'carousel.card.click',
  PAGINATION_PREVIOUS: 'carousel.pagination.previous',
  PAGINATION_NEXT: 'carousel.pagination.next',
  CTA_PRIMARY: 'carousel.cta.primary',
  CTA_SECONDARY: 'carousel.cta.secondary',
} as const;

/**
 * `LOAD_MORE` and `CLICK_MORE` have the same value, `section.more`, so a service can't tell which
 * of them was used. The keys for the two buttons do differ: `CTA_PRIMARY` is reported as
 * `section.cta.primary`, but `CLICK_PRIMARY_CTA` as `section.primary`.
 */
export const SectionEvents = {
  CTA_PRIMARY: 'section.cta.primary',
  CTA_SECONDARY: 'section.cta.secondary',
  LOAD_MORE: 'section.more',
  CLICK_PRIMARY_CTA: 'section.primary',
  CLICK_SECONDARY_CTA: 'section.secondary',
  CLICK_MORE: 'section.more',
} as const;

/**
 * These names are separate from the `PLAYLIST_` events in `VideoEvents`: a click is
 * `playlist.card.click` here and `video.playlist.click` there.
 */
export const PlaylistEvents = {
  CARD_CLICK: 'playlist.card.click',
  CTA_PRIMARY: 'playlist.cta.primary',
  CTA_SECONDARY: 'playlist.cta.secondary',
  LOAD_MORE: 'playlist.more',
} as const;

/**
 * `LOAD_MORE` ends in `.more` here, as it does for sections, playlists, history, news and live
 * now. The similar `PAYMENTS_LOAD_MORE` of the account ends in `.load-more` instead.
 */
export const FavoritesEvents = {
  CARD_CLICK: 'favorites.card.click',
  LOAD_MORE: 'favorites.more',
} as const;

/**
 * Has the same keys as `FavoritesEvents` and `NewsEvents`, so code that handles several such lists
 * has to pick the right object; the key alone doesn't say which list was used.
 */
export const HistoryEvents = {
  CARD_CLICK: 'history.card.click',
  LOAD_MORE: 'history.more',
} as const;

export const NewsEvents = {
  CARD_CLICK: 'news.card.click',
  LOAD_MORE: 'news.more',
} as const;

/**
 * Names of several words are joined with a hyphen within one part of the value, and dots separate
 * the parts, as in `live-now.card.click`.
 */
export const LiveNowEvents = {
  OPEN: 'live-now.open',
  CLOSE: 'live-now.close',
  CARD_CLICK: 'live-now.card.click',
  LOAD_MORE: 'live-now.more',
} as const;

/**
 * `QUERY` is the bare word `search`, which is also the start of the other three values. Compare
 * whole names when looking for queries, because a match by prefix would also find
 * `search.results`, `search.results.click` and `search.open`.
 */
export const SearchEvents = {
  QUERY: 'search',
  RESULTS: 'search.results',
  CLICK: 'search.results.click',
  OPEN: 'search.open',
} as const;

export const FighterPageEvents = {
  CATEGORY: 'fighter-page.category',
  PROFILE: 'fighter-page.profile',
  VIDEO: 'fighter-page.video',
} as const;

/**
 * `SELECT` is `licences.select`, which differs from the `video.licences.select` of
 * `VideoEvents.LICENCES_SELECT` and `AccountEvents.LICENCE_SELECT`.
 */
export const LicenceEvents = {
  SELECT: 'licences.select',
  VIEW: 'licences.view',
  REMOVE: 'licences.remove',
  PAUSE: 'licences.pause',
  RESUME: 'licences.resume',
} as const;

export const PromoEvents = {
  VIEW: 'promo.view',
  CLICK: 'promo.click',
  DISMISS: 'promo.dismiss',
} as const;

/**
 * The values start with `play.from`, not with the name of the object, so the area can't be derived
 * from the first part of an event name.
 */
export const PlayButtonEvents = {
  PLAY_FROM_LIVE_BUTTON: 'play.from.live.button',
  PLAY_FROM_BEGINNING_BUTTON: 'play.from.beginning.button',
} as const;

/**
 * An object with a single event is enough for an area: `AnalyticsEvent` goes through the exports
 * of this module, so a new object is included without being listed elsewhere.
 */
export const CalendarEvents = {
  ADD_TO_CALENDAR: 'calendar.add',
} as const;

/**
 * Paging, scrolling and moving the focus have separate pairs of events. The spelling is
 * `favourites` here but `favorites` in `FavoritesEvents` and `VideoEvents`, so a search for one
 * spelling misses the other.
 */
export const EpgEvents = {
  PROGRAMME_CLICK: 'epg.click',
  PAGINATE_NEXT: 'epg.pagination.next',
  PAGINATE_PREVIOUS: 'epg.pagination.previous',
  SCROLL_NEXT: 'epg.scroll.next',
  SCROLL_PREVIOUS: 'epg.scroll.previous',
  FOCUS_NEXT: 'epg.focus.next',
  FOCUS_PREVIOUS: 'epg.focus.previous',
  FAVOURITES_ADD: 'epg.favourites.add',
  FAVOURITES_REMOVE: 'epg.favourites.remove',
  SIDEBAR_CLICK: 'epg.sidebar.click',
} as const;

/**
 * Errors have three names: `payment.native.error`, `payment.voucher.error` and the general
 * `payment.error`. Whoever counts failed payments has to decide which of them to include.
 */
export const PaymentEvents = {
  PROVIDER_LISTED: 'payment.provider.listed',
  PROVIDER_SELECTED: 'payment.provider.selected',
  NATIVE_PAYMENT_STARTED: 'payment.native.started',
  NATIVE_PAYMENT_COMPLETED: 'payment.native.completed',
  NATIVE_PAYMENT_ERROR: 'payment.native.error',
  VOUCHER_APPLIED: 'payment.voucher.applied',
  VOUCHER_ERROR: 'payment.voucher.error',
  ERROR: 'payment.error',
  SUCCESS: 'payment.success',
} as const;

/**
 * The numbers in the `WATCHTIME_` keys are seconds, while the values switch to minutes for the
 * longer times: `WATCHTIME_300` is `video.watchtime.5m`, since 300 / 60 = 5, and `WATCHTIME_1800`
 * is `video.watchtime.30m`. The numbers in the `PROGRESS_` keys are percentages. `LICENCES_SELECT`
 * and `LICENCES_BACK` share their values with `LICENCE_SELECT` and `LICENCE_BACK` in
 * `AccountEvents`, so a change to one side separates events that are now reported under one name.
 */
export const VideoEvents = {
  LOAD: 'video.load',
  ERROR: 'video.error',
  BEACON_ERROR: 'video.beacon.error',
  EXIT: 'video.exit',
  START: 'video.start',
  END: 'video.end',
  ORIENTATION_CHANGE: 'video.orientation',
  ANNOTATIONS_SHOW: 'video.annotations.show',
  ANNOTATIONS_HIDE: 'video.annotations.hide',
  ANNOTATIONS_CLICK: 'video.annotations.click',
  TEXT_TRACK_SELECT: 'video.texttrack.select',
  AUDIO_TRACK_SELECT: 'video.audiotrack.select',
  PLAYBACK_SPEED_SELECT: 'video.speed.select',
  FAVORITES_ADD: 'video.favorites.add',
  FAVORITES_REMOVE: 'video.favorites.remove',
  SHARE_BUTTON: 'video.share',
  SIDEBAR_OPEN: 'video.sidebar.open',
  SIDEBAR_CLOSE: 'video.sidebar.close',
  SIDEBAR_TAB: 'video.sidebar.tab',
  SIDEBAR_TAB_INFO: 'video.sidebar.tab.info',
  SIDEBAR_TAB_STATS: 'video.sidebar.tab.stats',
  DISCOVERY_CLICK: 'video.discovery.click',
  DISCOVERY_PREVIOUS: 'video.discovery.previous',
  DISCOVERY_NEXT: 'video.discovery.next',
  PLAYLIST_PREVIOUS: 'video.playlist.previous',
  PLAYLIST_NEXT: 'video.playlist.next',
  PLAYLIST_SHOWN: 'video.playlist.shown',
  PLAYLIST_HIDE: 'video.playlist.hide',
  PLAYLIST_CLICK: 'video.playlist.click',
  PLAYLIST_AUTOPLAY_NEXT: 'video.playlist.autoplay.next',
  RETRY_BUTTON: 'video.retryButton',
  AIRPLAY: 'video.airplay',
  UNKNOWN: 'video.unknown',
  KEYBOARD_SHORTCUT: 'video.keyboard.shortcut',
  PLAY: 'video.playback.play',
  PAUSE: 'video.playback.pause',
  SEEK: 'video.playback.seek',
  GO_LIVE: 'video.playback.golive',
  MUTE: 'video.playback.mute',
  UNMUTE: 'video.playback.unmute',
  VOLUME_CHANGE: 'video.playback.volume',
  STALLED: 'video.playback.stalled',
  HEARTBEAT: 'video.heartbeat',
  CHROMECAST_START: 'video.chromecast.start',
  CHROMECAST_ERROR: 'video.chromecast.error',
  CHROMECAST_END: 'video.chromecast.end',
  FULLSCREEN_ON: 'video.fullscreen.on',
  FULLSCREEN_OFF: 'video.fullscreen.off',
  PIP_ON: 'video.pip.on',
  PIP_OFF: 'video.pip.off',
  LICENCES_SHOW: 'video.licences.show',
  LICENCES_CLOSE: 'video.licences.close',
  LICENCES_SELECT: 'video.licences.select',
  LICENCES_BACK: 'video.licences.back',
  PROGRESS_25: 'video.25percent',
  PROGRESS_50: 'video.50percent',
  PROGRESS_75: 'video.75percent',
  WATCHTIME_15: 'video.watchtime.15s',
  WATCHTIME_300: 'video.watchtime.5m',
  WATCHTIME_900: 'video.watchtime.15m',
  WATCHTIME_1800: 'video.watchtime.30m',
  AD_STARTED: 'video.ad.started',
  AD_ENDED: 'video.ad.ended',
  LIVE_BUTTON: 'video.live.button',
  FORWARD_LIVE: 'video.forward.live',
  FORWARD_30: 'video.forward.30',
  REWIND_30: 'video.rewind.30',
  FORWARD_10: 'video.forward.10',
  REWIND_10: 'video.rewind.10',
  SEEKBAR: 'video.seekbar',
  DOWNLOAD_PRESSED: 'video.download.pressed',
  DOWNLOAD_SUCCESSFUL: 'video.download.successful',
  DOWNLOAD_ERROR: 'video.download.error',
} as const;

/**
 * The expanded and the mini controls are reported separately, so a pause is either
 * `chromecast.expanded.pause` or `chromecast.mini.pause`. The start, end and errors of casting are
 * in `VideoEvents`, under `video.chromecast`.
 */
export const ChromecastEvents = {
  CHROMECAST_EXPANDED_OPEN: 'chromecast.expanded.open',
  CHROMECAST_EXPANDED_CLOSE: 'chromecast.expanded.close',
  CHROMECAST_EXPANDED_DISCONNECTED: 'chromecast.expanded.disconnect',
  CHROMECAST_EXPANDED_SETTINGS: 'chromecast.expanded.settings',
  CHROMECAST_EXPANDED_SETTINGS_PRESSED: 'chromecast.expanded.settingsPressd',
  CHROMECAST_EXPANDED_REWIND: 'chromecast.expanded.rewind',
  CHROMECAST_EXPANDED_FORWARD: 'chromecast.expanded.forward',
  CHROMECAST_EXPANDED_PLAY: 'chromecast.expanded.play',
  CHROMECAST_EXPANDED_PAUSE: 'chromecast.expanded.pause',
  CHROMECAST_EXPANDED_RESTART: 'chromecast.expanded.restart',
  CHROMECAST_MINI_PLAY: 'chromecast.mini.play',
  CHROMECAST_MINI_PAUSE: 'chromecast.mini.pause',
  CHROMECAST_MINI_RESTART: 'chromecast.mini.restart',
} as const;

/**
 * Not the same names as `VideoEvents.FULLSCREEN_ON` and `FULLSCREEN_OFF`, whose values start with
 * `video.`.
 */
export const FullscreenEvents = {
  ON: 'fullscreen.on',
  OFF: 'fullscreen.off',
} as const;

/**
 * There is one name for navigation in general, so details have to go into the `data` argument of
 * `track`.
 */
export const NavigationEvents = {
  GENERAL: 'navigation.general',
} as const;

export const PreferencesEvents = {
  OPEN: 'preferences.open',
  CLOSE: 'preferences.close',
  UPDATE: 'preferences.update',
  PLAYBACK_QUALITY_SET: 'preferences.playback.quality.set',
} as const;

/**
 * The events of the popup and of the native review differ in the second part of the value:
 * `review.popup.shown` and `review.native.shown`.
 */
export const ReviewEvents = {
  POPUP_NEGATIVE_CLICK: 'review.popup.negative.click',
  POPUP_POSITIVE_CLICK: 'review.popup.positive.click',
  POPUP_ASK_AGAIN_CLICK: 'review.popup.ask-again.click',
  POPUP_SHOWN: 'review.popup.shown',
  NATIVE_REVIEW_SHOWN: 'review.native.shown',
} as const;
