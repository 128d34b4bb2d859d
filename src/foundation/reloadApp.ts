import { restart } from '../platform/application';

/** Restarts the client. New labels, realm settings and text directions are only applied at start. */
export const reloadApp = restart;
