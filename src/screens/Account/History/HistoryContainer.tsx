import { NotYet } from '../../NotYet/NotYet';

export const HistoryContainer = NotYet;
