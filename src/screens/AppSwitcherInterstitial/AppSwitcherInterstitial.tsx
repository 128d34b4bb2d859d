/*
 * Displays a column of text fields, described by a table, above a button that submits them. The
 * values live in `useFormData`: a change goes out through `edit` and comes back in `form`, and the
 * button calls `submit`.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { TextInput } from '../../components/TextInput';
import { Environment, isWeb } from '../../foundation/identity';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { isWebBased } from '../../platform/detection';
import { type Form, useFormData } from './useFormData';

/**
 * Everything except `name` is passed on to `TextInput` as it is.
 */
interface Field {
  focusKey: string;
  /**
   * Has to be a key of the form, since it selects the value to display and to change. It is also
   * the React key, so no two fields may share it.
   */
  name: keyof Form;
  placeholder: string;
  keyboardType?: 'url';
  /**
   * A field without this property is offered; only `false` hides it.
   */
  isOffered?: boolean;
}

const environments = Object.values(Environment).join(',');

/**
 * The order here is the order on the screen. The first field that is offered gets the focus, which
 * is always the first entry, since it has no condition.
 */
const fields: Field[] = [
  {
    focusKey: 'PR_NUMBER',
    name: 'prNumber',
    placeholder: 'Pull Request Number (Leave empty for stable environments)',
  },
  { focusKey: 'REALM_NAME', name: 'realmSelection', placeholder: 'Realm' },
  {
    focusKey: 'ENVIRONMENT',
    name: 'environment',
    placeholder: `API Environment [${environments}] (Leave empty for production)`,
  },
  { focusKey: 'PLATFORM_SELECT', name: 'platform', placeholder: 'Platform', isOffered: isWeb },
  {
    focusKey: 'LOCAL_URL',
    name: 'localUrl',
    placeholder: 'Local IP [Port 8080] (This has precedence over other inputs). 192.168.1.20',
    keyboardType: 'url',
    isOffered: isWebBased,
  },
];

/** A form for the client's developers, which opens another build of the client. */
export function AppSwitcherInterstitial() {
  const { form, edit, submit } = useFormData();
  return (
    <View style={styles.screen}>
      <View style={styles.column}>
        {fields
          .filter(({ isOffered = true }) => isOffered)
          .map(({ name, ...field }, index) => (
            <TextInput
              key={name}
              {...field}
              value={form[name]}
              forceFocus={index === 0}
              onChangeText={(value) => edit(name, value)}
            />
          ))}
        <Button
          focusKey="APP_SWITCHER"
          text="Let's go"
          backgroundColor={BackgroundColor.PRIMARY}
          onPress={submit}
        />
      </View>
    </View>
  );
}

/**
 * The styles are created once, when the module loads, so the background has the colour that the
 * theme defines at that time.
 */
const styles = StyleSheet.create({
  screen: {
    height: Styles.DEVICE_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: getTheme().BACKGROUND_COLOR,
  },
  column: { width: Styles.MODAL_WIDTH, gap: Styles.GUTTER },
});
