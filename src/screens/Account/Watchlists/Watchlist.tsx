import { NotYet } from '../../NotYet/NotYet';

export const Watchlist = NotYet;
