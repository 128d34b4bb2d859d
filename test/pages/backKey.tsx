import {
  NavigationContext,
  type NavigationProp,
  type ParamListBase,
} from '@react-navigation/native';
import { useState } from 'react';
import { flushSync } from 'react-dom';
import { AppRegistry } from 'react-native';
import { BackPressComponent } from '../../src/focus/BackPressComponent';
import { NavigationCallbackComponent } from '../../src/focus/NavigationCallbackComponent';
import { createListeners } from '../../src/platform/listeners';
import { onBackKey, onUnclaimedBackKey } from '../../src/platform/remote';
import { showRoot } from '../../src/platform/root';

const records: string[] = [];
/**
 * Returns a callback that records this text. As a handler of the back key, it handles the key unless the
 * text ends with "ignores the key".
 */
const record = (text: string) => () => {
  records.push(text);
  return !text.endsWith('ignores the key');
};

const changes = { focus: createListeners<void>(), blur: createListeners<void>() };
let isFocused = true;
const navigation = {
  isFocused: () => isFocused,
  addListener: (type: 'focus' | 'blur', listener: () => void) => changes[type].add(listener),
} as unknown as NavigationProp<ParamListBase>;

let setScreenName = (_name: string) => {};

/** A screen that handles the back key, and an overlay that can be opened over it. */
export const screen = {
  /** Renders the screen again, with callbacks that record this name. */
  render: (name: string) => flushSync(() => setScreenName(name)),
  setFocused(next: boolean) {
    isFocused = next;
    flushSync(() => changes[next ? 'focus' : 'blur'].notify());
  },
  openOverlay: () => void onBackKey(record('overlay')),
  /** Returns which callbacks were called since the previous call. */
  takeRecords: () => records.splice(0),
};

function Screen() {
  const [name, setName] = useState('first');
  setScreenName = setName;
  return (
    <NavigationContext value={navigation}>
      <BackPressComponent callback={record(name)} />
      <NavigationCallbackComponent
        focusCallback={record(`${name} gets the focus`)}
        blurCallback={record(`${name} loses the focus`)}
      />
    </NavigationContext>
  );
}

onUnclaimedBackKey(record('root'));
AppRegistry.registerComponent('App', () => Screen);
showRoot('App');
