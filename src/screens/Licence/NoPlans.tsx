import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { ErrorView } from '../../components/ErrorView';
import { Styles } from '../../foundation/theme/metrics';
import type { LicenceEntry } from '../../lib/store/licence/model';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
  PURCHASE_LABELS,
  TRANSLATION_LABELS,
} from '../../localisation/labelKeys';
import type { PlanObstacle } from './planObstacle';
import { usePlaceOfPurchase } from './row/PlaceOfPurchase';

type Texts = Pick<ComponentProps<typeof ErrorView>, 'title' | 'subtitle'>;

type Obstacle = Exclude<PlanObstacle, 'loading'>;

const texts: Record<Obstacle, Texts> = {
  child: { title: PURCHASE_LABELS.ASK_ADULT, subtitle: PURCHASE_LABELS.ASK_ADULT_DESCRIPTION },
  boughtElsewhere: { title: ERROR_TITLE_LABELS.MANAGE_YOUR_SUBSCRIPTIONS },
  failed: {
    title: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
    subtitle: ERROR_DESCRIPTION_LABELS.APPLE_TV_ERROR_MESSAGE,
  },
  unavailable: {
    title: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
    subtitle: ERROR_DESCRIPTION_LABELS.CONTENT_NOT_AVAILABLE,
  },
  none: { title: TRANSLATION_LABELS.UNAVAILABLE_LICENCE },
};

interface Props {
  obstacle: Obstacle;
  /** Plans that the viewer may have bought elsewhere. If they have, the message says where. */
  affectedPlans?: LicenceEntry[];
  onRetry(): void;
  /** Called when the viewer presses "Go back". Without this function, the button isn't displayed. */
  onLeave?(): void;
}

/** The message that is displayed when the viewer can't choose a plan, with the reason. */
export function NoPlans({ obstacle, affectedPlans = [], onRetry, onLeave }: Props) {
  const place = usePlaceOfPurchase(affectedPlans);
  const buttons = [
    // After an error, offer to try again. On the account screen, the button doesn't take the focus,
    // because the viewer may still be in the menu.
    ...(obstacle === 'failed'
      ? [{ text: BUTTON_LABELS.TRY_AGAIN, onPress: onRetry, noForceFocus: !onLeave }]
      : []),
    ...(onLeave ? [{ text: BUTTON_LABELS.GO_BACK, onPress: onLeave }] : []),
  ];
  return (
    <ErrorView
      {...texts[obstacle]}
      translatedSubtitle={obstacle === 'boughtElsewhere' ? place : undefined}
      buttons={buttons}
      contentContainerStyles={!onLeave && styles.belowTitle}
    />
  );
}

const styles = StyleSheet.create({ belowTitle: { marginStart: Styles.GUTTER } });
