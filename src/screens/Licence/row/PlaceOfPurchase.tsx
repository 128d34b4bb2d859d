import { StyleSheet } from 'react-native';
import { Text } from '../../../components/Text';
import { useRealmSettings } from '../../../foundation/realm/RealmContext';
import { getTheme } from '../../../foundation/theme/theme';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import { useTranslate } from '../../../localisation/context';
import { ERROR_TITLE_LABELS, PURCHASE_LABELS } from '../../../localisation/labelKeys';
import { isPlatformTvos } from '../../../platform/detection';
import {
  activeLicenceOrigin,
  canManageLicence,
  isManagedElsewhere,
  isStillCharged,
} from '../licenceRules';

/** Returns where the viewer can manage the plans that can't be changed here, such as "Corvane Website". */
export function usePlaceOfPurchase(plans: LicenceEntry[]) {
  const { translate } = useTranslate();
  const { android, ios } = useRealmSettings().appSettings;
  const { displayName } = isPlatformTvos ? ios : android;
  const places = plans.filter(isStillCharged).map((entry) => {
    const origin = activeLicenceOrigin([entry]);
    // If the billing store of this device sold the plan, name the store's settings: the client itself
    // can't change the plan.
    if (canManageLicence(entry) && origin !== 'website') {
      return translate(PURCHASE_LABELS.STORE_SETTINGS);
    }
    return origin && [displayName, translate(origin)].filter(Boolean).join(' ');
  });
  return [...new Set(places)].filter(Boolean).join(', ');
}

/**
 * A note below the plans that says where the viewer can manage the plans that can't be changed here.
 */
export function PlaceOfPurchase({ plans }: { plans: LicenceEntry[] }) {
  const { translate } = useTranslate();
  const place = usePlaceOfPurchase(plans);
  if (!plans.some((entry) => isManagedElsewhere(entry, plans))) return null;
  return (
    <Text>
      {translate(ERROR_TITLE_LABELS.MANAGE_YOUR_SUBSCRIPTIONS)}
      {place && <Text style={styles.place}>{`   ${place}`}</Text>}
    </Text>
  );
}

const styles = StyleSheet.create({
  place: { color: getTheme().WHITE_COLOR, fontWeight: 'bold' },
});
