import { useState } from 'react';
import { StyleSheet, type View } from 'react-native';
import { IconName } from '../../components/icons/iconNames';
import { TextInput } from '../../components/TextInput';
import { FocusKeys } from '../../focus/focusKeys';
import { useTrapFocusForwardProps } from '../../focus/ScreenContainer';
import { $fade } from '../../foundation/theme/colors';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { useTranslate } from '../../localisation/context';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { isAndroid } from '../../platform/detection';
import { FocusView } from '../../platform/FocusView';

interface Props {
  /** The initial text, from the viewer's last search. Later values of this prop are ignored. */
  searchTerm: string;
  onSearch: (text: string) => void;
  /** Called when the viewer has confirmed the text. */
  onSubmit: (text: string) => void;
  setSearchInputNodeHandle: (control: View | null) => void;
}

/**
 * The search field. It stores the text itself, so that a key press doesn't render the results again.
 */
export function SearchInput(props: Props) {
  const { searchTerm, onSearch, onSubmit, setSearchInputNodeHandle } = props;
  const [text, setText] = useState(searchTerm);
  const { translate } = useTranslate();
  const forward = useTrapFocusForwardProps();
  return (
    // Limit the height: where the client runs in a device's browser, the text field fills its
    // container.
    <FocusView {...forward} style={styles.place}>
      <TextInput
        focusKey={FocusKeys.SEARCH_INPUT}
        value={text}
        placeholder={translate(TRANSLATION_LABELS.SEARCH)}
        onChangeText={(typed) => {
          setText(typed);
          onSearch(typed);
        }}
        onSubmitEditing={() => onSubmit(text)}
        setSearchInputNodeHandle={setSearchInputNodeHandle}
        inputIcon={{ default: IconName.SEARCH, focused: IconName.SEARCH_FOCUSED }}
        iconSize={Styles.ICON_SIZE_LARGE}
        scaleOnFocus={false}
        shouldTrapFocus
        containerStyle={styles.container}
        textInputHolderStylesOverride={styles.holder}
        textInputStylesOverride={styles.text}
      />
    </FocusView>
  );
}

const HEIGHT = em(3);
const { WHITE_COLOR } = getTheme();

const styles = StyleSheet.create({
  place: {
    height: HEIGHT,
    marginTop: Styles.GUTTER_BIG,
    // Keep the same distance between the focus frame and the heading below as between two rows.
    marginBottom: Styles.GUTTER_BIGGER,
    marginStart: Styles.GUTTER,
    marginEnd: Styles.GUTTER_LARGER,
  },
  container: {
    flexDirection: 'row',
    height: HEIGHT,
    // Use more padding on Android, where the icon has a negative margin.
    paddingStart: isAndroid ? Styles.GUTTER_BIG : Styles.GUTTER_SMALL,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: $fade(WHITE_COLOR, 0.9),
  },
  // Let the text field cover the icon, so that the focus frame surrounds both.
  holder: { position: 'absolute', inset: 0, height: '100%' },
  text: {
    height: '100%',
    // Leave space for the icon on both sides: `paddingStart` would depend on the direction of the typed
    // text, not on that of the layout.
    paddingHorizontal: Styles.GUTTER_LARGE,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    // Use the same focus frame as for cards.
    outlineColor: WHITE_COLOR,
    outlineWidth: Styles.BORDER,
    outlineOffset: Styles.BORDER_BIG,
    backgroundColor: 'transparent',
    color: WHITE_COLOR,
    fontSize: Styles.FONT_SIZE_BIGGER,
  },
});
