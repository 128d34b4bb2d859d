import { useState } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { FlatListWebCompatible } from '../../../focus/FlatListWebCompatible';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { fadingOut } from '../../../foundation/theme/fadingOut';
import { Styles } from '../../../foundation/theme/metrics';
import type { Choice } from './useWatchlists';

interface Props {
  watchlists: Choice[];
  canFetchNext?: boolean;
  fetchNext(): void;
  add(watchlist: Choice): void;
}

/** The row of one watchlist. A long name gets a second line while the row has the focus. */
function Row({ id, title, onPress }: Pick<Choice, 'id' | 'title'> & { onPress(): void }) {
  const [isFocused, setFocused] = useState(false);
  return (
    <Button
      focusKey={`${FocusKeys.ADD_TO_WATCHLIST}-${id}`}
      text={title}
      numberOfLines={isFocused ? 2 : 1}
      backgroundColor={BackgroundColor.TRANSPARENT}
      size="fullWidth"
      disableZoom
      isFocusRestorable={false}
      onFocusChange={setFocused}
      onPress={onPress}
      style={[styles.row, isFocused && styles.focused]}
      textStyle={styles.name}
    />
  );
}

export const WatchlistRows = ({ watchlists, canFetchNext = false, fetchNext, add }: Props) => (
  <FocusContainer focusKey={FocusKeys.WATCHLIST} isFocusBoundary shouldStealFocus>
    <FlatListWebCompatible
      data={watchlists}
      renderItem={({ item }) => <Row {...item} onPress={() => add(item)} />}
      focusKeyItemType={FocusKeys.ADD_TO_WATCHLIST}
      isVerticalParent
      shouldScroll
      canPaginate={canFetchNext}
      fetchNext={fetchNext}
      contentContainerStyle={styles.rows}
      style={styles.list}
    />
  </FocusContainer>
);

/**
 * Height by which a row grows above and below while it has the focus, in pixels. Negative margins of
 * the same size keep the other rows in place.
 */
const FOCUS_GROWTH = Styles.GUTTER_SMALLER;
const FADE_LENGTH = Styles.GUTTER_SMALLER;

const styles = StyleSheet.create({
  list: { overflow: 'hidden', mask: fadingOut(FADE_LENGTH) } as ViewStyle,
  // Keep the first and the last row out of the area where the list fades out.
  rows: { paddingVertical: FADE_LENGTH + FOCUS_GROWTH },
  row: { marginBottom: 0 },
  focused: {
    height: Styles.BUTTON_HEIGHT + 2 * FOCUS_GROWTH,
    marginTop: -FOCUS_GROWTH,
    marginBottom: -FOCUS_GROWTH,
  },
  name: { maxWidth: '80%', textTransform: 'none' },
});
