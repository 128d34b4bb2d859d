import type { TokenClaims } from '../../../foundation/storage';
import type { SessionTokens } from '../account/actions';

export interface FormField {
  value?: string;
}

/** The state of a form, such as the one for signing up. */
export interface AuthenticationFlow {
  fields?: Record<string, FormField | undefined>;
  config?: { providerName?: string };
  /**
   * The values that the viewer has selected, by the key of their partition. Partitions are choices of
   * content, such as favourite teams.
   */
  partitions?: Record<string, string[] | undefined>;
}

/** A country that viewers can select in the sign-up form. */
export interface FormCountry {
  iso3166alpha2: string;
}

/**
 * The current session. This client sets only `session.user`. The other fields belong to forms that
 * other clients keep in the store.
 */
export interface AuthenticationState {
  session?: { user?: TokenClaims; tokens?: SessionTokens };
  flows?: Record<string, AuthenticationFlow | undefined>;
  consentLabels?: {
    data?: unknown;
    values?: { value: unknown; fieldName: string }[];
    isFetching?: boolean;
  };
  countries?: { data?: FormCountry[]; defaultCountry?: FormCountry; isFetching?: boolean };
  providers?: { isFetching?: boolean };
}
