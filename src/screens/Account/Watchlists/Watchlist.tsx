import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { Loader } from '../../../components/Loader';
import { Text } from '../../../components/Text';
import { FocusKeys, screenKeyOf } from '../../../focus/focusKeys';
import { setFocus } from '../../../focus/registry';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { ACCOUNT_PAGE_CARDS_PER_ROW } from '../../../foundation/theme/cards';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { Id } from '../../../lib/store/content/model';
import { WATCHLIST_OWNERSHIP } from '../../../lib/store/watchlist/actions';
import { fetchMoreOfWatchlist } from '../../../lib/store/watchlist/paging';
import { useTranslate } from '../../../localisation/context';
import {
  BUTTON_LABELS,
  ERROR_TITLE_LABELS,
  WATCHLIST_LABELS,
} from '../../../localisation/labelKeys';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { isWebBased } from '../../../platform/detection';
import { openCard } from '../../../views/ContentRow/cardPress';
import { CardGrid } from '../CardGrid';
import { getGridVideoRows } from '../getGridVideoRows';
import { TitledPage } from '../TitledPage';
import { EmptyWatchlist } from './EmptyWatchlist';
import { NoContentPage } from './NoContentPage';
import { renderCard, renderRemovableCard } from './titleCards';
import { type Entry, useWatchlist } from './useWatchlist';

interface Props {
  watchlistExternalId: Id;
  watchlistTitle?: string;
}

const open = (item: Entry) => openCard(item, { iuLevelFour: ROUTE_NAMES.Watchlist });

/** The titles of one watchlist. The viewer can take them out, unless the list is a friend's. */
export function Watchlist({ watchlistExternalId, watchlistTitle }: Props) {
  const { entries, ownership, ...list } = useWatchlist(watchlistExternalId);
  const { isLoading, isFetchingNext, askToRemove } = list;
  const [isEditing, setEditing] = useState(false);
  const { translate } = useTranslate();
  const isShared = ownership === WATCHLIST_OWNERSHIP.SHARED;

  // In the browser of a set, only the menu can have the focus until the titles are there.
  useEffect(() => {
    if (isWebBased && !isLoading) setFocus(screenKeyOf(ROUTE_NAMES.Watchlist));
  }, [isLoading]);

  const subheading = (
    <View style={styles.bar}>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {watchlistTitle}
        </Text>
        {isShared && (
          <Text numberOfLines={1} style={styles.note}>
            {translate(WATCHLIST_LABELS.NOT_EDITABLE)}
          </Text>
        )}
      </View>
      {entries.length > 0 && !isShared && (
        <Button
          focusKey={`${FocusKeys.WATCHLIST}_buttons`}
          label={isEditing ? 'cancel' : 'edit'}
          backgroundColor={BackgroundColor.SECONDARY}
          onPress={() => setEditing(!isEditing)}
          style={styles.button}
        />
      )}
    </View>
  );
  return (
    <ScreenContainer
      screenName={ROUTE_NAMES.Watchlist}
      isAccountScreen
      // The titles come before the button above them.
      preferredChildFocusKey={`row-${FocusKeys.WATCHLIST}-0`}
    >
      <TitledPage title={BUTTON_LABELS.MY_WATCHLISTS} subheading={subheading}>
        {isLoading ? (
          <Loader />
        ) : entries.length > 0 ? (
          <CardGrid
            rows={getGridVideoRows(entries, ACCOUNT_PAGE_CARDS_PER_ROW)}
            rowKey={FocusKeys.WATCHLIST}
            cardKey={FocusKeys.WATCHLIST_VIDEO_CARD}
            renderCard={isEditing ? renderRemovableCard : renderCard}
            onCardPress={isEditing ? askToRemove : open}
            fetchNext={() => fetchMoreOfWatchlist(watchlistExternalId)}
            isFetchingNext={isFetchingNext}
          />
        ) : isShared ? (
          <NoContentPage message={translate(ERROR_TITLE_LABELS.NO_CONTENT_AVAILABLE)} />
        ) : (
          <EmptyWatchlist />
        )}
      </TitledPage>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  // As high with the button as without it.
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Styles.GUTTER_BIG,
    height: Styles.BUTTON_HEIGHT,
    paddingHorizontal: Styles.GUTTER,
  },
  texts: { flexShrink: 1 },
  name: { color: getTheme().TITLE_COLOR, fontSize: Styles.FONT_SIZE_BIG },
  note: { fontSize: Styles.FONT_SIZE_SMALL },
  button: { marginBottom: 0 },
});
