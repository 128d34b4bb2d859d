import type { ComponentType } from 'react';
import { View, type ViewStyle } from 'react-native';
import { LazyComponent } from '../../components/LazyComponent';
import { Styles } from '../../foundation/theme/metrics';
import { Overlays } from '../../lib/store/overlay/overlays';
import { FailedOverlay } from './FailedOverlay';
import { useClose } from './useClose';

type OverlayView = ComponentType<{ payload: object }>;

/** Whoever opens one knows what it needs. */
const lazy = <Payload extends object>(
  load: () => Promise<ComponentType<{ payload: Payload }>>,
): OverlayView =>
  LazyComponent(
    async () => ({ default: (await load()) as OverlayView }),
    () => <FailedOverlay />,
  );

/** What the player opens beside the video; the back key closes it here, too. */
const panel = <Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  style?: ViewStyle,
) =>
  lazy(async () => {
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

/** What is drawn for each route, loaded when it is first opened. */
export const overlayViews: Partial<Record<string, OverlayView>> = {
  [Overlays.LanguageToggle]: lazy(
    async () => (await import('./LanguageToggleOverlay')).LanguageToggleOverlay,
  ),
  [Overlays.GenericOverlay]: lazy(async () => (await import('./GenericOverlay')).GenericOverlay),
  [Overlays.Loading]: lazy(async () => (await import('./LoadingOverlay')).LoadingOverlay),
  [Overlays.VideoDescription]: lazy(
    async () => (await import('./VideoDescriptionOverlay')).VideoDescriptionOverlay,
  ),
  [Overlays.ForgotPin]: lazy(async () => (await import('./ForgotPinOverlay')).ForgotPinOverlay),
  [Overlays.PinOverlay]: lazy(
    async () => (await import('../Account/Preferences/Overlay/PinOverlay')).PinOverlay,
  ),
  [Overlays.LanguageOptions]: lazy(
    async () =>
      (await import('../Video/web/components/videoOverlay/VideoLanguageOverlay'))
        .VideoLanguageOverlay,
  ),
  [Overlays.CaptionSettings]: lazy(
    async () =>
      (await import('../Video/web/components/videoOverlay/ClosedCaptionsOptionsOverlay'))
        .ClosedCaptionsOptionsOverlay,
  ),
  [Overlays.Annotations]: panel(
    async () => (await import('../Video/menus/AnnotationsOverlay')).AnnotationsOverlay,
    atEnd,
  ),
  [Overlays.Epg]: panel(async () => (await import('../Video/guide/EPGSidebar')).EPGSidebar, {
    ...atEnd,
    width: Styles.DEVICE_WIDTH / 2,
  }),
  [Overlays.SubEvents]: panel(
    async () => (await import('../Video/fightCard/SubEventsOverlay')).SubEventsOverlay,
    atEnd,
  ),
  [Overlays.Watchlist]: panel(
    async () => (await import('../Video/menus/WatchlistOverlay')).WatchlistOverlay,
  ),
};
