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
const tell = (what: string) => () => {
  records.push(what);
  return !what.endsWith('lets it pass');
};

const changes = { focus: createListeners<void>(), blur: createListeners<void>() };
let isFocused = true;
const navigation = {
  isFocused: () => isFocused,
  addListener: (type: 'focus' | 'blur', listener: () => void) => changes[type].add(listener),
} as unknown as NavigationProp<ParamListBase>;

let rename = (_name: string) => {};

/** A screen that listens, with an overlay that can be opened over it. */
export const screen = {
  /** Draws the screen anew, with callbacks that tell this name. */
  render: (name: string) => flushSync(() => rename(name)),
  setFocused(next: boolean) {
    isFocused = next;
    flushSync(() => changes[next ? 'focus' : 'blur'].notify());
  },
  openOverlay: () => void onBackKey(tell('overlay')),
  /** What was told since the last call. */
  takeRecords: () => records.splice(0),
};

function Screen() {
  const [name, setName] = useState('first');
  rename = setName;
  return (
    <NavigationContext value={navigation}>
      <BackPressComponent callback={tell(name)} />
      <NavigationCallbackComponent
        focusCallback={tell(`${name} comes`)}
        blurCallback={tell(`${name} goes`)}
      />
    </NavigationContext>
  );
}

onUnclaimedBackKey(tell('root'));
AppRegistry.registerComponent('App', () => Screen);
showRoot('App');
