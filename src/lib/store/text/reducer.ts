import { merge } from '../core/merge';
import { on, reducerOf } from '../core/reducers';
import { TextActions, type Texts } from './actions';

interface TextState extends Texts {
  isFetching: boolean;
  error: boolean;
}

/** Stores texts that a tenant has defined in addition to the client's labels. */
export const textReducer = reducerOf<TextState>(
  { translations: {}, isFetching: false, error: false },
  on(TextActions.fetchRequest, (state) => ({ ...state, isFetching: true, error: false })),
  on(TextActions.fetchSuccess, (state, { defaultLocale, translations }) => ({
    defaultLocale,
    translations: merge(state.translations, translations ?? {}),
    isFetching: false,
    error: false,
  })),
  on(TextActions.fetchFailure, (state) => ({ ...state, isFetching: false, error: true })),
);
