import { NotYet } from '../NotYet/NotYet';

export const WelcomeScreen = NotYet;
