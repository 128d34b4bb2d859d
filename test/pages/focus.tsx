import { NavigationContainer } from '@react-navigation/native';
import { type ComponentProps, type ElementType, type ReactNode, useState } from 'react';
import { flushSync } from 'react-dom';
import { AppRegistry, View } from 'react-native';
import { createStackNavigator } from '../../src/app/navigator/StackNavigator';
import { Button } from '../../src/components/Button';
import { BackgroundColor } from '../../src/components/buttonColors';
import { ErrorView } from '../../src/components/ErrorView';
import { TextInput } from '../../src/components/TextInput';
import { FocusableElement } from '../../src/focus/FocusableElement';
import { FocusContainer } from '../../src/focus/FocusContainer';
import { FocusGuide, useFocusGuideDestinationRef } from '../../src/focus/FocusGuide';
import { ScreenContainer } from '../../src/focus/ScreenContainer';
import { createAppStore } from '../../src/lib/store/store';
import { navigatorRef } from '../../src/navigation/navigator';
import { showRoot } from '../../src/platform/root';

export { currentFocusKeyRef } from '../../src/focus/focusMemory';
export { setFocus } from '../../src/focus/registry';
export { navigate } from '../../src/navigation/navigator';

/** Two screens, one above the other. Tests say what the first one shows, and write down here. */
export const records: string[] = [];

type Props<Component extends ElementType> = Partial<ComponentProps<Component>>;

/** A box on the page; the next one lies below it unless it says where it is. */
export const control = (focusKey: string, props: Props<typeof FocusableElement> = {}) => (
  <FocusableElement key={focusKey} focusKey={focusKey} {...props} style={[box, props.style]} />
);
export const at = (left: number, top: number) => ({
  style: { position: 'absolute', left, top } as const,
});
export const group = (props: Props<typeof FocusContainer>, ...children: ReactNode[]) => (
  <FocusContainer key={props.focusKey} {...props}>
    {props.children ?? children}
  </FocusContainer>
);
export const screen = (props: Props<typeof ScreenContainer>, ...children: ReactNode[]) => (
  <ScreenContainer key={props.screenName} screenName="Main" {...props}>
    {children}
  </ScreenContainer>
);

/** A control too far below for an arrow to the side, and a guide that leads to it. */
function Guided(props: Props<typeof FocusGuide>) {
  const { ref, destinations } = useFocusGuideDestinationRef();
  return [
    control('GUIDED', { ...at(600, 900), focusableRef: ref }),
    <FocusGuide
      key="guide"
      {...props}
      destinations={destinations}
      style={[box, at(300, 0).style]}
    />,
  ];
}
export const guided = (props: Props<typeof FocusGuide>) => <Guided key="guided" {...props} />;

export const button = (props: Omit<Props<typeof Button>, 'backgroundColor'>) => (
  <Button key={props.focusKey} backgroundColor={BackgroundColor.DARK} {...props} />
);
export const errorView = (props: Props<typeof ErrorView>) => <ErrorView key="error" {...props} />;
export const textInput = (props: Props<typeof TextInput>) => (
  <TextInput key={props.focusKey} {...props} />
);

let setContent: ((content: ReactNode) => void) | undefined;
export const render = (...content: ReactNode[]) => flushSync(() => setContent?.(content));

function First() {
  const [content, set] = useState<ReactNode>();
  setContent = set;
  return content;
}
const Second = () => screen({ screenName: 'Season' }, control('SECOND', { forceFocus: true }));

const box = { width: 200, height: 100 };
const Stack = createStackNavigator();

createAppStore();
AppRegistry.registerComponent('App', () => () => (
  <View {...{ dir: document.dir }} style={{ height: '100%' }}>
    <NavigationContainer ref={navigatorRef}>
      <Stack.Navigator>
        <Stack.Screen name="Playlist" component={First} />
        <Stack.Screen name="Season" component={Second} />
      </Stack.Navigator>
    </NavigationContainer>
  </View>
));
showRoot('App');
