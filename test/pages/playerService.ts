import { configuration } from '../../config/build';
import { $http } from '../../src/foundation/http/client';
import { getApiKey } from '../../src/foundation/identity';
import { $storage } from '../../src/foundation/storage';
import { noop } from '../../src/foundation/values';
import { addVelmoraAdvertising } from '../../src/webPlayer/engine/core/plugins/advertising/VelmoraAdvertisingPlugin';
import { addDashHandlerAsync } from '../../src/webPlayer/engine/dash/addDashHandlerAsync';
import { TavikVideoPlayerService } from '../../src/webPlayer/engine/service/TavikVideoPlayerService';
import { addShakaHandlerAsync } from '../../src/webPlayer/engine/shaka/addShakaHandlerAsync';
import { addVelmoraSourceResolver } from '../../src/webPlayer/engine/sourceResolver/addVelmoraSourceResolver';
import { createVelmoraSource } from '../../src/webPlayer/engine/sourceResolver/createVelmoraSource';
import { serviceClient } from '../../src/webPlayer/engine/sourceResolver/serviceClient';
import { resolveStreamInfo } from '../../src/webPlayer/engine/sourceResolver/streamInfo';

/** The titles of the videos for which `onReady` was called. */
export const readyTitles: string[] = [];

const listenersFor = (title: string) => ({
  setLoading: noop,
  onReady: () => void readyTitles.push(title),
  onTimeUpdate: noop,
  onVideoEnded: noop,
});

const engines = { dash: addDashHandlerAsync, shaka: addShakaHandlerAsync };

/** Creates the web player for one film, as the client does, with the session of a guest. */
export async function open(id: string, engine: keyof typeof engines = 'dash') {
  await $storage.set('apiKey', getApiKey());
  await $storage.set('realm', configuration.REALM);
  const guest = await $http.post<{ authorisationToken: string }>('/login/guest/checkin');
  await $storage.set('authToken', guest?.parsedData.authorisationToken ?? '');
  document.body.innerHTML = '<div id="videoplayer" style="position: fixed; inset: 0"></div>';

  const service = new TavikVideoPlayerService({
    finalize: async () => {},
    getConfiguration: () => [
      addVelmoraSourceResolver(),
      addVelmoraAdvertising(),
      engines[engine](),
    ],
  });
  await service.configure();
  const streams = await resolveStreamInfo({ customData: {}, http: serviceClient, id });

  /** Plays the film with streams that were requested `age` seconds ago. */
  async function play(title: string, age: number) {
    const sourcesRequestedAt = Date.now() - age * 1000;
    const video = {
      id,
      title,
      type: 'VOD',
      sourcesRequestedAt,
      startFrom: 1,
      listenerProps: listenersFor(title),
      // The service may omit this field.
      subtitles: null as never,
    };
    return service.initializeVideoPlayer({ ...streams, ...video });
  }
  return { service, play, source: createVelmoraSource(id) };
}
