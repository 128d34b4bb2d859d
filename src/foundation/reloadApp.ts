import { restart } from '../platform/application';

/**
 * Restarts the client, which then loads its labels, its realm settings and the text direction again.
 */
export const reloadApp = restart;
