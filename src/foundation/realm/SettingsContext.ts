import { createContext, useContext } from 'react';
import type { RealmSettingsDocument } from '../../../config/realmSettings';

/** Provides the tenant's settings in the form in which the service sends them. */
export const SettingsContext = createContext<RealmSettingsDocument | undefined>(undefined);
export const useRealmSettings = () => useContext(SettingsContext);
