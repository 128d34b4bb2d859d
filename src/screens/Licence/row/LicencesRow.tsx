import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { isXbox } from '../../../foundation/identity';
import { Styles } from '../../../foundation/theme/metrics';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import { useStore } from '../../../lib/store/useStore';
import { useTranslate } from '../../../localisation/context';
import { isPlatformTvos, isWebBased } from '../../../platform/detection';
import { CardStrip } from './CardStrip';
import { ItemLicence } from './ItemLicence';
import { LicenceDynamicFooter } from './LicenceDynamicFooter';
import { LicenceRestoreButton } from './LicenceRestoreButton';
import { cardHeightFor, cardWidthIn, places } from './layout';
import { PlaceOfPurchase } from './PlaceOfPurchase';
import { policies } from './policies';
import { StoreAway } from './StoreAway';
import { useLicencesRowData } from './useLicencesRowData';

interface Props {
  /** The plans to show, in this order. */
  data: LicenceEntry[];
  /** The prices are on their way. */
  fetchingStore: boolean;
  /** The first plan takes the focus. */
  forceFocus?: boolean;
  /** On a page of its own. Else it is the one of the account, where purchases can be restored. */
  shouldUseShortCards?: boolean;
}

/** Android's own store says all this by itself, and where the service takes the money there is none. */
const hasPolicy = isPlatformTvos || isXbox;

/** The plans beside each other. A press buys one. */
export function LicencesRow(props: Props) {
  const { data, fetchingStore, forceFocus = false, shouldUseShortCards = false } = props;
  const { translate } = useTranslate();
  const [focused, setFocused] = useState<LicenceEntry>();
  const place = places[shouldUseShortCards ? 'page' : 'account'];
  const { payment, ...row } = useLicencesRowData(data, place);
  const isStoreUnavailable = useStore(({ purchase }) => purchase.isStoreUnavailable);
  const cardSize = {
    width: cardWidthIn(place.room, data.length),
    height: cardHeightFor(data, shouldUseShortCards),
  };
  const policy = policies[focused?.licence.purchaseStrategy?.type ?? ''] ?? [];

  return (
    <>
      {payment}
      <View style={payment && styles.hidden}>
        <FocusContainer shouldStealFocus={forceFocus && data.length > 0}>
          <CardStrip
            data={data}
            keyOf={({ licence }) => String(licence.id)}
            cardSize={cardSize}
            place={place}
            renderCard={(entry) => (
              <ItemLicence
                entry={entry}
                priceIsLoading={fetchingStore && !entry.licence.storePrice}
                purchaseLabel={row.labelOf(entry)}
                isManagedElsewhere={row.isManagedElsewhere(entry)}
                onPress={row.onPress}
                onFocus={hasPolicy ? setFocused : undefined}
              />
            )}
          />
          {isStoreUnavailable && (
            <StoreAway place={place} wayBack={`${FocusKeys.LICENSES_ROW}-${data[0]?.licence.id}`} />
          )}
        </FocusContainer>
        <View style={[styles.foot, place.column]}>
          {hasPolicy && (
            <LicenceDynamicFooter
              text={policy.map((key) => translate(key)).join(' ')}
              isCentred={shouldUseShortCards}
            />
          )}
          <PlaceOfPurchase plans={row.concerned} />
          {/* What the service takes the money for, the account has by itself. */}
          {!isWebBased && !isStoreUnavailable && (
            <LicenceRestoreButton canRestore={!shouldUseShortCards} />
          )}
        </View>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  hidden: { display: 'none' },
  // The button grows when it has the focus.
  foot: { gap: Styles.GUTTER },
});
