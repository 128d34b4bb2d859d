import { ConsentManagementProviderType } from '../../foundation/realm/vocabulary';
import {
  type ConsentManagementProvider,
  type ConsentStrings,
  OneTrustProvider,
} from './services/OneTrustProvider';

interface ConsentService {
  init(provider: ConsentManagementProvider, onConsentValueChange: () => void): Promise<void>;
  isTrackingEnabled(): Promise<boolean>;
  askForConsent?(): Promise<void>;
  showPrivacySettings?(): void;
}

/**
 * Uses the tenant's consent provider to ask viewers whether they allow tracking, and returns their
 * answer.
 */
export const ConsentManager = {
  consentManagementProvider: undefined as ConsentManagementProvider | undefined,
  services: [] as ConsentService[],
  hasPrivacySettingsMenuItem: false,

  async init(provider: ConsentManagementProvider | undefined) {
    ConsentManager.consentManagementProvider = provider;
    await ConsentManager.initProviders();
    await ConsentManager.setPrivacySettingsMenuItem();
  },

  async initProviders() {
    const provider = ConsentManager.consentManagementProvider;
    ConsentManager.services =
      provider?.type === ConsentManagementProviderType.ONETRUST ? [OneTrustProvider] : [];
    if (!provider) return;
    await Promise.all(
      ConsentManager.services.map((service) =>
        service.init(provider, ConsentManager.onConsentValueChange),
      ),
    );
  },

  async onConsentValueChange() {
    await ConsentManager.setPrivacySettingsMenuItem();
  },

  async setPrivacySettingsMenuItem() {
    ConsentManager.hasPrivacySettingsMenuItem = ConsentManager.services.some(
      ({ showPrivacySettings }) => showPrivacySettings,
    );
  },

  async isTrackingEnabled(): Promise<boolean> {
    const answers = await Promise.all(
      ConsentManager.services.map((service) => service.isTrackingEnabled()),
    );
    return answers.every(Boolean);
  },

  async askForConsent() {
    for (const service of ConsentManager.services) {
      service
        .askForConsent?.()
        .catch((error) => console.error("The viewer can't be asked for consent", error));
    }
  },

  showPrivacySettings() {
    for (const service of ConsentManager.services) service.showPrivacySettings?.();
  },

  async getOneTrustConsentStrings(): Promise<ConsentStrings> {
    const isOneTrust =
      ConsentManager.consentManagementProvider?.type === ConsentManagementProviderType.ONETRUST;
    return isOneTrust ? OneTrustProvider.getConsentString() : { tcString: '', USPrivacy: '' };
  },
};
