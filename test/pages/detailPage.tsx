/*
 * Runs the content screens with the store, sagas and navigator of the app, but with a simulated
 * service. Requests go through `send`, which records them and answers from `responses`, or leaves
 * them in `pendingRequests` until a test calls `respond`. The dependencies are set before the
 * store is created, and the labels are loaded before the app is shown. Small replacements for the
 * main screen and the player make visible where navigation led and with which parameters.
 */
import { NavigationContainer } from '@react-navigation/native';
import { type ComponentType, useEffect } from 'react';
import { AppRegistry } from 'react-native';
import { builtInRealmSettings } from '../../config/builtInRealmSettings';
import labels from '../../config/labels';
import { createStackNavigator } from '../../src/app/navigator/StackNavigator';
import { Button } from '../../src/components/Button';
import { BackgroundColor } from '../../src/components/buttonColors';
import { FocusContextWrapper } from '../../src/focus/FocusContext';
import { ScreenContainer } from '../../src/focus/ScreenContainer';
import type { Http } from '../../src/foundation/http/Http';
import { SettingsContext } from '../../src/foundation/realm/SettingsContext';
import { noop } from '../../src/foundation/values';
import { ContentActions } from '../../src/lib/store/content/actions';
import { contentReducer } from '../../src/lib/store/content/reducer';
import type { EContentType } from '../../src/lib/store/content/vocabulary';
import { contentSagas } from '../../src/lib/store/content/workflows';
import { DependencyManager } from '../../src/lib/store/core/DependencyManager';
import { getStore, injectGeneratorSaga } from '../../src/lib/store/core/holder';
import { createAppStore } from '../../src/lib/store/store';
import type { SessionVideo } from '../../src/lib/store/video/model';
import { TranslationContextProvider } from '../../src/localisation/context';
import { $translation } from '../../src/localisation/service';
import { goBack, navigate, navigatorRef } from '../../src/navigation/navigator';
import { type RouteName, STACK_NAMES } from '../../src/navigation/routes';
import { withMappedNavigationProps } from '../../src/navigation/withMappedNavigationProps';
import { showRoot } from '../../src/platform/root';
import { SeasonContainer } from '../../src/screens/Main/Season/SeasonContainer';
import { ComposedPlaylistPage } from '../../src/views/ComposedPage/ComposedPlaylistPage';
import { ComposedVideoPage } from '../../src/views/ComposedPage/ComposedVideoPage';
import { useHeartbeat } from '../../src/views/Video/player/useHeartbeat';

// This page has the screens of titles whose contents the service describes, and replacements for the
// main screen below them and for the player. Tests decide how the service responds.
export { goBack, navigate };

/** The requests to the service, and how films were started. */
export const records: string[] = [];

/**
 * Recognised by identity: `settle` compares with this very object and also rejects with it, so an
 * equal copy would count as ordinary data.
 */
const notFound = { response: { status: 404 } };
// Accept heartbeats unless a test changes the response.
const responses = new Map<string, unknown>([['POST /beacon', {}]]);
/**
 * Requests that had no response when they were sent. They stay here once settled; settling a
 * promise again has no effect.
 */
const pendingRequests: { path: string; settle(data: unknown): void }[] = [];

/** Responds with this data to pending and later requests, or with an error if there is no data. */
export function respond(path: string, data?: unknown) {
  // An undefined response is stored too. Thus `respond('GET /a')` makes later requests of that
  // path fail, while a path without an entry leaves them pending.
  responses.set(path, data);
  // Paths must match exactly, including the method and the query.
  for (const request of pendingRequests) if (request.path === path) request.settle(data);
}

/** Responds with the status 404 to pending and later requests. */
export const respondNotFound = (path: string) => respond(path, notFound);

/** Leaves later requests pending until the next call of `respond`. */
export const holdResponse = (path: string) => responses.delete(path);

/**
 * Builds the path by which tests address a request. For example, GET with the address "/a" and the
 * parameters `{ x: 1, y: undefined }` becomes "GET /a?x=1".
 */
function send(method: string, address: string, queryParams?: object) {
  // The detour through JSON drops undefined parameters, which `URLSearchParams` would write as the
  // text "undefined".
  const query = new URLSearchParams(JSON.parse(JSON.stringify(queryParams ?? {}))).toString();
  const path = `${method} ${address}${query && `?${query}`}`;
  // Recorded before there is a response, so pending and failing requests are listed as well.
  records.push(path);
  return new Promise((resolve, reject) => {
    const settle = (parsedData: unknown) => {
      if (parsedData === notFound) reject(notFound);
      else if (parsedData === undefined) reject(new Error('The request failed'));
      else resolve({ parsedData });
    };
    // `has` tells a stored failure, whose value is undefined, from a path without a response.
    if (responses.has(path)) settle(responses.get(path));
    else pendingRequests.push({ path, settle });
  });
}

DependencyManager.init({
  httpService: {
    baseUrl: '',
    get: (path: string, options?: { queryParams?: object }) =>
      send('GET', path, options?.queryParams),
    // Ignores the address and the body, so every POST is recorded and answered as "POST /beacon".
    post: () => send('POST', '/beacon'),
    // The body isn't recorded, and the response depends on the address alone.
    put: (path: string) => send('PUT', path),
    delete: (path: string) => send('DELETE', path),
  } as unknown as Http,
  loggerService: { logMessage: async () => {} },
  realmService: { data: undefined },
});

/**
 * Gives a page the container of a screen with this name, and the mapping of navigation parameters
 * to props around both.
 */
function screen<Props extends object>(screenName: RouteName, Page: ComponentType<Props>) {
  const Screen = (props: Props) => (
    <ScreenContainer screenName={screenName}>
      <Page {...props} />
    </ScreenContainer>
  );
  return withMappedNavigationProps(Screen);
}

const record = (text: string) => () => void records.push(text);
function Film({ id, videoType }: { id: number; videoType?: EContentType }) {
  // Request the film, as the video screen does around this page.
  useEffect(() => {
    // Puts the request in the store, where the content saga can take it up. A new `id` causes
    // another request.
    getStore()?.dispatch(ContentActions.fetchContentByIdRequest({ id, type: 'VOD' }));
  }, [id]);
  return (
    <ComposedVideoPage
      id={id}
      videoType={videoType}
      handleVideoRestart={record('restart')}
      handleVideoResume={record('resume')}
    />
  );
}

/**
 * Shows its parameters as JSON on a focused button, so tests can read how playback was started.
 */
function Player(params: SessionVideo) {
  // Keeps the heartbeat of a real player running, with an empty `hls` and a callback that does
  // nothing.
  useHeartbeat({ ...params, hls: [] }, noop);
  return (
    <Button
      focusKey="PLAYER"
      text={JSON.stringify(params)}
      backgroundColor={BackgroundColor.DARK}
      forceFocus
    />
  );
}

/**
 * The keys are the route names of the stack. `Main` comes first, as the screen that lies below the
 * others.
 */
const screens = {
  Main: screen(STACK_NAMES.Main, () => (
    <Button focusKey="BELOW" text="Below" backgroundColor={BackgroundColor.DARK} forceFocus />
  )),
  Season: withMappedNavigationProps(SeasonContainer),
  Playlist: screen(STACK_NAMES.Playlist, ComposedPlaylistPage),
  Video: screen(STACK_NAMES.Video, Film),
  VideoPlayer: screen(STACK_NAMES.VideoPlayer, Player),
};
const Stack = createStackNavigator();

// The reducer and the sagas must be in place before a screen dispatches a request for content.
createAppStore().injectReducer('content', contentReducer);
injectGeneratorSaga('content', contentSagas);
// Wait here, because the app reads `$translation.labels` when it renders. Modules that import this
// page wait as well.
await $translation.update(labels);
AppRegistry.registerComponent('App', () => () => (
  <SettingsContext value={builtInRealmSettings}>
    <TranslationContextProvider value={$translation.labels}>
      <FocusContextWrapper>
        <NavigationContainer ref={navigatorRef}>
          <Stack.Navigator cardStyle={{ backgroundColor: 'black' }}>
            {Object.entries(screens).map(([name, component]) => (
              <Stack.Screen key={name} name={name} component={component as ComponentType} />
            ))}
          </Stack.Navigator>
        </NavigationContainer>
      </FocusContextWrapper>
    </TranslationContextProvider>
  </SettingsContext>
));
showRoot('App');
