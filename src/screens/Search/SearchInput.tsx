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
  /** What was searched for before the field was drawn. */
  searchTerm: string;
  onSearch: (text: string) => void;
  /** The viewer has typed it to the end. */
  onSubmit: (text: string) => void;
  setSearchInputNodeHandle: (control: View | null) => void;
}

/** The field that the viewer types in. It holds the text itself: no card is drawn for a letter. */
export function SearchInput(props: Props) {
  const { searchTerm, onSearch, onSubmit, setSearchInputNodeHandle } = props;
  const [text, setText] = useState(searchTerm);
  const { translate } = useTranslate();
  const forward = useTrapFocusForwardProps();
  return (
    // In the browser of a set, a control is as high as what it lies in.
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
    // The title below keeps away from the frame as from a row.
    marginBottom: Styles.GUTTER_BIGGER,
    marginStart: Styles.GUTTER,
    // Where the pages of the titles end.
    marginEnd: Styles.GUTTER_LARGER,
  },
  container: {
    flexDirection: 'row',
    height: HEIGHT,
    // The icon has margins of its own.
    paddingStart: isAndroid ? Styles.GUTTER_BIG : Styles.GUTTER_SMALL,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: $fade(WHITE_COLOR, 0.9),
  },
  // Over the icon, too, so that the frame is around both.
  holder: { position: 'absolute', inset: 0, height: '100%' },
  text: {
    height: '100%',
    // On both sides: what is typed may run the other way than the layout.
    paddingHorizontal: Styles.GUTTER_LARGE,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    // The frame of the cards.
    outlineColor: WHITE_COLOR,
    outlineWidth: Styles.BORDER,
    outlineOffset: Styles.BORDER_BIG,
    backgroundColor: 'transparent',
    color: WHITE_COLOR,
    fontSize: Styles.FONT_SIZE_BIGGER,
  },
});
