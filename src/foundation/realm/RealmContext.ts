import { createContext, useContext } from 'react';
import { $realm } from './service';

/** The realm's settings as the client reads them. */
export const RealmContext = createContext($realm.data);
export const useRealmSettings = () => useContext(RealmContext);
