import type { TokenClaims } from '../../../foundation/storage';
import type { SessionTokens } from '../account/actions';

export interface FormField {
  value?: string;
}

/** One form that the viewer fills in, such as the one for a new account. */
export interface AuthenticationFlow {
  fields?: Record<string, FormField | undefined>;
  config?: { providerName?: string };
  /** What was chosen of each partition, by its key. */
  partitions?: Record<string, string[] | undefined>;
}

/** A country that the realm lets viewers live in. */
export interface FormCountry {
  iso3166alpha2: string;
}

/** Who uses the client, and what the forms of signing in and up share. */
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
