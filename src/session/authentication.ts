import { getErrorLabel } from '../alerts/getErrorLabel';
import { type AlertButton, showAlert } from '../alerts/showAlert';
import { $http } from '../foundation/http/client';
import type { Http, Result } from '../foundation/http/Http';
import { isPanasonic } from '../foundation/identity';
import { getPlatformIntegrations } from '../foundation/platformIntegrations';
import { $realm } from '../foundation/realm/service';
import { GuestAccessType } from '../foundation/realm/vocabulary';
import { setSentryUser } from '../foundation/services/crashReports';
import { $storage, claimsOf, storeIdentity, type TokenClaims } from '../foundation/storage';
import {
  $tokens,
  findTokens,
  type SessionRecovery,
  type TokenAnswer,
  type TokenManager,
} from '../foundation/tokens';
import { noop } from '../foundation/values';
import type { UserPreferences } from '../lib/store/account/actions';
import { SessionProfileTypes } from '../lib/store/authentication/vocabulary';
import { requireResponse } from '../lib/store/core/api';
import { failureOf } from '../lib/store/core/failures';
import { getState, getStore } from '../lib/store/core/holder';
import { SessionActions } from '../lib/store/core/session';
import { until } from '../lib/store/core/until';
import { dispatchInitialisationActions } from '../lib/store/initialisation';
import { ALERTS } from '../localisation/labelKeys';
import { getWantedTarget, goBack, navigateToTarget, resetTo } from '../navigation/navigator';
import { isVideoPlayerScreen, ROUTE_NAMES, STACK_NAMES } from '../navigation/routes';
import { restartedAt, restartNote } from '../platform/application';
import { applyViewerLanguage } from './applyViewerLanguage';
import { $cookieNotification, type CookieNotificationService } from './cookieNotification';
import { isProfilesEnabled } from './isProfilesEnabled';

export const SessionState = {
  LOGGED_IN: 'LOGGED_IN',
  LOGGED_OUT: 'LOGGED_OUT',
  GUEST: 'GUEST',
} as const;
export type SessionState = keyof typeof SessionState;

const endpoints = {
  guest: '/login/guest/checkin',
  authenticate: { id: '/login', halvo: '/login/auth-provider/halvo' },
  resetpwd: '/reset-password/create',
  pinLogin: '/token/alt/pin',
};

const DEFAULT_ERROR_LABEL = 'failedAuthentication';
const EXPIRED_LABEL = 'refreshTokenExpiredMessage';
/**
 * Storage key of a flag that is set until the viewer has read that the session has ended. The flag is
 * stored because the client may restart first, to change back to the device's language.
 */
const SESSION_ENDED_KEY = 'hasSessionEnded';
const storeSessionEnd = () =>
  $storage.set(SESSION_ENDED_KEY, 'true').catch((error) => console.warn(error));
const clearSessionEnd = () =>
  $storage.remove(SESSION_ENDED_KEY).catch((error) => console.warn(error));

/** Storage key of the account and profile that were last chosen in "Who's watching?" on this device. */
const LAST_VIEWER_KEY = 'lastViewer';
/** Value of `LAST_VIEWER_KEY` after a sign-in, until a profile is chosen. */
const NO_VIEWER = 'nobody';
const storeLastViewer = (viewer: string) =>
  storeIdentity($storage, LAST_VIEWER_KEY, viewer).catch((error) => console.warn(error));

/** Returns a text that identifies the account and the profile of a session. */
const viewerIdOf = ({ sub, pro }: TokenClaims) => `${sub}/${pro?.id}`;

type Answer = Result<Partial<TokenAnswer>>;
type Change = (typeof SessionActions)[keyof typeof SessionActions];

/** Returns both tokens of a response, or undefined if one of them is missing. */
function readTokenPair({ parsedData }: Answer): TokenAnswer | undefined {
  const tokens = findTokens(parsedData);
  return tokens?.refreshToken ? tokens : undefined;
}

/**
 * Manages the viewer's session. Every sign-in, change of profile and sign-out uses this class, which
 * then updates the store and the crash reports. The session's token says who the viewer is.
 */
export class AuthenticationService {
  readonly endpoints = endpoints;
  /**
   * The e-mail address that was typed into a sign-in form. It is kept until the viewer has signed in.
   */
  typedAddress = '';
  private checkIn: Promise<Answer> | undefined;

  constructor(
    private readonly httpService: Http,
    private readonly tokens: TokenManager,
    private readonly realmService: Pick<typeof $realm, 'data'>,
    private readonly cookieService: Pick<CookieNotificationService, 'setAgreed'>,
  ) {
    this.readSession().catch((error) => console.warn("The stored session can't be read", error));
    // While the client starts, only store that the session has ended. `initState()` shows the message
    // later.
    tokens.recoverSession = async (rejected) => {
      if (rejected && !rejected.gue) await storeSessionEnd();
      return undefined;
    };
  }

  private async readSession() {
    await this.tokens.read();
    const { claims } = this.tokens;
    // If no viewer is stored, as after an update from an earlier version of the client, store the
    // profile of the session.
    if (claims && !(await $storage.get(LAST_VIEWER_KEY))) await storeLastViewer(viewerIdOf(claims));
  }

  /**
   * Restores the stored session. From now on, the client shows a message and the first screen when the
   * session ends.
   */
  async initState() {
    this.tokens.recoverSession = this.recoverSession;
    this.tokens.onRenewal = this.handleRenewal;
    await this.tokens.read();
    // Ask again who is watching if the client restarted while the viewer was choosing a profile.
    if (restartedAt === ROUTE_NAMES.SelectProfile) restartNote.viewer = undefined;
    this.verifyProfileChoice();
    this.publishSession(SessionActions.claimsChanged);
    if (await $storage.get(SESSION_ENDED_KEY)) this.showSessionEnded();
  }

  get sessionState(): SessionState {
    const { claims } = this.tokens;
    if (!claims) return SessionState.LOGGED_OUT;
    return claims.gue ? SessionState.GUEST : SessionState.LOGGED_IN;
  }
  get isLoggedIn() {
    return this.sessionState === SessionState.LOGGED_IN;
  }
  get isGuest() {
    return this.sessionState === SessionState.GUEST;
  }
  get isLoggedOut() {
    return this.sessionState === SessionState.LOGGED_OUT;
  }
  /** The current profile, as described by the session's token. */
  get profileState() {
    return this.tokens.claims?.pro;
  }
  get isKidsProfile() {
    return this.profileState?.tp === SessionProfileTypes.CHILD;
  }
  /** Whether guests can use the client, even if they only see the schedule. */
  get isOpenToGuests() {
    return this.realmService.data.settings.allowGuestSchedule || this.hasFullGuestAccess;
  }
  private get hasFullGuestAccess() {
    return this.realmService.data.settings.fullGuestAccess === GuestAccessType.ALLOWED;
  }
  /**
   * The stack of screens that is displayed first: the main screens, or "Who's watching?" if the viewer
   * still has to choose a profile. Guests without full access see the welcome screen.
   */
  get firstStack() {
    if (!this.isLoggedIn) return this.hasFullGuestAccess ? STACK_NAMES.Main : STACK_NAMES.Guest;
    const needsProfileChoice = isProfilesEnabled() && !restartNote.viewer;
    return needsProfileChoice ? STACK_NAMES.Profile : STACK_NAMES.Main;
  }

  /**
   * Whether the session still has the profile that was last chosen on this device. The service may have
   * renewed the session with another profile.
   */
  async isLastViewer() {
    const { claims } = this.tokens;
    return (
      Boolean(claims?.pro) && (await $storage.get(LAST_VIEWER_KEY)) === viewerIdOf(claims ?? {})
    );
  }

  /**
   * Switches to the profile that the viewer has chosen, and shows Home or the screen that a link has
   * requested. The choice is stored first, because the client may restart to apply the profile's
   * language.
   */
  async watchAs(authorisationToken: string) {
    const viewer = viewerIdOf(claimsOf(authorisationToken));
    Object.assign(restartNote, { viewer, screen: ROUTE_NAMES.Home });
    await storeLastViewer(viewer);
    await this.switchProfile(authorisationToken);
    const wanted = getWantedTarget();
    await resetTo(this.firstStack);
    if (wanted && this.isLoggedIn) navigateToTarget(wanted);
  }

  /**
   * Shows "Who's watching?" again. The viewer can't navigate back from there to the previous screen.
   */
  async showProfileChoice() {
    restartNote.viewer = undefined;
    await resetTo(this.firstStack);
  }

  /** Shows "Who's watching?" if the viewer hasn't chosen a profile yet. */
  async showProfileChoiceIfNeeded() {
    const currentScreen = getState().currentRoute.currentRoute?.name;
    const needsProfileChoice = this.firstStack === STACK_NAMES.Profile;
    // Without a current screen, the splash screen is still displayed. Do nothing then, because the
    // splash screen navigates to the first screen by itself.
    if (needsProfileChoice && currentScreen && currentScreen !== STACK_NAMES.Profile)
      await resetTo(STACK_NAMES.Profile);
  }

  /**
   * Signs in and shows the first screen. Returns the account's id or, after a failure, the label key of
   * the displayed message. Ignores the answer if `left` is aborted, because the viewer has left the
   * form.
   */
  async authenticate(
    credentials: Record<string, string>,
    provider: keyof typeof endpoints.authenticate,
    left?: AbortSignal,
  ): Promise<{ id?: string; problem?: string }> {
    try {
      return { id: await this.signIn(endpoints.authenticate[provider], credentials, left) };
    } catch (error) {
      return left?.aborted ? {} : { problem: this.onRequestFailed(error) };
    }
  }

  /**
   * Signs in with the code that the viewer entered on another device. After a failure, returns the
   * label key of an error message.
   */
  async loginWithAnchor(anchor: string, pin: string): Promise<string | undefined> {
    try {
      await this.signIn(endpoints.pinLogin, { anchor, pin });
      return undefined;
    } catch (error) {
      console.warn('Signing in with a code has failed', error);
      // Don't show the service's own error message, which is written for the device on which the viewer
      // enters the code.
      return getErrorLabel({ status: failureOf(error).status }, 'loginError');
    }
  }

  /** Switches to another profile of the account, and loads the content of this profile. */
  async switchProfile(authorisationToken: string) {
    await this.tokens.begin({ authorisationToken });
    await this.startSession(SessionActions.profileChanged);
  }

  /**
   * Replaces the session's token after the rights of the same viewer have changed, for example by
   * parental control. Pending requests continue. The caller must reload the content.
   */
  async renewSession(authorisationToken: string) {
    await this.tokens.renew({ authorisationToken });
  }

  /**
   * Reloads Home and the other data that is loaded when a session begins. Call this when the viewer may
   * see other titles now, or has chosen another language.
   */
  async reloadContent() {
    await this.loadContent(SessionActions.claimsChanged);
  }

  /** Starts the session of a guest, who has no account. Returns undefined if this fails. */
  async guest() {
    const { session } = this.tokens;
    this.checkIn ??= this.checkInGuest(session)
      .catch((error) => {
        // Retry once if the service has answered with an error. Without an answer, don't retry, because
        // the guest has waited long enough. Don't retry either if a viewer has signed in meanwhile.
        if (!failureOf(error).status || session !== this.tokens.session) throw error;
        return this.checkInGuest(session);
      })
      .finally(() => {
        this.checkIn = undefined;
      });
    this.tokens.guestCheckIn = this.checkIn.then(noop, noop);
    try {
      return await this.checkIn;
    } catch (error) {
      // Don't throw: the next request tries to start the guest's session again.
      console.warn("A guest's session can't be started", error);
      return undefined;
    }
  }

  async logout() {
    await this.tokens.end();
    await this.endSession();
  }

  /**
   * Requests an e-mail for a new password. Returns whether the service sends the e-mail. Shows no
   * message if `left` is aborted, because the viewer has left the form.
   */
  async resetPwd(account: { id: string }, left?: AbortSignal): Promise<boolean> {
    try {
      await requireResponse(this.httpService.post(endpoints.resetpwd, account));
      if (!left?.aborted) this.alert('resetPasswordInstructions');
      return true;
    } catch (error) {
      // Let the button only close the alert, so that the viewer can try again. The default button
      // navigates back, which can also close the form.
      if (!left?.aborted) this.onRequestFailed(error, { dismissAlert: true });
      return false;
    }
  }

  /** Whether the only way to sign in is a code that is entered on another device. */
  isPinLoginOnly(): boolean {
    const providers = this.realmService.data.authenticationProviders ?? [];
    return isPanasonic || !providers.some(({ name }) => name === 'ID');
  }

  async hasParentalControls(): Promise<boolean> {
    return Boolean(this.tokens.claims?.par);
  }

  alert(key: string, answer: Omit<AlertButton, 'text'> = { onPress: goBack }) {
    showAlert({ subtitle: key, buttons: [{ text: ALERTS.OK, ...answer }] });
  }

  onRequestFailed(error: unknown, answer?: Omit<AlertButton, 'text'>): string {
    console.warn('A request for the session has failed', error);
    const problem = getErrorLabel(failureOf(error), DEFAULT_ERROR_LABEL);
    this.alert(problem, answer);
    return problem;
  }

  private async signIn(path: string, body: object, left?: AbortSignal) {
    const options = { useAuth: false };
    const { session } = this.tokens;
    const answer = await requireResponse(
      this.httpService.post<Partial<TokenAnswer>>(path, body, options),
    );
    // Also ignore the answer if another sign-in was faster, for example with a code on a phone.
    if (left?.aborted || session !== this.tokens.session) return undefined;
    const pair = readTokenPair(answer);
    if (!pair) throw new Error('The service has returned no tokens');
    const previous = this.tokens.claims?.sub;
    restartNote.viewer = undefined;
    await storeLastViewer(NO_VIEWER);
    await this.tokens.begin(pair);
    await clearSessionEnd();
    this.typedAddress = '';
    const user = this.tokens.claims?.sub;
    // Signing in with a code never changes whether the viewer has agreed to the cookie policy.
    const isWithCode = path === endpoints.pinLogin;
    if (user !== previous && !isWithCode) await this.cookieService.setAgreed(false);
    await this.startSession(SessionActions.accountChanged);
    await resetTo(this.firstStack);
    getPlatformIntegrations()?.deepLink?.(navigateToTarget);
    return user;
  }

  private async checkInGuest(session: number) {
    const options = { useAuth: false };
    const answer = await requireResponse(
      this.httpService.post<Partial<TokenAnswer>>(endpoints.guest, undefined, options),
    );
    const pair = readTokenPair(answer);
    // Pass the session, so that `renew` ignores the guest's tokens if a viewer has signed in meanwhile.
    if (pair && (await this.tokens.renew(pair, session))) {
      void this.cookieService.setAgreed(false);
    }
    return answer;
  }

  /**
   * Called when the session is missing or was rejected by the service. Viewers are signed out and see a
   * message. Guests get a new session without noticing, if the realm allows guests.
   */
  private readonly recoverSession: SessionRecovery = async (rejected) => {
    const wasViewer = rejected && !rejected.gue;
    if (wasViewer || (rejected && !this.isOpenToGuests)) {
      if (wasViewer) await storeSessionEnd();
      this.endSession(wasViewer).catch((error) => console.warn(error));
      return undefined;
    }
    if (!this.isOpenToGuests) return undefined;
    const answer = await this.guest();
    return answer && readTokenPair(answer);
  };

  private readonly handleRenewal = (isSameViewer: boolean) => {
    if (isSameViewer) this.publishSession(SessionActions.claimsChanged);
    else this.requireProfileChoice().catch((error) => console.warn(error));
  };

  /**
   * Requires an answer to "Who's watching?" if the session belongs to another profile than the one that
   * the viewer has chosen.
   */
  private verifyProfileChoice() {
    if (restartNote.viewer !== viewerIdOf(this.tokens.claims ?? {})) restartNote.viewer = undefined;
  }

  /**
   * Shows "Who's watching?" after the session was renewed with another profile. Otherwise the viewer
   * would continue with the rights of that profile.
   */
  private async requireProfileChoice() {
    this.verifyProfileChoice();
    this.publishSession(SessionActions.accountChanged);
    await resetTo(this.firstStack);
    await this.reloadContent();
  }

  /** Removes the data of the ended session, and shows the first screen for guests. */
  private async endSession(wasRejected = false) {
    restartNote.viewer = undefined;
    // Start the guest's session without waiting, so that the viewer sees the next screen at once.
    const checkIn = this.isOpenToGuests && this.guest();
    await this.startSession(SessionActions.accountChanged);
    await resetTo(this.firstStack);
    if (wasRejected) this.showSessionEnded();
    await checkIn;
  }

  /**
   * Shows a message that the session has ended, as soon as a screen other than the player is displayed.
   * Does nothing if the viewer has signed in again by then.
   */
  private async showSessionEnded() {
    await until(({ currentRoute: { currentRoute } }) =>
      Boolean(currentRoute?.name && !isVideoPlayerScreen(currentRoute.name)),
    );
    if (!this.isLoggedIn)
      this.alert(EXPIRED_LABEL, { dismissAlert: true, onPress: clearSessionEnd });
  }

  /**
   * Applies the viewer's language. Then removes the previous viewer's data from the store and loads the
   * new viewer's content.
   */
  private async startSession(createAction: Change) {
    await this.loadContent(createAction, await applyViewerLanguage());
  }

  private async loadContent(createAction: Change, preferences?: Partial<UserPreferences>) {
    const announceSession = () => this.publishSession(createAction);
    const canLoad = !this.isLoggedOut || this.isOpenToGuests;
    if (!canLoad) return announceSession();
    try {
      await dispatchInitialisationActions({
        isGuest: !this.isLoggedIn,
        preferences,
        announceSession,
      });
    } catch (error) {
      // Don't throw: the session has changed, even if its first content is missing.
      console.warn("The session's first content can't be loaded", error);
    }
  }

  /** Updates the Redux store and the crash reports after the session has changed. */
  private publishSession(createAction: Change) {
    const { claims } = this.tokens;
    setSentryUser(claims?.sub);
    getStore()?.dispatch(createAction(claims));
  }
}

export const $authentication = new AuthenticationService(
  $http,
  $tokens,
  $realm,
  $cookieNotification,
);
