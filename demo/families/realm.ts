/*
 * Serves the tenant's settings to the app, which asks for them by realm or by host. Both ways lead
 * to the same document, and unknown names get a 404.
 */
import { HttpError } from '../core/http';
import { forApp } from '../core/routes';
import { realmDocument } from '../records/realmDocument';
import { REALM } from '../records/records';

export const realmRoutes = [
  forApp.get('/api/v2/realm-settings/realm/:realm', (call) => {
    if (call.params.realm !== REALM) throw new HttpError(404, 'There is no such realm');
    return realmDocument(call);
  }),

  forApp.get('/api/v2/realm-settings/domain/:host', (call) => {
    const document = realmDocument(call);
    const hosts = [new URL(call.origin).hostname, ...(document.domains ?? [])];
    if (!hosts.includes(call.params.host)) throw new HttpError(404, 'No realm has this domain');
    return document;
  }),
];
