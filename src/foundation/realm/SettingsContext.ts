import { createContext, useContext } from 'react';
import type { RealmSettingsDocument } from '../../../config/realmSettings';

/** The realm's settings as the service sends them. */
export const SettingsContext = createContext<RealmSettingsDocument | undefined>(undefined);
export const useRealmSettings = () => useContext(SettingsContext);
