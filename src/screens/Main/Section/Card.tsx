/*
 * Draws a card of a horizontal row, placed by its index instead of by the layout of its
 * neighbours. The card receives only a key and reads the content from the store itself, so a
 * change to one title needn't involve the parent. Focus and presses go back to the parent through
 * callbacks, which get the key and index or the whole content item.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusableElement } from '../../../focus/FocusableElement';
import { generateImageUrlWithDimension } from '../../../foundation/theme/imageUrls';
import type { ContentItem, ContentKey } from '../../../lib/store/content/model';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { useStore } from '../../../lib/store/useStore';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import { translate } from '../../../localisation/service';
import { Picture } from '../../../platform/Picture';
import { Text } from '../../../platform/Text';
import { CARD_HEIGHT, CARD_STEP, CARD_TOP, CARD_WIDTH, px } from './sizes';

interface Props {
  contentKey: ContentKey;
  index: number;
  focusKey: string;
  /**
   * Called when the card gains the focus, not when it loses it.
   */
  onFocus(contentKey: ContentKey, index: number): void;
  onPress(title: ContentItem): void;
}

/**
 * Memoized, so the parent should pass stable callbacks; a new function at each render would render
 * each card again.
 */
export const Card = memo(function Card(props: Props) {
  const { contentKey, index, focusKey, onFocus, onPress } = props;
  const title = useStore((state) => ContentSelectors.getContent(state, contentKey));
  // Content that isn't in the store leaves a gap: the other cards keep their places, as these
  // depend on the index alone.
  if (!title) return null;
  // Fraction watched: 900 of 3600 gives 0.25 and a bar of 25%. A missing or zero duration gives 0,
  // which avoids a division by zero and hides the bar. Progress beyond the duration is capped at
  // 100% where the bar is drawn.
  const watched = title.duration ? (title.watchProgress ?? 0) / title.duration : 0;
  // Card 3 starts at three times CARD_STEP from the row's start edge, which is the right one in
  // right-to-left layouts.
  const place = [styles.card, { insetInlineStart: index * CARD_STEP }];
  return (
    <FocusableElement
      focusKey={focusKey}
      accessibilityLabel={title.title}
      style={place}
      containerStyle={place}
      onFocusChange={(focused) => {
        if (focused) onFocus(contentKey, index);
      }}
      onEnterPress={() => onPress(title)}
    >
      {() => (
        <>
          <Picture
            source={generateImageUrlWithDimension(
              title.thumbnailUrl ?? '',
              CARD_WIDTH,
              CARD_HEIGHT,
            )}
            style={styles.picture}
          />
          {title.live && <Text style={styles.live}>{translate(BUTTON_LABELS.LIVE)}</Text>}
          {watched > 0 && (
            <View style={styles.track}>
              <View style={[styles.watched, { width: `${Math.min(watched, 1) * 100}%` }]} />
            </View>
          )}
          <Text numberOfLines={1} style={styles.title}>
            {title.title}
          </Text>
        </>
      )}
    </FocusableElement>
  );
});

/**
 * The badge and the bar are measured from the card's top, so their offsets are subtracted from the
 * image height to put them over its lower edge. The bar starts 20 units above that edge and is 6
 * high, which leaves 14 below it, the same as at its sides.
 */
const styles = StyleSheet.create({
  card: { position: 'absolute', top: CARD_TOP, width: CARD_WIDTH },
  picture: {
    width: CARD_WIDTH,
    height: CARD_HEIGHT,
    borderRadius: px(12),
    backgroundColor: '#1a2028',
  },
  title: {
    marginTop: px(18),
    color: '#c9d2db',
    fontFamily: 'Roboto-Regular',
    fontSize: px(24),
  },
  live: {
    position: 'absolute',
    top: CARD_HEIGHT - px(44),
    insetInlineEnd: px(14),
    paddingHorizontal: px(12),
    paddingVertical: px(4),
    borderRadius: px(6),
    backgroundColor: '#e02434',
    color: '#fff',
    fontFamily: 'Roboto-Bold',
    fontSize: px(18),
    textTransform: 'uppercase',
  },
  track: {
    position: 'absolute',
    top: CARD_HEIGHT - px(20),
    insetInlineStart: px(14),
    insetInlineEnd: px(14),
    height: px(6),
    borderRadius: px(3),
    backgroundColor: 'rgba(255, 255, 255, 0.35)',
  },
  watched: { height: '100%', borderRadius: px(3), backgroundColor: '#00adef' },
});
