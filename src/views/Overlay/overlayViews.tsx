import type { ComponentType } from 'react';
import { LazyComponent } from '../../components/LazyComponent';
import { Overlays } from '../../lib/store/overlay/overlays';
import { FailedOverlay } from './FailedOverlay';

type View = ComponentType<{ payload: object }>;

const lazy = (load: () => Promise<View>) =>
  LazyComponent(
    async () => ({ default: await load() }),
    () => <FailedOverlay />,
  );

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
};
