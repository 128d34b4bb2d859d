import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { Text } from '../../../components/Text';
import { FocusKeys } from '../../../focus/focusKeys';
import { ACCOUNT_PAGE_CARDS_PER_ROW, getCardDimensions } from '../../../foundation/theme/cards';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { WATCHLIST_LABELS } from '../../../localisation/labelKeys';

interface Props {
  name?: string;
  isShared: boolean;
  isEditing: boolean;
  /** Starts or ends editing. Undefined if the viewer can't remove titles. */
  toggleEditing?: () => void;
}

/**
 * The name of a watchlist with the button that starts and ends editing. If somebody else has shared the
 * watchlist, a note says that it can't be edited.
 */
export function WatchlistHeading({ name, isShared, isEditing, toggleEditing }: Props) {
  const { translate } = useTranslate();
  return (
    <View style={styles.bar}>
      <View style={styles.texts}>
        <Text level={2} numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {isShared && (
          <Text numberOfLines={1} style={styles.note}>
            {translate(WATCHLIST_LABELS.NOT_EDITABLE)}
          </Text>
        )}
      </View>
      {toggleEditing && (
        <Button
          focusKey={`${FocusKeys.WATCHLIST}_buttons`}
          label={isEditing ? 'cancel' : 'edit'}
          backgroundColor={BackgroundColor.SECONDARY}
          onPress={toggleEditing}
          style={styles.button}
        />
      )}
    </View>
  );
}

const { GUTTER, GUTTER_BIG } = Styles;
const cards = ACCOUNT_PAGE_CARDS_PER_ROW * (getCardDimensions({}).width + GUTTER_BIG) - GUTTER_BIG;

const styles = StyleSheet.create({
  // Keep the same height with and without the button, and don't exceed the width of the cards below.
  bar: {
    maxWidth: cards + 2 * GUTTER,
    flexDirection: 'row',
    alignItems: 'center',
    gap: GUTTER_BIG,
    height: Styles.BUTTON_HEIGHT,
    paddingHorizontal: GUTTER,
  },
  texts: { flexShrink: 1 },
  name: { color: getTheme().TITLE_COLOR, fontSize: Styles.FONT_SIZE_BIG },
  note: { fontSize: Styles.FONT_SIZE_SMALL },
  button: { marginBottom: 0, paddingHorizontal: GUTTER_BIG },
});
