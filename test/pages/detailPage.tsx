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

/** Described pages, a screen below them, and one in the player's place. Tests are the service. */
export { goBack, navigate };

/** What was asked of the service, and how a film was started. */
export const records: string[] = [];

const gone = { response: { status: 404 } };
/** What is watched is heard at once. */
const answers = new Map<string, unknown>([['POST /beacon', {}]]);
const waiting: { path: string; settle(answer: unknown): void }[] = [];

/** From now on the service gives this answer; nothing stands for a refusal. */
export function answer(path: string, data?: unknown) {
  answers.set(path, data);
  for (const one of waiting) if (one.path === path) one.settle(data);
}

/** From now on there is no such thing. */
export const lose = (path: string) => answer(path, gone);

/** From now on the service takes its time. */
export const wait = (path: string) => answers.delete(path);

function ask(method: string, address: string, queryParams?: object) {
  const query = new URLSearchParams(JSON.parse(JSON.stringify(queryParams ?? {}))).toString();
  const path = `${method} ${address}${query && `?${query}`}`;
  records.push(path);
  return new Promise((resolve, reject) => {
    const settle = (parsedData: unknown) => {
      if (parsedData === gone) reject(gone);
      else if (parsedData === undefined) reject(new Error('refused'));
      else resolve({ parsedData });
    };
    if (answers.has(path)) settle(answers.get(path));
    else waiting.push({ path, settle });
  });
}

DependencyManager.init({
  httpService: {
    baseUrl: '',
    get: (path: string, options?: { queryParams?: object }) =>
      ask('GET', path, options?.queryParams),
    post: () => ask('POST', '/beacon'),
    put: (path: string) => ask('PUT', path),
    delete: (path: string) => ask('DELETE', path),
  } as unknown as Http,
  loggerService: { logMessage: async () => {} },
  realmService: { data: undefined },
});

function screen<Props extends object>(screenName: RouteName, Page: ComponentType<Props>) {
  const Screen = (props: Props) => (
    <ScreenContainer screenName={screenName}>
      <Page {...props} />
    </ScreenContainer>
  );
  return withMappedNavigationProps(Screen);
}

const start = (how: string) => () => void records.push(how);
function Film({ id }: { id: number }) {
  // As the player does, over which the page lies.
  useEffect(() => {
    getStore()?.dispatch(ContentActions.fetchContentByIdRequest({ id, type: 'VOD' }));
  }, [id]);
  return (
    <ComposedVideoPage
      id={id}
      handleVideoRestart={start('from the beginning')}
      handleVideoResume={start('where it was left')}
    />
  );
}

function Player(params: SessionVideo) {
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

createAppStore().injectReducer('content', contentReducer);
injectGeneratorSaga('content', contentSagas);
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
