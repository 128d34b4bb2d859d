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
import { applyDirection } from './applyDirection';
import { updateAuthProviders } from './authProviders';
import { readClientState } from './readClientState';
import { restartWithCode, restartWithSettings } from './restartWithSettings';
import { DependencyManager } from './services';

async function fetchRealmSettings(controller: AppController) {
  try {
    await $realm.fetch();
  } catch (error) {
    console.warn('Failed to fetch realm settings', error);
    // If the new settings couldn't be loaded, use the ones that are stored on the device. If the new
    // settings were loaded but couldn't be stored, they apply already.
    if ($realm.isBuiltIn && !(await $realm.hydrate())) {
      void restartWithSettings();
      return;
    }
  }
  const { defaultRealmLanguage, realmLanguages = [] } = $realm.dataRaw;
  if (defaultRealmLanguage) Platform.setDefaultRealmLocale(defaultRealmLanguage);
  Platform.setRealmLocales(realmLanguages);
  controller.updateRealm();
  updateAuthProviders($realm.dataRaw);
}

async function restoreCaptionStyle() {
  let style = defaultDisplayOptions;
  try {
    const stored = JSON.parse((await $storage.get(StorageKeys.SUBTITLES_CUSTOMISATION)) ?? 'null');
    if (stored && typeof stored === 'object' && !Array.isArray(stored)) style = stored;
  } catch (error) {
    console.warn('The stored caption style cannot be read, so the default one is used', error);
  }
  getStore()?.dispatch(SubtitlesCustomisationActions.setSubtitlesCustomisation(style));
}

/** Loads the code that a session needs. If this fails, restarts the client once the code is available. */
async function loadSessionCode() {
  try {
    await addInitialSlices();
  } catch (error) {
    void restartWithCode(addInitialSlices);
    throw error;
  }
}

/**
 * Restores the stored session, and loads the content that the viewer needs first. Without a stored
 * session, starts a guest's session if the tenant allows it.
 */
async function restoreSession() {
  // Call `getTokens` first, because it removes the stored session if the session belongs to another
  // tenant.
  await $storage.getTokens();
  await $authentication.initState();
  if ($authentication.isLoggedOut) {
    if (!$authentication.isOpenToGuests) return;
    await $authentication.guest();
  }
  const [preferences] = await Promise.all([applyViewerLanguage(), loadSessionCode()]);
  await dispatchInitialisationActions({ isGuest: !$authentication.isLoggedIn, preferences });
}

/** Loads the date formats again each time that the preferred locale of the viewer's account changes. */
function observePreferredLocale() {
  const readLocale = () => getStore()?.getState().profile.data.preferredLocale;
  setPreferredLocaleReader(readLocale);
  let current = readLocale();
  getStore()?.subscribe(() => {
    if (readLocale() === current) return;
    current = readLocale();
    loadDates().catch((error) =>
      console.warn('The date formats of the new locale could not be loaded', error),
    );
  });
}

/**
 * The steps that prepare the client for its first screen. Each step waits until the previous one has
 * finished. The names of the steps appear in warnings, such as "Failed to load the texts".
 */
const steps: Record<string, (controller: AppController) => unknown> = {
  'prepare crash reports': () => {
    setStateReader(readClientState);
    initCrashReports();
    if (isWebBased) setOS();
  },
  'listen to changes of texts and settings': (controller) => controller.addListeners(),
  'store the API key and the realm': () =>
    Promise.all([
      $storage.set(StorageKeys.API_KEY, getApiKey()),
      $storage.set(StorageKeys.REALM, builtInRealmSettings.realm),
    ]),
  'apply the realm settings': fetchRealmSettings,
  'ask for consent': async () => {
    await ConsentManager.init($realm.data.consentManagementProvider);
    await ConsentManager.askForConsent();
  },
  'restore the caption style': restoreCaptionStyle,
  'provide the services to the store': () => {
    StoreServices.init(DependencyManager);
    observePreferredLocale();
  },
  'load the texts': async (controller) => {
    await setupTranslations();
    // Apply the texts here as well: listeners aren't notified if the device couldn't store the texts.
    controller.updateLabels();
    consentSdk.setTexts?.(() => ({
      question: translate('consentQuestion'),
      yes: translate('yes'),
      no: translate('no'),
    }));
  },
  'set the background colour': (controller) =>
    KTXGeneralNative.Module.setBackgroundColor(controller.read().realmData.theme.colors.background),
  'load the date formats': loadDates,
  'apply the text direction': applyDirection,
  'prepare analytics': async (controller) => {
    const { marketingProviders = [] } = controller.read().realmData;
    if (marketingProviders.length) {
      controller.update({
        analyticsContext: { analytics: await initAnalytics(marketingProviders) },
      });
    }
  },
  'initialise the store': () => {
    getStore()?.dispatch(AppLocusActions.setAppLocus({ status: APP_STATES.ACTIVE }));
    getStore()?.dispatch(VideoPlayerStatusActions.clearVideoPlayerStatus());
  },
};

/**
 * Runs a step of the start. If the step fails, logs the error and continues, so that the viewer doesn't
 * wait forever.
 */
async function runStep(purpose: string, step: () => unknown) {
  try {
    await step();
  } catch (error) {
    console.warn(`Failed to ${purpose}`, error);
  }
}

export async function prepare(controller: AppController) {
  for (const [purpose, step] of Object.entries(steps)) {
    await runStep(purpose, () => step(controller));
  }
}

export const startSession = () => runStep('start the session', restoreSession);
