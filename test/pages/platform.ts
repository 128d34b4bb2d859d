import labels from '../../config/labels';
import type { Http } from '../../src/foundation/http/Http';
import { DependencyManager } from '../../src/lib/store/core/DependencyManager';
import { $translation } from '../../src/localisation/service';

/** On a page that loads this, tests answer for the service. */
await $translation.update(labels);

const ask = (method: string) => async (path: string, body?: unknown) => {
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
DependencyManager.init({
  httpService: {
    baseUrl: '',
    get: ask('GET'),
    post: ask('POST'),
    put: ask('PUT'),
    delete: ask('DELETE'),
  } as unknown as Http,
  loggerService: { logMessage: async () => {} },
  realmService: { data: undefined },
});
