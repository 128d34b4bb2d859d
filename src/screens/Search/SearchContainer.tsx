import { NotYet } from '../NotYet/NotYet';

export const SearchContainer = NotYet;
