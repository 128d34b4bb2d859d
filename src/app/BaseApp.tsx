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
import { platformIntegrations } from '../platform/integrations';
import { textDirection } from '../platform/textDirection';
import { Overlay } from '../views/Overlay/Overlay';
import { OverlayContextWrapper } from '../views/Overlay/OverlayContext';
import { AppContainer } from './AppContainer';
import { useBaseAppData } from './useBaseAppData';

/** What every screen shares, around the screens. */
export function BaseApp() {
  usePlatformIntegrations(platformIntegrations);
  const { realmData, realmRawData, labelsContext, analyticsContext, userLanguage } =
    useBaseAppData();
  return (
    <SettingsContext value={realmRawData}>
      <LabelsContext value={labelsContext}>
        <RealmContext value={realmData}>
          <RTLContextProvider value={textDirection.isRightToLeft}>
            <TranslationContextProvider value={labelsContext.labels} userLanguage={userLanguage}>
              <AnalyticsContext value={analyticsContext}>
                <FocusContextWrapper>
                  <OverlayContextWrapper>
                    <AppContainer />
                    <Overlay />
                  </OverlayContextWrapper>
                </FocusContextWrapper>
              </AnalyticsContext>
            </TranslationContextProvider>
          </RTLContextProvider>
        </RealmContext>
      </LabelsContext>
    </SettingsContext>
  );
}
