export { NotYet as ForgotPassword } from '../../NotYet/NotYet';
