import { showAlert } from '../alerts/showAlert';
import { $http } from '../foundation/http/client';
import type { Http, Result, TokenAnswer } from '../foundation/http/Http';
import { isPanasonic } from '../foundation/identity';
import { getPlatformIntegrations } from '../foundation/platformIntegrations';
import { $realm } from '../foundation/realm/service';
import { GuestAccessType } from '../foundation/realm/vocabulary';
import { setSentryUser } from '../foundation/services/crashReports';
import { $storage, type Storage, StorageKeys, type TokenClaims } from '../foundation/storage';
import { SessionProfileTypes } from '../lib/store/authentication/vocabulary';
import { ContentActions } from '../lib/store/content/actions';
import { answered } from '../lib/store/core/api';
import { getStore } from '../lib/store/core/holder';
import { editProfileActions } from '../lib/store/editProfile/actions';
import {
  dispatchInitialisationActions,
  fetchHome,
  fetchLiveEvents,
} from '../lib/store/initialisation';
import { ProfileActions } from '../lib/store/profile/actions';
import { UserProfileActions } from '../lib/store/userProfile/actions';
import { ALERTS, ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../localisation/labelKeys';
import { goBack, navigate, resetTo } from '../navigation/navigator';
import { STACK_NAMES } from '../navigation/routes';
import { isConnected } from '../platform/connectivity';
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

const FAILED = 'failedAuthentication';

/** Both tokens, or nothing: half a pair is no session. */
function pairOf({ parsedData }: Result<Partial<TokenAnswer>>) {
  const { authorisationToken, refreshToken } = parsedData ?? {};
  return authorisationToken && refreshToken
    ? ([authorisationToken, refreshToken] as const)
    : undefined;
}

/** A token that cannot be read has no claims at all. */
const isReadable = (claims: TokenClaims) => Object.keys(claims).length > 0;

/** The viewer's session on this set. Its state follows the claims of the stored token. */
export class AuthenticationService {
  readonly endpoints = endpoints;
  private state: SessionState = SessionState.LOGGED_OUT;
  /** The viewer profile in use. */
  profileState: TokenClaims['pro'];

  constructor(
    private readonly httpService: Http,
    private readonly storageService: Storage,
    private readonly realmService: Pick<typeof $realm, 'data'>,
    private readonly cookieService: Pick<CookieNotificationService, 'setAgreed'>,
  ) {
    this.initState().catch((error) => console.warn('The kept session cannot be read', error));
  }

  /** Takes up the session whose token is stored; without one nothing changes. */
  async initState() {
    if (!(await this.storageService.get(StorageKeys.AUTH_TOKEN))) return;
    const claims = await this.storageService.getDecodedToken();
    if (!isReadable(claims)) return;
    this.setSessionState(claims.gue ? SessionState.GUEST : SessionState.LOGGED_IN);
    this.profileState = claims.pro;
  }

  get sessionState() {
    return this.state;
  }
  get isLoggedIn() {
    return this.state === SessionState.LOGGED_IN;
  }
  get isGuest() {
    return this.state === SessionState.GUEST;
  }
  get isLoggedOut() {
    return this.state === SessionState.LOGGED_OUT;
  }
  get isKidsProfile() {
    return this.profileState?.tp === SessionProfileTypes.CHILD;
  }

  setSessionState(state: SessionState) {
    this.state = state;
  }

  async setTokenKeys(authToken: string, refreshToken: string) {
    await Promise.all([
      this.storageService.set(StorageKeys.AUTH_TOKEN, authToken),
      this.storageService.set(StorageKeys.REFRESH_TOKEN, refreshToken),
    ]);
  }

  async setSentry() {
    const { sub } = await this.storageService.getDecodedToken();
    if (sub) setSentryUser(sub);
  }

  /** Signs in and shows the first screen. Gives the viewer's id, or nothing when it failed. */
  async authenticate(
    credentials: Record<string, string>,
    provider: keyof typeof endpoints.authenticate,
  ): Promise<string | undefined> {
    try {
      const answer = await this.post(endpoints.authenticate[provider], credentials);
      const pair = pairOf(answer);
      if (!pair) {
        this.alert(FAILED);
        return undefined;
      }
      const previous = await this.readUser();
      await this.setTokenKeys(...pair);
      await this.initState();
      const user = await this.readUser();
      await this.setSentry();
      if (user !== previous) await this.cookieService.setAgreed(false);
      await this.begin();
      return user;
    } catch (error) {
      this.onRequestFailed(error);
      return undefined;
    }
  }

  /** Signs in with the code that the viewer entered on another device. */
  async loginWithAnchor(anchor: string, pin: string) {
    try {
      const pair = pairOf(await this.post(endpoints.pinLogin, { anchor, pin }));
      if (!pair) {
        this.alert(FAILED);
        return;
      }
      await this.setTokenKeys(...pair);
      this.setSessionState(SessionState.LOGGED_IN);
      await this.setSentry();
      await this.begin();
    } catch (error) {
      this.onRequestFailed(error);
    }
  }

  /** Lets somebody without an account look around. */
  async guest() {
    try {
      const answer = await answered(this.httpService.post<TokenAnswer>(endpoints.guest));
      const pair = pairOf(answer);
      if (pair) {
        await this.setTokenKeys(...pair);
        this.cookieService.setAgreed(false).catch((error) => console.warn(error));
        this.setSessionState(SessionState.GUEST);
        this.profileState = undefined;
        await this.setSentry();
      }
      return answer;
    } catch (error) {
      // Nobody has entered anything that could be wrong.
      this.onRequestFailed(error, ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE);
      return undefined;
    }
  }

  /** Ends the session and forgets what belonged to it. */
  async logout() {
    const { allowGuestSchedule, fullGuestAccess } = this.realmService.data.settings;
    const isOpenToGuests = fullGuestAccess === GuestAccessType.ALLOWED;
    try {
      const { authToken, refreshToken } = await this.storageService.getTokens();
      if (authToken && refreshToken) {
        await this.forget();
        if (allowGuestSchedule || isOpenToGuests) await this.lookAround();
      }
    } catch (error) {
      console.warn('The session did not end as it should', error);
    }
    resetTo(isOpenToGuests ? STACK_NAMES.Main : STACK_NAMES.Guest);
  }

  /** Asks for an e-mail with a new password; tells whether it is on its way. */
  async resetPwd(account: { id: string }): Promise<boolean> {
    try {
      await answered(this.httpService.post(endpoints.resetpwd, account));
      this.alert('resetPasswordInstructions');
      return true;
    } catch (error) {
      this.onRequestFailed(error);
      return false;
    }
  }

  /** Whether a code from another device is the only way in. */
  isPinLoginOnly(): boolean {
    const providers = this.realmService.data.authenticationProviders ?? [];
    return isPanasonic || !providers.some(({ name }) => name === 'ID');
  }

  async hasParentalControls(): Promise<boolean> {
    if (!(await this.storageService.get(StorageKeys.AUTH_TOKEN))) return false;
    const claims = await this.storageService.getDecodedToken();
    if (!isReadable(claims)) throw new Error('Error getting decoded token');
    return Boolean(claims.par);
  }

  alert(key: string) {
    showAlert({ subtitle: key, buttons: [{ text: ALERTS.OK, onPress: goBack }] });
  }

  onRequestFailed(error: unknown, key = FAILED) {
    console.warn('A request of the session failed', error);
    this.alert(isConnected() ? key : ERROR_DESCRIPTION_LABELS.OFFLINE);
  }

  private post(path: string, body: object) {
    const options = { useAuth: false };
    return answered(this.httpService.post<Partial<TokenAnswer>>(path, body, options));
  }

  private async readUser() {
    return (await this.storageService.getDecodedToken()).sub;
  }

  /** Loads what the new session sees and leaves its first screen alone on the set. */
  private async begin() {
    await dispatchInitialisationActions({ isGuest: this.isGuest });
    resetTo(isProfilesEnabled() ? STACK_NAMES.Profile : STACK_NAMES.Main);
    getPlatformIntegrations()?.deepLink?.(({ stackName, params }) => navigate(stackName, params));
  }

  private async forget() {
    await Promise.all([
      this.storageService.remove(StorageKeys.AUTH_TOKEN),
      this.storageService.remove(StorageKeys.REFRESH_TOKEN),
    ]);
    this.setSessionState(SessionState.LOGGED_OUT);
    this.profileState = undefined;
    const store = getStore();
    store?.dispatch(ContentActions.empty());
    store?.dispatch(ProfileActions.resetProfile());
    // A held PIN opens protected profiles: the next viewer must not find it.
    store?.dispatch(UserProfileActions.clearState());
    store?.dispatch(editProfileActions.clearProfiles());
  }

  private async lookAround() {
    await this.guest();
    fetchHome();
    fetchLiveEvents();
  }
}

export const $authentication = new AuthenticationService(
  $http,
  $storage,
  $realm,
  $cookieNotification,
);
