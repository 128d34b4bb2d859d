import { PurchaseStrategyType } from '../../../lib/store/licence/vocabulary';
import { IAP_LABELS } from '../../../localisation/labelKeys';

const { SUBSCRIPTION, PPV } = PurchaseStrategyType;

/** Label keys of the terms that billing stores require, by the type of the purchase. */
export const policies: Partial<Record<string, readonly string[]>> = {
  [SUBSCRIPTION]: [
    IAP_LABELS.IOS_POLICY_PART1,
    IAP_LABELS.IOS_POLICY_PART2,
    IAP_LABELS.IOS_POLICY_PART3,
  ],
  [PPV]: [
    IAP_LABELS.IOS_POLICY_PART1,
    IAP_LABELS.IOS_PPV_POLICY_PART1,
    IAP_LABELS.IOS_PPV_POLICY_PART2,
  ],
};
