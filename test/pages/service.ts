import labels from '../../config/labels';
import type { Http } from '../../src/foundation/http/Http';
import { DependencyManager } from '../../src/lib/store/core/DependencyManager';
import { $translation } from '../../src/localisation/service';

await $translation.update(labels);

const send = (method: string) => async (path: string, body?: unknown) => {
  const response = await fetch(path, {
    method,
    body: method === 'GET' ? undefined : JSON.stringify(body),
  });
  if (!response.ok) {
    throw {
      response,
      messages: await response.json().then(
        ({ messages }) => messages,
        () => [],
      ),
    };
  }
  return { parsedData: await response.json() };
};
// Send the client's requests to the page's own server, so that tests can intercept them.
DependencyManager.init({
  httpService: {
    baseUrl: '',
    get: send('GET'),
    post: send('POST'),
    put: send('PUT'),
    delete: send('DELETE'),
  } as unknown as Http,
  loggerService: { logMessage: async () => {} },
  realmService: { data: undefined },
});
