import { NotYet } from '../../NotYet/NotYet';

export const WatchlistsContainer = NotYet;
