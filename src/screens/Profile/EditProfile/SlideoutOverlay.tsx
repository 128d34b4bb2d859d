import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '../../../components/Text';
import { BackPressComponent } from '../../../focus/BackPressComponent';
import { FocusContainer } from '../../../focus/FocusContainer';
import { fadingOut } from '../../../foundation/theme/fadingOut';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { FadeInView } from '../../../platform/FadeInView';
import { FocusView } from '../../../platform/FocusView';
import { List } from '../../../platform/List';
import { PanelView } from '../../../platform/PanelView';
import { findOption, type Held, type Option } from './languageOptions';
import { SlideoutItem } from './SlideoutItem';

interface Props {
  /** The key of the text above the options. */
  header: string;
  options: Option[];
  held: Held;
  onEnterPress(value: Held): void;
  closeOverlay(): void;
}

/** What a field can hold, in a panel beside the page. */
export function SlideoutOverlay({ header, options, held, onEnterPress, closeOverlay }: Props) {
  const { translate } = useTranslate();
  const chosen = findOption(options, held);
  return (
    <>
      <FadeInView style={styles.veil} />
      <PanelView isOpen isSliding style={styles.panel}>
        <BackPressComponent
          callback={() => {
            closeOverlay();
            return true;
          }}
        />
        <FocusContainer isFocusBoundary>
          <FocusView trapFocusUp trapFocusDown trapFocusLeft trapFocusRight style={styles.column}>
            <Text heading style={styles.header}>
              {translate(header)}
            </Text>
            <View style={styles.options}>
              <List
                data={options}
                style={styles.list}
                contentContainerStyle={styles.rows}
                // The one in force may be the last.
                initialNumToRender={options.length}
                keyExtractor={({ value }) => String(value)}
                renderItem={({ item, index }) => (
                  <SlideoutItem
                    {...item}
                    index={index}
                    isChosen={item === chosen}
                    forceFocus={item === (chosen ?? options[0])}
                    onEnterPress={(value) => {
                      onEnterPress(value);
                      closeOverlay();
                    }}
                  />
                )}
              />
            </View>
          </FocusView>
        </FocusContainer>
      </PanelView>
    </>
  );
}

const { BACKGROUND_COLOR, OVERLAY_BACKGROUND_COLOR_LIGHT } = getTheme();

const styles = StyleSheet.create({
  veil: { position: 'absolute', inset: 0, backgroundColor: OVERLAY_BACKGROUND_COLOR_LIGHT },
  panel: {
    position: 'absolute',
    insetInlineEnd: 0,
    width: em(25),
    height: Styles.DEVICE_HEIGHT,
    backgroundColor: BACKGROUND_COLOR,
  },
  column: { height: '100%', justifyContent: 'center', padding: Styles.GUTTER_BIG },
  header: { fontSize: Styles.FONT_SIZE_BIGGER, paddingHorizontal: Styles.PADDING },
  options: { maxHeight: '80%' },
  list: { overflow: 'hidden', mask: fadingOut(Styles.GUTTER_SMALLER) } as ViewStyle,
  // The first and the last row come to rest where nothing fades.
  rows: { gap: Styles.GUTTER_SMALLER, paddingVertical: Styles.GUTTER_SMALLER },
});
