import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { isGeoBlocked, shouldShowBroadcasters } from '../../../components/cards/geoBlock';
import { BroadcasterPosition, WhereToWatch } from '../../../components/cards/WhereToWatch';
import { Text } from '../../../components/Text';
import { fixedColors } from '../../../foundation/theme/colors';
import { em } from '../../../foundation/theme/metrics';
import { isContentLive } from '../../../lib/store/content/predicates';
import { useTranslate } from '../../../localisation/context';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  TRANSLATION_LABELS,
} from '../../../localisation/labelKeys';
import { goBack } from '../../../navigation/navigator';
import { isUpcoming } from '../liveRules';
import { PageLayout } from './PageLayout';
import { TimeAndPlace } from './TimeAndPlace';
import type { PageProps } from './VideoOverlay';

/**
 * The page of a video that this viewer can neither watch nor unlock. If the reason is the viewer's
 * country, the page says so, or names the broadcasters that show the video there.
 */
export function UnavailablePage({ data }: PageProps) {
  const { translate } = useTranslate();
  const broadcasters = isContentLive(data) ? (data.localBroadcasters ?? undefined) : undefined;
  return (
    <PageLayout data={data}>
      {isUpcoming(data) && <TimeAndPlace {...data} />}
      {shouldShowBroadcasters(data.accessLevel, broadcasters) ? (
        <WhereToWatch
          localBroadcasters={broadcasters}
          position={BroadcasterPosition.HORIZONTAL}
          imageWidth={em(6)}
        />
      ) : (
        <>
          <Text style={{ color: fixedColors.WHITE_COLOR }}>
            {translate(
              isGeoBlocked(data.accessLevel)
                ? TRANSLATION_LABELS.WTW_NOT_AVAILABLE
                : ERROR_DESCRIPTION_LABELS.CONTENT_NOT_AVAILABLE,
            )}
          </Text>
          <Button
            focusKey="LEAVE"
            forceFocus
            label={BUTTON_LABELS.BACK}
            backgroundColor={BackgroundColor.TRANSLUCENT}
            disableZoom
            onPress={goBack}
          />
        </>
      )}
    </PageLayout>
  );
}
