import { useEffect } from 'react';
import { DimensionContext } from '../components/DimensionContext';
import { LazyComponent } from '../components/LazyComponent';
import { FocusContextWrapper } from '../focus/FocusContext';
import { AnalyticsContext } from '../foundation/analytics/AnalyticsContext';
import { usePlatformIntegrations } from '../foundation/platformIntegrations';
import { RealmContext } from '../foundation/realm/RealmContext';
import { SettingsContext } from '../foundation/realm/SettingsContext';
import {
  LabelsContext,
  RTLContextProvider,
  TranslationContextProvider,
} from '../localisation/context';
import { isPlatformWebos } from '../platform/detection';
import { platformIntegrations } from '../platform/integrations';
import { textDirection } from '../platform/textDirection';
import { Overlay } from '../views/Overlay/Overlay';
import { OverlayContextWrapper } from '../views/Overlay/OverlayContext';
import { PressLoader } from '../views/PressLoader';
import { ActivationChecks } from './ActivationChecks';
import { AppContainer } from './AppContainer';
import { loadFirstScreen } from './navigator/screens';
import { useBaseAppData } from './useBaseAppData';
import { usePurchaseManager } from './usePurchaseManager';

/**
 * Arrows at the edges of the screen, which move the focus when the viewer clicks on them. Only remotes
 * of LG televisions have the necessary pointer.
 */
const MagicOverlay = LazyComponent(async () => ({
  default: (await import('../views/MagicOverlay')).MagicOverlay,
}));

/** The root component of the client. Provides the data and the overlays that all screens share. */
export function BaseApp() {
  usePlatformIntegrations(platformIntegrations);
  const { isReady, realmData, realmRawData, labelsContext, analyticsContext } = useBaseAppData();
  useEffect(() => {
    // Load the first screen while the splash screen is still displayed, so that it can appear at once.
    if (isReady) loadFirstScreen().catch(() => {});
  }, [isReady]);
  const iapManager = usePurchaseManager(isReady);
  return (
    <SettingsContext value={realmRawData}>
      <LabelsContext value={labelsContext}>
        <RealmContext value={realmData}>
          <RTLContextProvider value={textDirection.isRightToLeft}>
            <TranslationContextProvider value={labelsContext.labels} iapManager={iapManager}>
              <AnalyticsContext value={analyticsContext}>
                <DimensionContext.Provider>
                  <FocusContextWrapper>
                    <OverlayContextWrapper>
                      <AppContainer />
                      <PressLoader />
                      <ActivationChecks />
                      <Overlay />
                      {isPlatformWebos && <MagicOverlay />}
                    </OverlayContextWrapper>
                  </FocusContextWrapper>
                </DimensionContext.Provider>
              </AnalyticsContext>
            </TranslationContextProvider>
          </RTLContextProvider>
        </RealmContext>
      </LabelsContext>
    </SettingsContext>
  );
}
