import { createContext, useContext } from 'react';
import { $realm } from './service';

/** Provides the tenant's settings in the form that the client uses. */
export const RealmContext = createContext($realm.data);
export const useRealmSettings = () => useContext(RealmContext);
