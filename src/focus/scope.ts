import { createContext } from 'react';
import { type Group, rootGroup } from './registry';

/**
 * The innermost focus group around a component. Controls and groups in the component are registered as
 * members of this group.
 */
export const FocusScope = createContext<Group>(rootGroup);
