import { DeviceEventEmitter } from 'react-native';
import type { RealmSettingsDocument } from '../../config/realmSettings';
import type { AnalyticsProvider } from '../foundation/analytics/AnalyticsProvider';
import { SPLASH_ANIMATION_DURATION } from '../foundation/identity';
import { getPlatformIntegrations } from '../foundation/platformIntegrations';
import { $realm } from '../foundation/realm/service';
import type { RealmData } from '../foundation/realm/transform';
import { isEqual } from '../foundation/values';
import { AppLocusActions } from '../lib/store/appLocus';
import { ContentActions } from '../lib/store/content/actions';
import { refreshSection, sectionExists } from '../lib/store/content/refresh';
import { getStore } from '../lib/store/core/holder';
import { DeepLinkEvents } from '../lib/store/deepLinks/slice';
import { localeToLanguageString } from '../localisation/locales';
import { $translation } from '../localisation/service';
import {
  getActiveSceneName,
  navigate,
  navigateToLogin,
  navigateToTarget,
  resetTo,
} from '../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../navigation/routes';
import { restartNote } from '../platform/application';
import type { AppState } from '../platform/appState';
import { isWebBased } from '../platform/detection';
import { createListeners } from '../platform/listeners';
import { Platform } from '../platform/Platform';
import { applyLanguage } from '../platform/textDirection';
import { SPLASH_ANIMATION_ENDED_EVENT } from '../screens/Splash/splashAnimation';
import { getActiveSection } from './activeSection';
import { applyDirection } from './applyDirection';
import { $deepLink } from './deepLink';
import { type FirstRoute, getFirstRoute } from './firstRoute';
import { prepare, startSession } from './preparation';
import { isUpgradeDue } from './version';

/**
 * Minimum time for which the splash screen stays displayed after `prepare()` has finished, in
 * milliseconds.
 */
const SETTLING_TIME_MS = 2000;
const FIRST_ROUTE_DELAY_MS = SPLASH_ANIMATION_DURATION || 1000;
/**
 * Delay before the upgrade screen replaces the current screen, in milliseconds. The current screen can
 * finish its work during this time.
 */
const UPGRADE_DELAY_MS = 800;

/** The data that the root component provides to all screens. */
export interface BaseAppData {
  isReady: boolean;
  realmData: RealmData;
  realmRawData: RealmSettingsDocument;
  labelsContext: { labels: Record<string, string>; activeLocale: string };
  analyticsContext: { analytics?: AnalyticsProvider };
}

function openRoute({ target, isSigningIn }: FirstRoute) {
  // Read `wanted` before `navigate` overwrites this field. It contains the screen that was requested
  // before the client restarted.
  const { wanted } = restartNote;
  navigate(target);
  if (isSigningIn) navigateToLogin();
  if (wanted) navigateToTarget(wanted);
}

const getRealmData = () => ({ realmData: $realm.data, realmRawData: $realm.dataRaw });

/**
 * Starts the client and opens its first screen. Afterwards, applies new settings and texts, and
 * refreshes the data when the client returns from the background.
 */
export class AppController {
  private data: BaseAppData = {
    ...getRealmData(),
    isReady: false,
    labelsContext: { labels: $translation.labels, activeLocale: Platform.locale() },
    analyticsContext: {},
  };
  private readonly changes = createListeners<void>();
  private readonly timers = new Set<ReturnType<typeof setTimeout>>();

  readonly subscribe = this.changes.add;
  readonly read = () => this.data;

  update(changes: Partial<BaseAppData>) {
    this.data = { ...this.data, ...changes };
    this.changes.notify();
  }

  updateRealm() {
    this.update(getRealmData());
  }

  updateLabels() {
    this.update({ labelsContext: { ...this.data.labelsContext, labels: $translation.labels } });
    applyLanguage(localeToLanguageString($translation.selectedLocale ?? ''));
  }

  addListeners() {
    $translation.addListener(this);
    $realm.addListener(this);
  }

  async start() {
    const splashEnd = this.waitForSplashAnimation();
    await prepare(this);
    const settlingTime = new Promise<void>((resolve) => this.schedule(SETTLING_TIME_MS, resolve));
    await Promise.all([startSession(), settlingTime, splashEnd]);
    this.update({ isReady: true });
    // Show only the upgrade screen if the client is outdated, even if a link has started the client.
    if (isUpgradeDue()) return navigate(STACK_NAMES.Upgrade);
    $deepLink.addEventListener(DeepLinkEvents.DEFAULT, this.openFirstRoute);
    await $deepLink.setup();
  }

  stop() {
    for (const timer of this.timers) clearTimeout(timer);
    this.timers.clear();
    $deepLink.removeEventListener(DeepLinkEvents.DEFAULT, this.openFirstRoute);
  }

  notifyTranslationChange() {
    this.updateLabels();
    applyDirection();
  }

  notifyRealmChange() {
    // Ignore new settings while the client starts: `prepare` and `restartWithSettings` apply them.
    if (!this.data.isReady || isEqual($realm.dataRaw, this.data.realmRawData)) return;
    this.updateRealm();
    if (getActiveSceneName() !== STACK_NAMES.Upgrade && isUpgradeDue()) {
      this.schedule(UPGRADE_DELAY_MS, () => resetTo(STACK_NAMES.Upgrade));
    }
  }

  readonly onAppState = (state: AppState, previous: AppState) => {
    if (state === 'inactive') return;
    if (state === 'active' && previous === 'background') {
      this.handleReturn();
      if (getActiveSceneName() === ROUTE_NAMES.Subscriptions) return;
    }
    getStore()?.dispatch(AppLocusActions.setAppLocus({ status: state }));
  };

  /**
   * Called when the client returns to the foreground. Marks the loaded content as outdated, and applies
   * the current locale if it has changed. Also reloads the settings, except in a device's browser.
   */
  private handleReturn() {
    if (!isWebBased) {
      $realm
        .fetch()
        .catch((error) => console.warn('The realm settings could not be reloaded', error));
    }
    // Mark the sections as outdated instead of emptying them: screens keep showing them until the
    // device has a network to load new ones.
    getStore()?.dispatch(ContentActions.outdateSections());

    const locale = Platform.locale();
    if (locale === this.data.labelsContext.activeLocale) return;
    this.update({ labelsContext: { ...this.data.labelsContext, activeLocale: locale } });
    const { languageCode, region } = Platform.formattedLocale;
    $realm
      .updateFonts(languageCode, region)
      .catch((error) => console.warn('The fonts of the new language could not be stored', error));
  }

  private readonly openFirstRoute = () => {
    const route = getFirstRoute();
    if (route?.isImmediate) openRoute(route);
    else if (route) this.schedule(FIRST_ROUTE_DELAY_MS, this.leaveSplashScreen);
  };

  private readonly leaveSplashScreen = () => {
    // Determine the route again: the session may have ended meanwhile.
    const route = getFirstRoute();
    if (!route) return;
    openRoute(route);
    getPlatformIntegrations()?.deepLink?.(navigateToTarget);
    // On Android, reload the section of the first screen, because its data may have been cached in the
    // last run.
    const section = getActiveSection();
    if (Platform.isAndroid && section && sectionExists(section)) refreshSection(section);
  };

  private waitForSplashAnimation(): Promise<void> | undefined {
    if (!SPLASH_ANIMATION_DURATION) return undefined;
    return new Promise((resolve) => {
      const subscription = DeviceEventEmitter.addListener(SPLASH_ANIMATION_ENDED_EVENT, () => {
        subscription.remove();
        resolve();
      });
    });
  }

  private schedule(delay: number, action: () => void) {
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      action();
    }, delay);
    this.timers.add(timer);
  }
}
