import { creators } from '../core/actions';

export interface Texts {
  defaultLocale?: { language?: string; region?: string };
  /** The texts by locale, such as "en_US", and then by key. */
  translations: Record<string, Record<string, string> | undefined>;
}

const action = creators('Text');
export const TextActions = {
  /** Requests the texts with these keys. */
  fetchRequest: action<string[]>('FETCH_REQUEST'),
  fetchSuccess: action<Texts>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
};
