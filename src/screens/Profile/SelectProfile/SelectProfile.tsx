export { NotYet as SelectProfile } from '../../NotYet/NotYet';
