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
import { activeSection } from './activeSection';
import { $deepLink } from './deepLink';
import { type FirstRoute, firstRoute } from './firstRoute';
import { followDirection } from './followDirection';
import { beginSession, prepare } from './preparation';
import { isUpgradeDue } from './version';

/** Time between the end of the preparation and the moment when the client counts as ready, in milliseconds. */
const SETTLING_TIME = 2000;
const FIRST_ROUTE_DELAY = SPLASH_ANIMATION_DURATION || 1000;
/** Time in which the current screen can finish its work before the upgrade screen replaces it, in milliseconds. */
const UPGRADE_DELAY = 800;

/** The data that the root component provides to all screens. */
export interface BaseAppData {
  isReady: boolean;
  realmData: RealmData;
  realmRawData: RealmSettingsDocument;
  labelsContext: { labels: Record<string, string>; activeLocale: string };
  analyticsContext: { analytics?: AnalyticsProvider };
}

function show({ target, isSigningIn }: FirstRoute) {
  // Read the note first: it changes with the first screen.
  const { wanted } = restartNote;
  navigate(target);
  if (isSigningIn) navigateToLogin();
  if (wanted) navigateToTarget(wanted);
}

const realmInForce = () => ({ realmData: $realm.data, realmRawData: $realm.dataRaw });

/** Starts the client, opens its first screen, and applies changes of the settings, the texts and the app state. */
export class AppController {
  private held: BaseAppData = {
    ...realmInForce(),
    isReady: false,
    labelsContext: { labels: $translation.labels, activeLocale: Platform.locale() },
    analyticsContext: {},
  };
  private readonly changes = createListeners<void>();
  private readonly timers = new Set<ReturnType<typeof setTimeout>>();

  readonly subscribe = this.changes.add;
  readonly read = () => this.held;

  hold(changed: Partial<BaseAppData>) {
    this.held = { ...this.held, ...changed };
    this.changes.notify();
  }

  holdRealm() {
    this.hold(realmInForce());
  }

  holdLabels() {
    this.hold({ labelsContext: { ...this.held.labelsContext, labels: $translation.labels } });
    applyLanguage(localeToLanguageString($translation.selectedLocale ?? ''));
  }

  follow() {
    $translation.addListener(this);
    $realm.addListener(this);
  }

  async start() {
    const hasSplashEnded = this.splashEnd();
    await prepare(this);
    const hasSettled = new Promise<void>((settled) => this.later(SETTLING_TIME, settled));
    await Promise.all([beginSession(), hasSettled, hasSplashEnded]);
    this.hold({ isReady: true });
    // An outdated client opens no other screen, whatever the link.
    if (isUpgradeDue()) return navigate(STACK_NAMES.Upgrade);
    $deepLink.addEventListener(DeepLinkEvents.DEFAULT, this.takeFirstRoute);
    await $deepLink.setup();
  }

  stop() {
    for (const timer of this.timers) clearTimeout(timer);
    this.timers.clear();
    $deepLink.removeEventListener(DeepLinkEvents.DEFAULT, this.takeFirstRoute);
  }

  notifyTranslationChange() {
    this.holdLabels();
    followDirection();
  }

  notifyRealmChange() {
    // During the start, `prepare` applies the settings.
    if (!this.held.isReady || isEqual($realm.dataRaw, this.held.realmRawData)) return;
    this.holdRealm();
    if (getActiveSceneName() !== STACK_NAMES.Upgrade && isUpgradeDue()) {
      this.later(UPGRADE_DELAY, () => resetTo(STACK_NAMES.Upgrade));
    }
  }

  readonly onAppState = (state: AppState, previous: AppState) => {
    if (state === 'inactive') return;
    if (state === 'active' && previous === 'background') {
      this.comeBack();
      if (getActiveSceneName() === ROUTE_NAMES.Subscriptions) return;
    }
    getStore()?.dispatch(AppLocusActions.setAppLocus({ status: state }));
  };

  /** Called when the client returns to the foreground. Settings, sections and the language may have changed. */
  private comeBack() {
    if (!isWebBased) {
      $realm.fetch().catch((error) => console.warn('The realm settings stay as they are', error));
    }
    // Don't empty the sections: screens keep showing them until the device has a network to renew them.
    getStore()?.dispatch(ContentActions.outdateSections());

    const locale = Platform.locale();
    if (locale === this.held.labelsContext.activeLocale) return;
    this.hold({ labelsContext: { ...this.held.labelsContext, activeLocale: locale } });
    const { languageCode, region } = Platform.formattedLocale;
    $realm
      .updateFonts(languageCode, region)
      .catch((error) => console.warn('The fonts stay as they are', error));
  }

  private readonly takeFirstRoute = () => {
    const route = firstRoute();
    if (route?.isAtOnce) show(route);
    else if (route) this.later(FIRST_ROUTE_DELAY, this.leaveSplash);
  };

  private readonly leaveSplash = () => {
    // Determine the route again: the session may have ended meanwhile.
    const route = firstRoute();
    if (!route) return;
    show(route);
    getPlatformIntegrations()?.deepLink?.(navigateToTarget);
    // Android devices show the first section as it was cached in the last run, so request it again.
    const section = activeSection();
    if (Platform.isAndroid && section && sectionExists(section)) refreshSection(section);
  };

  private splashEnd(): Promise<void> | undefined {
    if (!SPLASH_ANIMATION_DURATION) return undefined;
    return new Promise((ended) => {
      const listening = DeviceEventEmitter.addListener(SPLASH_ANIMATION_ENDED_EVENT, () => {
        listening.remove();
        ended();
      });
    });
  }

  private later(delay: number, action: () => void) {
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      action();
    }, delay);
    this.timers.add(timer);
  }
}
