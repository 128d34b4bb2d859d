import { reducerOf } from '../core/reducers';
import { guideRules } from './guideRules';
import { contentInitialState } from './initialState';
import { itemRules, otherSliceRules } from './itemRules';
import type { ContentState } from './model';
import { sectionRules } from './sectionRules';

/** Stores sections, rows and items. Screens and other slices refer to the items by their keys. */
export const contentReducer = reducerOf<ContentState>(
  contentInitialState,
  ...sectionRules,
  ...itemRules,
  ...guideRules,
  ...otherSliceRules,
);
