import { StyleSheet } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { FlatListWebCompatible } from '../../../focus/FlatListWebCompatible';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import type { Choice } from './useWatchlists';

interface Props {
  watchlists: Choice[];
  canFetchNext?: boolean;
  fetchNext(): void;
  add(watchlist: Choice): void;
}

export const WatchlistRows = ({ watchlists, canFetchNext = false, fetchNext, add }: Props) => (
  <FocusContainer focusKey={FocusKeys.WATCHLIST} isFocusBoundary shouldStealFocus>
    <FlatListWebCompatible
      data={watchlists}
      renderItem={({ item }) => (
        <Button
          focusKey={`${FocusKeys.ADD_TO_WATCHLIST}-${item.id}`}
          text={item.title}
          numberOfLines={1}
          backgroundColor={BackgroundColor.TRANSPARENT}
          size="fullWidth"
          disableZoom
          isFocusRestorable={false}
          onPress={() => add(item)}
          style={styles.row}
          textStyle={styles.name}
        />
      )}
      focusKeyItemType={FocusKeys.ADD_TO_WATCHLIST}
      isVerticalParent
      shouldScroll
      canPaginate={canFetchNext}
      fetchNext={fetchNext}
      style={styles.list}
    />
  </FocusContainer>
);

const styles = StyleSheet.create({
  list: { overflow: 'hidden' },
  row: { marginBottom: 0 },
  name: { maxWidth: '80%', textTransform: 'none' },
});
