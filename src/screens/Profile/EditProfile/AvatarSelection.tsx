export { NotYet as AvatarSelection } from '../../NotYet/NotYet';
