import { createContext } from 'react';

/** Whether the list displays a frame around the focused card, so that the card itself needs none. */
export const IsFramed = createContext(false);
