import { createContext } from 'react';

/** Whether the list around shows where the focus is: then its cards need not do so themselves. */
export const IsFramed = createContext(false);
