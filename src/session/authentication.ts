import { problemOf } from '../alerts/problemOf';
import { type AlertButton, showAlert } from '../alerts/showAlert';
import { $http } from '../foundation/http/client';
import type { Http, Result } from '../foundation/http/Http';
import { isPanasonic } from '../foundation/identity';
import { getPlatformIntegrations } from '../foundation/platformIntegrations';
import { $realm } from '../foundation/realm/service';
import { GuestAccessType } from '../foundation/realm/vocabulary';
import { setSentryUser } from '../foundation/services/crashReports';
import { $storage, claimsOf, type TokenClaims } from '../foundation/storage';
import {
  $tokens,
  type Door,
  type TokenAnswer,
  type TokenKeeper,
  tokensIn,
} from '../foundation/tokens';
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
import { $cookieNotification, type CookieNotificationService } from './cookieNotification';
import { isProfilesEnabled } from './isProfilesEnabled';
import { meetViewer } from './meetViewer';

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

const FAILED = 'failedAuthentication';
const EXPIRED = 'refreshTokenExpiredMessage';
/**
 * Stored until the viewer has read that the session has ended. The client may restart before that,
 * since without the viewer it speaks the set's own language again.
 */
const ENDED = 'hasSessionEnded';
const noteEnd = () => $storage.set(ENDED, 'true').catch((error) => console.warn(error));
const forgetEnd = () => $storage.remove(ENDED).catch((error) => console.warn(error));

/** Storage key of the viewer who last answered "Who's watching?" on this device. */
const LAST_VIEWER = 'lastViewer';
/** Stored after a sign-in, when nobody has answered yet. */
const NOBODY = 'nobody';
const storeLastViewer = (viewer: string) =>
  $storage.set(LAST_VIEWER, viewer).catch((error) => console.warn(error));

/** Identifies the account and the profile of a session. */
const viewerOf = ({ sub, pro }: TokenClaims) => `${sub}/${pro?.id}`;

type Answer = Result<Partial<TokenAnswer>>;
type Change = (typeof SessionActions)[keyof typeof SessionActions];

/** Both tokens, or nothing: half a pair is no session. */
function pairOf({ parsedData }: Answer): TokenAnswer | undefined {
  const tokens = tokensIn(parsedData);
  return tokens?.refreshToken ? tokens : undefined;
}

/**
 * The owner of the viewer's session: each way in, each change and each end goes through here, and
 * whatever belongs to a session follows. Who it is, the session's token says.
 */
export class AuthenticationService {
  readonly endpoints = endpoints;
  /** With which somebody tries to sign in. It is kept until that, or another way in, succeeds. */
  typedAddress = '';
  private checkIn: Promise<Answer> | undefined;

  constructor(
    private readonly httpService: Http,
    private readonly tokens: TokenKeeper,
    private readonly realmService: Pick<typeof $realm, 'data'>,
    private readonly cookieService: Pick<CookieNotificationService, 'setAgreed'>,
  ) {
    this.readSession().catch((error) => console.warn('The kept session cannot be read', error));
    // Nothing is shown yet that could answer to the end of a session.
    tokens.door = async (refused) => {
      if (refused && !refused.gue) await noteEnd();
      return undefined;
    };
  }

  private async readSession() {
    await this.tokens.read();
    const { claims } = this.tokens;
    // An earlier version of the client has stored no viewer: the profile of the session counts.
    if (claims && !(await $storage.get(LAST_VIEWER))) await storeLastViewer(viewerOf(claims));
  }

  /** Takes up the session whose token is stored. From now on, its end changes what is shown. */
  async initState() {
    this.tokens.door = this.openDoor;
    this.tokens.onRenewal = this.followRenewal;
    await this.tokens.read();
    // The client restarted while the viewer was about to choose another profile.
    if (restartedAt === ROUTE_NAMES.SelectProfile) restartNote.viewer = undefined;
    this.checkViewer();
    this.follow(SessionActions.claimsChanged);
    if (await $storage.get(ENDED)) this.sayThatItEnded();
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
  /** The viewer profile in use. */
  get profileState() {
    return this.tokens.claims?.pro;
  }
  get isKidsProfile() {
    return this.profileState?.tp === SessionProfileTypes.CHILD;
  }
  /** Whether somebody without an account sees anything. */
  get isOpenToGuests() {
    return this.realmService.data.settings.allowGuestSchedule || this.hasFullGuestAccess;
  }
  private get hasFullGuestAccess() {
    return this.realmService.data.settings.fullGuestAccess === GuestAccessType.ALLOWED;
  }
  /** The first screen. It is "Who's watching?" until a viewer has answered that question. */
  get firstStack() {
    if (!this.isLoggedIn) return this.hasFullGuestAccess ? STACK_NAMES.Main : STACK_NAMES.Guest;
    const isToAsk = isProfilesEnabled() && !restartNote.viewer;
    return isToAsk ? STACK_NAMES.Profile : STACK_NAMES.Main;
  }

  /**
   * Whether the profile of the session was chosen last on this device. The service may have renewed
   * the session as another one.
   */
  async isLastViewer() {
    const { claims } = this.tokens;
    return Boolean(claims?.pro) && (await $storage.get(LAST_VIEWER)) === viewerOf(claims ?? {});
  }

  /**
   * Continues the session as the profile that the viewer has chosen. The choice is recorded first,
   * since the language of the profile may take a restart.
   */
  async watchAs(authorisationToken: string) {
    const viewer = viewerOf(claimsOf(authorisationToken));
    Object.assign(restartNote, { viewer, screen: ROUTE_NAMES.Home });
    await storeLastViewer(viewer);
    await this.goOnWith(authorisationToken);
    const wanted = getWantedTarget();
    await resetTo(this.firstStack);
    if (wanted && this.isLoggedIn) navigateToTarget(wanted);
  }

  /** Shows "Who's watching?" again, and nothing behind it. */
  async askAgain() {
    restartNote.viewer = undefined;
    await resetTo(this.firstStack);
  }

  /** Shows "Who's watching?" if nobody has answered it yet. */
  async askIfUnanswered() {
    const shown = getState().currentRoute.currentRoute?.name;
    const isToAsk = this.firstStack === STACK_NAMES.Profile;
    // The splash leads to the question by itself.
    if (isToAsk && shown && shown !== STACK_NAMES.Profile) await resetTo(STACK_NAMES.Profile);
  }

  /**
   * Signs in and shows the first screen. Gives the viewer's id or, when it failed, the key of the text
   * that the alert says. Once the viewer has left the form, an answer changes nothing.
   */
  async authenticate(
    credentials: Record<string, string>,
    provider: keyof typeof endpoints.authenticate,
    left?: AbortSignal,
  ): Promise<{ id?: string; problem?: string }> {
    try {
      return { id: await this.enter(endpoints.authenticate[provider], credentials, left) };
    } catch (error) {
      return left?.aborted ? {} : { problem: this.onRequestFailed(error) };
    }
  }

  /**
   * Signs in with the code that the viewer entered on another device. Gives the key of a text that
   * says what went wrong, if anything did: the page with the code offers a new one.
   */
  async loginWithAnchor(anchor: string, pin: string): Promise<string | undefined> {
    try {
      await this.enter(endpoints.pinLogin, { anchor, pin });
      return undefined;
    } catch (error) {
      console.warn('A code was not redeemed', error);
      // The service's own reason speaks to the device where the code is entered.
      return problemOf({ status: failureOf(error).status }, 'loginError');
    }
  }

  /** The session goes on as another viewer of the account, whose titles are loaded. */
  async goOnWith(authorisationToken: string) {
    await this.tokens.begin({ authorisationToken });
    await this.beginAnew(SessionActions.profileChanged);
  }

  /**
   * The same viewer has other rights from now on, such as another partition or parental control.
   * What is on its way is still wanted; whoever changed the rights loads what they change.
   */
  async renewWith(authorisationToken: string) {
    await this.tokens.renew({ authorisationToken });
  }

  /** Asks again for all that the viewer sees first, since it may be other titles by now. */
  async loadAnew() {
    await this.load(SessionActions.claimsChanged);
  }

  /** Lets somebody without an account look around. */
  async guest() {
    this.checkIn ??= this.checkGuestIn()
      .catch((error) => {
        // Whoever got no answer has waited long enough; one trouble of the service does not count.
        if (!failureOf(error).status) throw error;
        return this.checkGuestIn();
      })
      .finally(() => {
        this.checkIn = undefined;
      });
    try {
      return await this.checkIn;
    } catch (error) {
      // The next request tries again.
      console.warn('A guest cannot be checked in', error);
      return undefined;
    }
  }

  async logout() {
    await this.tokens.end();
    await this.leave();
  }

  /**
   * Asks for an e-mail with a new password; tells whether it is on its way. Who has left the form is
   * not called back to it.
   */
  async resetPwd(account: { id: string }, left?: AbortSignal): Promise<boolean> {
    try {
      await requireResponse(this.httpService.post(endpoints.resetpwd, account));
      if (!left?.aborted) this.alert('resetPasswordInstructions');
      return true;
    } catch (error) {
      // Whoever can try again stays on the form.
      if (!left?.aborted) this.onRequestFailed(error, { dismissAlert: true });
      return false;
    }
  }

  /** Whether a code from another device is the only way in. */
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
    console.warn('A request of the session failed', error);
    const problem = problemOf(failureOf(error), FAILED);
    this.alert(problem, answer);
    return problem;
  }

  private async enter(path: string, body: object, left?: AbortSignal) {
    const options = { useAuth: false };
    const answer = await requireResponse(
      this.httpService.post<Partial<TokenAnswer>>(path, body, options),
    );
    if (left?.aborted) return undefined;
    const pair = pairOf(answer);
    if (!pair) throw new Error('The platform gave no session');
    const previous = this.tokens.claims?.sub;
    restartNote.viewer = undefined;
    await storeLastViewer(NOBODY);
    await this.tokens.begin(pair);
    await forgetEnd();
    this.typedAddress = '';
    const user = this.tokens.claims?.sub;
    if (user !== previous) await this.cookieService.setAgreed(false);
    await this.beginAnew(SessionActions.accountChanged);
    await resetTo(this.firstStack);
    getPlatformIntegrations()?.deepLink?.(navigateToTarget);
    return user;
  }

  private async checkGuestIn() {
    const { session } = this.tokens;
    const options = { useAuth: false };
    const answer = await requireResponse(
      this.httpService.post<Partial<TokenAnswer>>(endpoints.guest, undefined, options),
    );
    const pair = pairOf(answer);
    // Somebody may have signed in meanwhile.
    if (pair && (await this.tokens.renew(pair, session))) {
      void this.cookieService.setAgreed(false);
    }
    return answer;
  }

  /** A guest comes in again unseen. For a viewer whose session has ended, everything changes. */
  private readonly openDoor: Door = async (refused) => {
    const wasViewer = refused && !refused.gue;
    if (wasViewer || (refused && !this.isOpenToGuests)) {
      if (wasViewer) await noteEnd();
      this.leave(wasViewer).catch((error) => console.warn(error));
      return undefined;
    }
    if (!this.isOpenToGuests) return undefined;
    const answer = await this.guest();
    return answer && pairOf(answer);
  };

  private readonly followRenewal = (isSameViewer: boolean) => {
    if (isSameViewer) this.follow(SessionActions.claimsChanged);
    else this.askWhoIsWatching().catch((error) => console.warn(error));
  };

  /** Requires an answer to "Who's watching?" if the session is that of another profile than before. */
  private checkViewer() {
    if (restartNote.viewer !== viewerOf(this.tokens.claims ?? {})) restartNote.viewer = undefined;
  }

  /** Whoever is there may see nothing with the rights of another viewer before saying who it is. */
  private async askWhoIsWatching() {
    this.checkViewer();
    this.follow(SessionActions.accountChanged);
    await resetTo(this.firstStack);
    await this.loadAnew();
  }

  /** Forgets what belonged to the session that has ended, and shows what is left for guests. */
  private async leave(isRefused = false) {
    restartNote.viewer = undefined;
    // The service may keep the guest waiting, but not the one who leaves.
    const checkIn = this.isOpenToGuests && this.guest();
    await this.beginAnew(SessionActions.accountChanged);
    await resetTo(this.firstStack);
    if (isRefused) this.sayThatItEnded();
    await checkIn;
  }

  /** Once, on the first screen or when the film that a link has opened is over. */
  private async sayThatItEnded() {
    await until(({ currentRoute: { currentRoute } }) =>
      Boolean(currentRoute?.name && !isVideoPlayerScreen(currentRoute.name)),
    );
    if (!this.isLoggedIn) this.alert(EXPIRED, { dismissAlert: true, onPress: forgetEnd });
  }

  /** Forgets the viewer before and loads what this one sees, at one go: screens wait for both. */
  private async beginAnew(changed: Change) {
    await this.load(changed, await meetViewer());
  }

  private async load(changed: Change, preferences?: Partial<UserPreferences>) {
    const announceSession = () => this.follow(changed);
    const mayAsk = !this.isLoggedOut || this.isOpenToGuests;
    if (!mayAsk) return announceSession();
    try {
      await dispatchInitialisationActions({
        isGuest: !this.isLoggedIn,
        preferences,
        announceSession,
      });
    } catch (error) {
      // The session has changed all the same. Home says what is missing and offers to load again.
      console.warn('What comes first cannot be loaded', error);
    }
  }

  /** Tells all who go by whose session it is. */
  private follow(changed: Change) {
    const { claims } = this.tokens;
    setSentryUser(claims?.sub);
    getStore()?.dispatch(changed(claims));
  }
}

export const $authentication = new AuthenticationService(
  $http,
  $tokens,
  $realm,
  $cookieNotification,
);
