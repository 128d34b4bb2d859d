import { createContext } from 'react';
import { type Group, rootGroup } from './registry';

/** The group that the controls and groups inside a component belong to. */
export const FocusScope = createContext<Group>(rootGroup);
