import { reducerOf } from '../core/reducers';
import { guideRules } from './guideRules';
import { contentInitialState } from './initialState';
import { itemRules, rulesOfOthers } from './itemRules';
import type { ContentState } from './model';
import { sectionRules } from './sectionRules';

/** Everything that a viewer browses. Screens and other slices hold keys to these records. */
export const contentReducer = reducerOf<ContentState>(
  contentInitialState,
  ...sectionRules,
  ...itemRules,
  ...guideRules,
  ...rulesOfOthers,
);
