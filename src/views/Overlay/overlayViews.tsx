import type { ComponentType } from 'react';
import { View, type ViewStyle } from 'react-native';
import { DelayedLoader } from '../../components/DelayedLoader';
import { LazyComponent } from '../../components/LazyComponent';
import { Styles } from '../../foundation/theme/metrics';
import { Overlays } from '../../lib/store/overlay/overlays';
import { FailedOverlay } from './FailedOverlay';
import { type OverlayPayload, useClose } from './useClose';

type OverlayView = ComponentType<{ payload: object }>;

/** A loader in place of an overlay whose code is being loaded. The back key closes the overlay. */
function PendingOverlay({ payload }: { payload: OverlayPayload }) {
  useClose(payload);
  return <DelayedLoader />;
}

/**
 * Returns an overlay whose code is loaded when the overlay is opened for the first time. Until then,
 * the back key closes the overlay if `isCancelable` is true.
 */
const lazyOverlay = <Payload extends object>(
  load: () => Promise<ComponentType<{ payload: Payload }>>,
  isCancelable = true,
): OverlayView =>
  LazyComponent(
    // Accept any object as the payload, like `openOverlay`, which doesn't check the payload's type.
    async () => ({ default: (await load()) as OverlayView }),
    {
      renderFailure: () => <FailedOverlay />,
      renderPending: ({ payload }) =>
        isCancelable ? <PendingOverlay payload={payload} /> : <DelayedLoader />,
    },
  );

/** Returns an overlay that displays a panel of the player. The back key closes it. */
const panelOverlay = <Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  style?: ViewStyle,
) =>
  lazyOverlay(async () => {
    const Panel = await load();
    return ({ payload }) => {
      const close = useClose(payload);
      return (
        <View style={style}>
          <Panel {...(payload as Props)} close={close} />
        </View>
      );
    };
  });

const atEnd: ViewStyle = { alignSelf: 'flex-end' };

export const overlayViews: Partial<Record<string, OverlayView>> = {
  [Overlays.LanguageToggle]: lazyOverlay(
    async () => (await import('./LanguageToggleOverlay')).LanguageToggleOverlay,
  ),
  [Overlays.GenericOverlay]: lazyOverlay(
    async () => (await import('./GenericOverlay')).GenericOverlay,
  ),
  [Overlays.Loading]: lazyOverlay(
    async () => (await import('./LoadingOverlay')).LoadingOverlay,
    false,
  ),
  [Overlays.VideoDescription]: lazyOverlay(
    async () => (await import('./VideoDescriptionOverlay')).VideoDescriptionOverlay,
  ),
  [Overlays.ForgotPin]: lazyOverlay(
    async () => (await import('./ForgotPinOverlay')).ForgotPinOverlay,
  ),
  [Overlays.PinOverlay]: lazyOverlay(
    async () => (await import('../Account/Preferences/Overlay/PinOverlay')).PinOverlay,
  ),
  [Overlays.LanguageOptions]: lazyOverlay(
    async () =>
      (await import('../Video/web/components/videoOverlay/VideoLanguageOverlay'))
        .VideoLanguageOverlay,
  ),
  [Overlays.CaptionSettings]: lazyOverlay(
    async () =>
      (await import('../Video/web/components/videoOverlay/ClosedCaptionsOptionsOverlay'))
        .ClosedCaptionsOptionsOverlay,
  ),
  [Overlays.Annotations]: panelOverlay(
    async () => (await import('../Video/menus/AnnotationsOverlay')).AnnotationsOverlay,
    atEnd,
  ),
  [Overlays.Epg]: panelOverlay(async () => (await import('../Video/guide/EPGSidebar')).EPGSidebar, {
    ...atEnd,
    width: Styles.DEVICE_WIDTH / 2,
  }),
  [Overlays.SubEvents]: panelOverlay(
    async () => (await import('../Video/fightCard/SubEventsOverlay')).SubEventsOverlay,
    atEnd,
  ),
  [Overlays.Watchlist]: panelOverlay(
    async () => (await import('../Video/menus/WatchlistOverlay')).WatchlistOverlay,
  ),
};
