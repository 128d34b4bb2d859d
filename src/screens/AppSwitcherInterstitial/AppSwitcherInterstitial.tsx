import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/Button';
import { Environment, isWeb } from '../../foundation/identity';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { isWebBased } from '../../platform/detection';
import { TextField } from '../../platform/TextField';
import { type Form, useFormData } from './useFormData';

interface Field {
  focusKey: string;
  name: keyof Form;
  placeholder: string;
  kind?: 'url';
  isOffered?: boolean;
}

const environments = Object.values(Environment).join(',');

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
    kind: 'url',
    isOffered: isWebBased,
  },
];

/** Where the makers of the client choose which of its builds to look at. */
export function AppSwitcherInterstitial() {
  const { form, edit, submit } = useFormData();
  return (
    <View style={styles.screen}>
      <View style={styles.column}>
        {fields
          .filter(({ isOffered = true }) => isOffered)
          .map(({ name, ...field }, index) => (
            <TextField
              key={name}
              {...field}
              value={form[name]}
              hasPreferredFocus={index === 0}
              onChange={(value) => edit(name, value)}
              style={styles.field}
              focusedStyle={styles.focusedField}
            />
          ))}
        <Button focusKey="APP_SWITCHER" text="Let's go" onPress={submit} />
      </View>
    </View>
  );
}

const { BACKGROUND_COLOR, BLACK_COLOR, DARK_GREY_COLOR, PRIMARY_FONT, WHITE_COLOR } = getTheme();

const styles = StyleSheet.create({
  screen: {
    height: Styles.DEVICE_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: BACKGROUND_COLOR,
  },
  column: { width: Styles.MODAL_WIDTH, gap: Styles.GUTTER },
  field: {
    boxSizing: 'border-box',
    width: '100%',
    height: Styles.BUTTON_HEIGHT,
    paddingHorizontal: Styles.PADDING_SMALL,
    borderWidth: 0,
    borderRadius: Styles.BORDER_RADIUS,
    backgroundColor: DARK_GREY_COLOR,
    color: WHITE_COLOR,
    fontFamily: PRIMARY_FONT,
    fontSize: Styles.FONT_SIZE_SMALLER,
  },
  focusedField: { backgroundColor: WHITE_COLOR, color: BLACK_COLOR },
});
