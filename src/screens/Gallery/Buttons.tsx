/*
 * Draws a table of sample buttons, one row for each look and one button for each state. A row
 * shows the name of the look and then renders BaseButton with the props of the look followed by
 * those of the state. Looks and states are constant data, so a new sample needs only a new entry
 * in one of the two.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { BaseButton } from '../../components/BaseButton';
import { BackgroundColor } from '../../components/buttonColors';
import { IconName } from '../../components/icons/iconNames';
import { Text } from '../../components/Text';
import { Styles } from '../../foundation/theme/metrics';

/**
 * The props that the states set are left out, so that a look can't bring its own focus and the
 * resting button stays at rest.
 */
type Look = Omit<ComponentProps<typeof BaseButton>, 'focused' | 'isActive' | 'disabled'>;

const icon = IconName.PLAY;
const bare: Look = { icon, iconOnly: true, iconWidth: Styles.ICON_SIZE_LARGE };

/**
 * The name of a look is also its React key, so it must differ from the others, including the names
 * taken from BackgroundColor.
 */
const looks: [string, Look][] = [
  ...Object.entries(BackgroundColor).map(([name, backgroundColor]): [string, Look] => [
    name,
    { backgroundColor, text: 'Watch now', icon },
  ]),
  ['No variant', { text: 'Watch now' }],
  ['hasFill', { text: 'Watch now', backgroundColor: BackgroundColor.PRIMARY, hasFill: true }],
  ['small', { text: 'Watch now', backgroundColor: BackgroundColor.PRIMARY, size: 'small' }],
  ['smaller', { text: 'Watch', backgroundColor: BackgroundColor.PRIMARY, size: 'smaller' }],
  ['loading', { backgroundColor: BackgroundColor.PRIMARY, loading: true }],
  ['iconOnly', { ...bare, tooltipText: 'Play from the beginning' }],
  [
    'iconOnly, disableZoom',
    {
      ...bare,
      backgroundColor: BackgroundColor.TRANSLUCENT,
      disableZoom: true,
      tooltipText: 'Play from the beginning',
    },
  ],
];

const states = {
  resting: {},
  focused: { focused: true, isActive: true },
  disabled: { disabled: true },
};

/** Examples of buttons, each without the focus, with the focus and disabled. */
export const Buttons = () => (
  <View style={styles.sheet}>
    {looks.map(([name, look]) => (
      <View key={name} style={styles.specimen}>
        <Text style={styles.name}>{name}</Text>
        {Object.entries(states).map(([state, props]) => (
          <View key={state} style={styles.cell}>
            <BaseButton {...look} {...props} />
          </View>
        ))}
      </View>
    ))}
  </View>
);

/**
 * The sheet has no flexDirection, so it stacks the rows downwards and wraps into a further column.
 * A row is a tenth of the screen high, which lets ten fit in a column.
 */
const styles = StyleSheet.create({
  sheet: {
    flexWrap: 'wrap',
    alignContent: 'space-evenly',
    justifyContent: 'center',
    width: Styles.DEVICE_WIDTH,
    height: Styles.DEVICE_HEIGHT,
  },
  specimen: { flexDirection: 'row', alignItems: 'center', height: Styles.DEVICE_HEIGHT / 10 },
  name: { width: Styles.BUTTON_WIDTH, fontSize: Styles.FONT_SIZE_X_SMALLEST },
  cell: { alignItems: 'center', width: 2.1 * Styles.BUTTON_WIDTH },
});
