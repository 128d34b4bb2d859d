import { getLanguageHeaderKey } from '../../../foundation/http/language';
import { consentSdk } from '../../../platform/consentSdk';
import { Platform } from '../../../platform/Platform';

/** The realm's record of its provider, as the service sends it. */
export interface ConsentManagementProvider {
  type: string;
  analyticsCategoryId?: unknown;
  domainId?: unknown;
  sourceUrl?: unknown;
  sdkVersion?: unknown;
}

export interface ConsentStrings {
  tcString: string;
  USPrivacy: string;
}

/** The banner must not fall into a change of screens, and a change of consent settles late. */
const PAUSE = 1000;
const CONSENT_RECORD = /var OTExternalConsent =([\s\S]*?\})/;

const text = (value: unknown) => (typeof value === 'string' ? value : '');

export const OneTrustProvider = {
  isSetupCompleted: false,
  onConsentValueChange: undefined as (() => void) | undefined,
  domainId: '',
  analyticsCategoryId: '',
  sourceURL: '',

  async init(provider: ConsentManagementProvider, onConsentValueChange: () => void) {
    this.onConsentValueChange = onConsentValueChange;
    if (this.isSetupCompleted) return;
    this.analyticsCategoryId = text(provider.analyticsCategoryId);
    this.domainId = text(provider.domainId);
    this.sourceURL = text(provider.sourceUrl);
    const { analyticsCategoryId, domainId, sourceURL } = this;
    if (!analyticsCategoryId || !domainId || !sourceURL) {
      const given = [domainId, sourceURL, analyticsCategoryId].join(', ');
      console.warn(`>>>Error:OneTrust:init:InvalidConfiguration [${given}]`);
      return;
    }
    try {
      await this.download(text(provider.sdkVersion));
      this.isSetupCompleted = true;
      this.attachListeners();
    } catch (error) {
      console.error('The consent provider cannot be used', error);
    }
  },

  /** Without it the provider still knows earlier answers. */
  async download(sdkVersion: string) {
    const language = getLanguageHeaderKey();
    try {
      const { sourceURL, domainId } = this;
      const status = await consentSdk.start(sourceURL, domainId, language, { sdkVersion }, false);
      console.info(`Download status is ${status}.`);
    } catch (error) {
      console.error(`OneTrust download failed with error ${error}`);
    }
  },

  attachListeners() {
    const { isSetupCompleted, analyticsCategoryId } = this;
    if (!isSetupCompleted || !analyticsCategoryId) return;
    if (Platform.isTVOS) consentSdk.allowBroadcastOf([analyticsCategoryId]);
    consentSdk.onChangeOf(analyticsCategoryId, () =>
      setTimeout(() => this.onConsentValueChange?.(), PAUSE),
    );
  },

  async askForConsent() {
    if (this.isSetupCompleted && (await consentSdk.shouldShowBanner())) {
      setTimeout(consentSdk.showBanner, PAUSE);
    }
  },

  /** Whoever cannot be asked has not agreed. */
  async isTrackingEnabled(): Promise<boolean> {
    if (!this.isSetupCompleted || !this.analyticsCategoryId) return false;
    try {
      return (await consentSdk.statusOf(this.analyticsCategoryId)) !== 0;
    } catch (error) {
      console.error('The consent status cannot be read', error);
      return false;
    }
  },

  showPrivacySettings() {
    if (this.isSetupCompleted) consentSdk.showPreferenceCentre();
  },

  async getConsentString(): Promise<ConsentStrings> {
    try {
      const [, record = '{}'] = CONSENT_RECORD.exec(await consentSdk.scriptForPages()) ?? [];
      const { tcString, USPrivacy } = JSON.parse(record);
      return { tcString: text(tcString), USPrivacy: text(USPrivacy) };
    } catch (error) {
      console.error('The consent strings cannot be read', error);
      return { tcString: '', USPrivacy: '' };
    }
  },
};
