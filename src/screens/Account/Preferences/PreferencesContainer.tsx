export { NotYet as PreferencesContainer } from '../../NotYet/NotYet';
