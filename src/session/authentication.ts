import { $http } from '../foundation/http/client';
import type { Http, TokenAnswer } from '../foundation/http/Http';
import { setSentryUser } from '../foundation/services/crashReports';
import { $storage, type Storage, StorageKeys, type TokenClaims } from '../foundation/storage';

export const SessionState = {
  LOGGED_IN: 'LOGGED_IN',
  LOGGED_OUT: 'LOGGED_OUT',
  GUEST: 'GUEST',
} as const;
export type SessionState = keyof typeof SessionState;

/** The viewer's session on this set. Its state follows the claims of the stored token. */
export class AuthenticationService {
  private state: SessionState = SessionState.LOGGED_OUT;
  /** The viewer profile in use. */
  profileState: TokenClaims['pro'];

  constructor(
    private readonly httpService: Http,
    private readonly storageService: Storage,
  ) {
    this.initState().catch((error) => console.warn('The kept session cannot be read', error));
  }

  /** Takes up the session whose token is stored; without one nothing changes. */
  async initState() {
    if (!(await this.storageService.get(StorageKeys.AUTH_TOKEN))) return;
    const { sub, gue, pro } = await this.storageService.getDecodedToken();
    if (!sub) return;
    this.setSessionState(gue ? SessionState.GUEST : SessionState.LOGGED_IN);
    this.profileState = pro;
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

  /** Lets somebody without an account look around. */
  async guest() {
    const answer = await this.httpService.post<TokenAnswer>('/login/guest/checkin');
    const { authorisationToken, refreshToken } = answer?.parsedData ?? {};
    if (!authorisationToken || !refreshToken) throw new Error('The guest check-in gave no session');
    await this.setTokenKeys(authorisationToken, refreshToken);
    this.setSessionState(SessionState.GUEST);
    await this.setSentry();
    return answer;
  }

  /** Ends the session. Where it leads is for the caller to say. */
  async logout() {
    await Promise.all([
      this.storageService.remove(StorageKeys.AUTH_TOKEN),
      this.storageService.remove(StorageKeys.REFRESH_TOKEN),
    ]);
    this.setSessionState(SessionState.LOGGED_OUT);
  }
}

export const $authentication = new AuthenticationService($http, $storage);
