import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { isXbox } from '../../../foundation/identity';
import { Styles } from '../../../foundation/theme/metrics';
import type { Id } from '../../../lib/store/content/model';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import { useStore } from '../../../lib/store/useStore';
import { useTranslate } from '../../../localisation/context';
import { isPlatformTvos, isWebBased } from '../../../platform/detection';
import { CardRow } from './CardRow';
import { ItemLicence } from './ItemLicence';
import { LicenceDynamicFooter } from './LicenceDynamicFooter';
import { LicenceRestoreButton } from './LicenceRestoreButton';
import { getCardHeight, getCardWidth, layouts } from './layout';
import { PlaceOfPurchase } from './PlaceOfPurchase';
import { policies } from './policies';
import { StoreUnavailable } from './StoreUnavailable';
import { useLicencesRowData } from './useLicencesRowData';

interface Props {
  data: LicenceEntry[];
  /** Whether the prices are being loaded from the billing store. */
  fetchingStore: boolean;
  /** Whether the first plan gets the focus when the row is displayed. */
  forceFocus?: boolean;
  /** Whether to use low cards and the layout for a screen without a menu. */
  shouldUseShortCards?: boolean;
  /** Ids of the plans that unlock the title that the viewer wants to watch, if there is one. */
  titlePlanIds?: Id[];
}

/**
 * Whether the client has to display the terms of the billing store. Android's stores display their
 * terms during the purchase.
 */
const hasPolicy = isPlatformTvos || isXbox;

/**
 * The row of plans. Where the client runs in a device's browser, a payment replaces the row until it
 * has ended.
 */
export function LicencesRow(props: Props) {
  const { data, fetchingStore, forceFocus = false, shouldUseShortCards = false } = props;
  const { translate } = useTranslate();
  const [focused, setFocused] = useState<LicenceEntry>();
  const layout = layouts[shouldUseShortCards ? 'page' : 'account'];
  const { payment, ...row } = useLicencesRowData(data, layout, props.titlePlanIds);
  const isStoreUnavailable = useStore(({ purchase }) => purchase.isStoreUnavailable);
  const cardSize = {
    width: getCardWidth(layout.width, data.length),
    height: getCardHeight(data, shouldUseShortCards),
  };
  const policy = policies[focused?.licence.purchaseStrategy?.type ?? ''] ?? [];

  return (
    <>
      {payment}
      <View style={payment && styles.hidden}>
        <FocusContainer shouldStealFocus={forceFocus && data.length > 0}>
          <CardRow
            data={data}
            keyOf={({ licence }) => String(licence.id)}
            cardSize={cardSize}
            layout={layout}
            renderCard={(entry) => (
              <ItemLicence
                entry={entry}
                priceIsLoading={fetchingStore && !entry.licence.storePrice}
                purchaseLabel={row.labelOf(entry)}
                isManagedElsewhere={row.isManagedElsewhere(entry)}
                isAwaited={row.isAwaited(entry)}
                onPress={row.onPress}
                onFocus={hasPolicy ? setFocused : undefined}
              />
            )}
          />
          {isStoreUnavailable && (
            <StoreUnavailable
              layout={layout}
              returnFocusKey={`${FocusKeys.LICENSES_ROW}-${data[0]?.licence.id}`}
            />
          )}
        </FocusContainer>
        <View style={[styles.footer, layout.column]}>
          {hasPolicy && (
            <LicenceDynamicFooter
              text={policy.map((key) => translate(key)).join(' ')}
              isCentred={shouldUseShortCards}
            />
          )}
          <PlaceOfPurchase plans={row.affectedPlans} />
          {/* Don't offer to restore purchases where the client runs in a device's browser: the service
              already knows each purchase that was made there. */}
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
  // Leave space for the button, which grows when it has the focus.
  footer: { gap: Styles.GUTTER },
});
