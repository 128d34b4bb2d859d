import { restart } from '../platform/application';

/** Begins anew with everything that start-up reads: labels, realm settings, text direction. */
export const reloadApp = restart;
