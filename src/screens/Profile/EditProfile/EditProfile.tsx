export { NotYet as EditProfile } from '../../NotYet/NotYet';
