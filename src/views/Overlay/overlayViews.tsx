import type { ComponentType } from 'react';
import { LazyComponent } from '../../components/LazyComponent';
import { Overlays } from '../../lib/store/overlay/overlays';
import { FailedOverlay } from './FailedOverlay';
import { useClose } from './useClose';

type View = ComponentType<{ payload: object }>;

const lazy = (load: () => Promise<View>) =>
  LazyComponent(
    async () => ({ default: await load() }),
    () => <FailedOverlay />,
  );

/** What stands beside the video in the player. */
type Panel = ComponentType<{ payload: object; close(): void }>;

const panel = (load: () => Promise<Panel>) =>
  lazy(async () => {
    const Panel = await load();
    return ({ payload }) => <Panel payload={payload} close={useClose(payload)} />;
  });

/** What is drawn for each route, loaded when it is first opened. */
export const overlayViews: Partial<Record<string, View>> = {
  [Overlays.LanguageToggle]: lazy(
    async () => (await import('./LanguageToggleOverlay')).LanguageToggleOverlay,
  ),
  [Overlays.GenericOverlay]: lazy(async () => (await import('./GenericOverlay')).GenericOverlay),
  [Overlays.Loading]: lazy(async () => (await import('./LoadingOverlay')).LoadingOverlay),
  [Overlays.VideoDescription]: lazy(
    async () => (await import('./VideoDescriptionOverlay')).VideoDescriptionOverlay,
  ),
  [Overlays.ForgotPin]: lazy(async () => (await import('./ForgotPinOverlay')).ForgotPinOverlay),
  [Overlays.Annotations]: panel(
    async () => (await import('../Video/menus/AnnotationsOverlay')).AnnotationsOverlay,
  ),
  [Overlays.Watchlist]: panel(
    async () => (await import('../Video/menus/WatchlistOverlay')).WatchlistOverlay,
  ),
};
