/*
 * Lists the broadcasters of a blocked live item, or says that it isn't available.
 * `shouldShowBroadcasters` chooses between the two from the access level and the broadcasters,
 * while the time and place appear above either one only if the item is still awaited.
 */
import { shouldShowBroadcasters } from '../../../components/cards/geoBlock';
import { BroadcasterPosition, WhereToWatch } from '../../../components/cards/WhereToWatch';
import { Text } from '../../../components/Text';
import { fixedColors } from '../../../foundation/theme/colors';
import { em } from '../../../foundation/theme/metrics';
import { isContentLive } from '../../../lib/store/content/predicates';
import { useTranslate } from '../../../localisation/context';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { isAwaited } from '../liveRules';
import { PageLayout } from './PageLayout';
import { TimeAndPlace } from './TimeAndPlace';
import type { PageProps } from './VideoOverlay';

/** Who shows what the platform may not show where the viewer is. */
export function GeoBlockedPage({ data }: PageProps) {
  const { translate } = useTranslate();
  // Only live content is read for broadcasters. Both a null list and other kinds of content end up
  // as undefined, so the check and the list below never receive null.
  const broadcasters = isContentLive(data) ? (data.localBroadcasters ?? undefined) : undefined;
  return (
    <PageLayout data={data}>
      {isAwaited(data) && <TimeAndPlace {...data} />}
      {shouldShowBroadcasters(data.accessLevel, broadcasters) ? (
        <WhereToWatch
          localBroadcasters={broadcasters}
          position={BroadcasterPosition.HORIZONTAL}
          imageWidth={em(6)}
        />
      ) : (
        <Text style={{ color: fixedColors.WHITE_COLOR }}>
          {translate(TRANSLATION_LABELS.WTW_NOT_AVAILABLE)}
        </Text>
      )}
    </PageLayout>
  );
}
