export { NotYet as PartitionsContainer } from '../../NotYet/NotYet';
