/*
 * Shows a navigator whose first screen displays whatever tests pass to `render`. The helpers build
 * keyed elements with default props, and `render` puts them into the state of `First`
 * synchronously, so the page is up to date when the call returns. Each call replaces the whole
 * content: elements whose keys recur are updated, and those left out are removed.
 */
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

// This page has two screens: "Playlist", on which tests render controls, and "Season", which they can
// open over it.

/** Texts that tests record in callbacks of the controls. */
export const records: string[] = [];

/**
 * Makes required props optional too, so the type checker doesn't report one that a test leaves
 * out.
 */
type Props<Component extends ElementType> = Partial<ComponentProps<Component>>;

/** A focusable box. It is placed below the previous one, unless `at` gives it a position. */
export const control = (focusKey: string, props: Props<typeof FocusableElement> = {}) => (
  <FocusableElement key={focusKey} focusKey={focusKey} {...props} style={[box, props.style]} />
);
/**
 * Returns props rather than a style, so it can be the second argument of `control` or be spread
 * into it. `control('A', at(300, 0))` keeps the size of `box` and adds the position.
 */
export const at = (left: number, top: number) => ({
  style: { position: 'absolute', left, top } as const,
});
/**
 * Children in `props` take precedence over those given as further arguments.
 */
export const group = (props: Props<typeof FocusContainer>, ...children: ReactNode[]) => (
  <FocusContainer key={props.focusKey} {...props}>
    {props.children ?? children}
  </FocusContainer>
);
/**
 * The name "Main" applies unless `props` has another one. The key comes from `props` alone.
 */
export const screen = (props: Props<typeof ScreenContainer>, ...children: ReactNode[]) => (
  <ScreenContainer key={props.screenName} screenName="Main" {...props}>
    {children}
  </ScreenContainer>
);

/** A focus guide, and its destination, which the right key alone wouldn't reach. */
function GuideWithDestination(props: Props<typeof FocusGuide>) {
  // The ref links the two: the control that receives it becomes the destination of the guide. The
  // guide covers 0 to 100 vertically and the destination starts at 900, so they share no row.
  const { ref, destinations } = useFocusGuideDestinationRef();
  return [
    control('DESTINATION', { ...at(600, 900), focusableRef: ref }),
    <FocusGuide
      key="guide"
      {...props}
      destinations={destinations}
      style={[box, at(300, 0).style]}
    />,
  ];
}
export const guideWithDestination = (props: Props<typeof FocusGuide>) => (
  <GuideWithDestination key="guided" {...props} />
);

export const button = (props: Omit<Props<typeof Button>, 'backgroundColor'>) => (
  <Button key={props.focusKey} backgroundColor={BackgroundColor.DARK} {...props} />
);
export const errorView = (props: Props<typeof ErrorView>) => <ErrorView key="error" {...props} />;
export const textInput = (props: Props<typeof TextInput>) => (
  <TextInput key={props.focusKey} {...props} />
);

/**
 * Set when `First` renders. Before that, `render` has no effect.
 */
let setContent: ((content: ReactNode) => void) | undefined;
export const render = (...content: ReactNode[]) => flushSync(() => setContent?.(content));

function First() {
  const [content, set] = useState<ReactNode>();
  // Hands the setter to `render`, which is outside the component.
  setContent = set;
  return content;
}
/**
 * Takes the focus when it opens, so tests can tell that the focus moved to the upper screen.
 */
const Second = () => screen({ screenName: 'Season' }, control('SECOND', { forceFocus: true }));

/**
 * The helpers above read this only when they are called, which is after the module has loaded.
 */
const box = { width: 200, height: 100 };
const Stack = createStackNavigator();

// Create the store before anything renders, as views on this page may get it from `getStore`.
createAppStore();
// The root view takes over the direction of the document, so the same controls can be tested from
// right to left.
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
