import { type ComponentProps, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListError } from '../../components/ListError';
import { Loader } from '../../components/Loader';
import { Text } from '../../components/Text';
import { useLoadError } from '../../components/useLoadError';
import type { ContentItem } from '../../lib/store/content/model';
import { useTranslate } from '../../localisation/context';
import { ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { CardGrid, type GridRow } from './CardGrid';
import { FocusableText } from './FocusableText';
import { TitledPage } from './TitledPage';
import type { GridPosition } from './useGridPosition';
import { renderVideoCard } from './videoCards';

interface Props extends Pick<ComponentProps<typeof CardGrid>, 'rowKey' | 'cardKey'> {
  /** A label key. */
  title: string;
  testID: string;
  list: {
    rows: GridRow<ContentItem>[];
    isFetching: boolean;
    /** Whether the list wasn't loaded yet, or was cleared because the viewer has opened it again. */
    isNew: boolean;
    hasFailed: boolean;
    retry(): void;
    fetchNext(): void;
    isFetchingNext: boolean;
  };
  play(video: ContentItem): void;
}

function NoResults() {
  const { translate } = useTranslate();
  return (
    <View style={styles.centred}>
      <FocusableText>
        <Text heading level={0}>
          {translate(ERROR_TITLE_LABELS.NO_RESULTS)}
        </Text>
      </FocusableText>
    </View>
  );
}

/** A screen with a list of the viewer's videos, such as the history. */
export function ListPage({ title, testID, list, play, ...keys }: Props) {
  const { rows, isFetching, isNew, fetchNext, isFetchingNext } = list;
  const { hasError, retry } = useLoadError(list, list.retry);
  const position = useRef<GridPosition>(undefined);
  useEffect(() => {
    // Begin at the top of a new list, not at the card that had the focus before.
    if (isNew) position.current = undefined;
  }, [isNew]);
  return (
    <TitledPage title={title} testID={hasError ? `${testID}-if-error` : testID}>
      {hasError ? (
        <ListError onRetry={retry} />
      ) : isFetching ? (
        <Loader />
      ) : rows.length === 0 ? (
        <NoResults />
      ) : (
        <CardGrid
          {...keys}
          rows={rows}
          renderCard={renderVideoCard}
          onCardPress={play}
          fetchNext={fetchNext}
          isFetchingNext={isFetchingNext}
          position={position}
        />
      )}
    </TitledPage>
  );
}

const styles = StyleSheet.create({
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
