import { builtInRealmSettings } from '../../config/builtInRealmSettings';
import { initAnalytics } from '../foundation/analytics/initAnalytics';
import { getApiKey } from '../foundation/identity';
import { $realm } from '../foundation/realm/service';
import { init as initCrashReports, setOS } from '../foundation/services/crashReports';
import { setStateReader } from '../foundation/services/extraSentryData';
import { $storage, StorageKeys } from '../foundation/storage';
import { APP_STATES, AppLocusActions } from '../lib/store/appLocus';
import { DependencyManager as StoreServices } from '../lib/store/core/DependencyManager';
import { getStore } from '../lib/store/core/holder';
import { addInitialSlices, dispatchInitialisationActions } from '../lib/store/initialisation';
import { defaultDisplayOptions } from '../lib/store/subtitlesCustomisation/options';
import { SubtitlesCustomisationActions } from '../lib/store/subtitlesCustomisation/slice';
import { VideoPlayerStatusActions } from '../lib/store/videoPlayerStatus';
import { ConsentManager } from '../libraries/ConsentManager/ConsentManager';
import { setPreferredLocaleReader } from '../localisation/locales';
import { loadDates, setupTranslations, translate } from '../localisation/service';
import { consentSdk } from '../platform/consentSdk';
import { isWebBased } from '../platform/detection';
import { KTXGeneralNative } from '../platform/KTXGeneralNative';
import { Platform } from '../platform/Platform';
import { applyViewerLanguage } from '../session/applyViewerLanguage';
import { $authentication } from '../session/authentication';
import type { AppController } from './AppController';
import { updateAuthProviders } from './authProviders';
import { followDirection } from './followDirection';
import { readClientState } from './readClientState';
import { restartWithSettings } from './restartWithSettings';
import { DependencyManager } from './services';

async function fetchRealmSettings(controller: AppController) {
  try {
    await $realm.fetch();
  } catch (error) {
    console.warn('Failed to fetch realm settings', error);
    // Fetched settings are in force even when the device has no room to store them.
    if ($realm.isBuiltIn && !(await $realm.hydrate())) {
      void restartWithSettings();
      return;
    }
  }
  const { defaultRealmLanguage, realmLanguages = [] } = $realm.dataRaw;
  if (defaultRealmLanguage) Platform.setDefaultRealmLocale(defaultRealmLanguage);
  Platform.setRealmLocales(realmLanguages);
  controller.holdRealm();
  updateAuthProviders($realm.dataRaw);
}

async function restoreCaptionStyle() {
  let style = defaultDisplayOptions;
  try {
    const kept = JSON.parse((await $storage.get(StorageKeys.SUBTITLES_CUSTOMISATION)) ?? 'null');
    if (kept && typeof kept === 'object' && !Array.isArray(kept)) style = kept;
  } catch (error) {
    console.warn('The kept caption style cannot be read', error);
  }
  getStore()?.dispatch(SubtitlesCustomisationActions.setSubtitlesCustomisation(style));
}

/** Takes up the kept session, or lets a guest in where the realm allows it. */
async function takeUpSession() {
  // Forgets the session of another realm.
  await $storage.getTokens();
  await $authentication.initState();
  if ($authentication.isLoggedOut) {
    if (!$authentication.isOpenToGuests) return;
    await $authentication.guest();
  }
  const [preferences] = await Promise.all([applyViewerLanguage(), addInitialSlices()]);
  await dispatchInitialisationActions({ isGuest: !$authentication.isLoggedIn, preferences });
}

/** Dates read as the viewer's account says, which is known later than the texts. */
function followPreferredLocale() {
  const read = () => getStore()?.getState().profile.data.preferredLocale;
  setPreferredLocaleReader(read);
  let followed = read();
  getStore()?.subscribe(() => {
    if (read() === followed) return;
    followed = read();
    loadDates().catch((error) => console.warn('Dates read as before', error));
  });
}

/** What the client does before it is ready. Each step waits for the one before. */
const steps: Record<string, (controller: AppController) => unknown> = {
  'prepare crash reports': () => {
    setStateReader(readClientState);
    initCrashReports();
    if (isWebBased) setOS();
  },
  'follow texts and settings': (controller) => controller.follow(),
  'name the client': () =>
    Promise.all([
      $storage.set(StorageKeys.API_KEY, getApiKey()),
      $storage.set(StorageKeys.REALM, builtInRealmSettings.realm),
    ]),
  'use the realm settings': fetchRealmSettings,
  'ask for consent': async () => {
    await ConsentManager.init($realm.data.consentManagementProvider);
    await ConsentManager.askForConsent();
  },
  'restore the caption style': restoreCaptionStyle,
  'give the store its services': () => {
    StoreServices.init(DependencyManager);
    followPreferredLocale();
  },
  'load the texts': async (controller) => {
    await setupTranslations();
    // Listeners hear of texts that the set could keep; these hold in any case.
    controller.holdLabels();
    consentSdk.setTexts?.(() => ({
      question: translate('consentQuestion'),
      yes: translate('yes'),
      no: translate('no'),
    }));
  },
  'colour the window': (controller) =>
    KTXGeneralNative.Module.setBackgroundColor(controller.read().realmData.theme.colors.background),
  'load dates in the language of the texts': loadDates,
  'follow the direction of the texts': followDirection,
  'prepare analytics': async (controller) => {
    const { marketingProviders = [] } = controller.read().realmData;
    if (marketingProviders.length) {
      controller.hold({ analyticsContext: { analytics: await initAnalytics(marketingProviders) } });
    }
  },
  'tell the store': () => {
    getStore()?.dispatch(AppLocusActions.setAppLocus({ status: APP_STATES.ACTIVE }));
    getStore()?.dispatch(VideoPlayerStatusActions.clearVideoPlayerStatus());
  },
};

/** What fails is reported and the start goes on: nothing may keep the viewer waiting. */
async function attempt(purpose: string, step: () => unknown) {
  try {
    await step();
  } catch (error) {
    console.warn(`Failed to ${purpose}`, error);
  }
}

export async function prepare(controller: AppController) {
  for (const [purpose, step] of Object.entries(steps)) {
    await attempt(purpose, () => step(controller));
  }
}

export const beginSession = () => attempt('begin the session', takeUpSession);
