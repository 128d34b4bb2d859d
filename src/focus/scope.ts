import { createContext } from 'react';
import { type Group, rootGroup } from './registry';

/** The group that controls and groups below it belong to. */
export const FocusScope = createContext<Group>(rootGroup);
