import { getLanguageHeaderKey } from '../../../foundation/http/language';
import { consentSdk } from '../../../platform/consentSdk';
import { Platform } from '../../../platform/Platform';

/**
 * The consent provider's settings for this realm, as received from the service. The fields aren't
 * validated yet.
 */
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

/**
 * Delay before the consent banner is displayed, in milliseconds, so that the banner doesn't appear
 * while screens change. A changed answer is applied after the same delay, because the SDK stores
 * answers late.
 */
const DELAY_MS = 1000;
const CONSENT_RECORD = /var OTExternalConsent =([\s\S]*?\})/;

const toText = (value: unknown) => (typeof value === 'string' ? value : '');

export const OneTrustProvider = {
  isSetupCompleted: false,
  onConsentValueChange: undefined as (() => void) | undefined,
  domainId: '',
  analyticsCategoryId: '',
  sourceURL: '',

  async init(provider: ConsentManagementProvider, onConsentValueChange: () => void) {
    this.onConsentValueChange = onConsentValueChange;
    if (this.isSetupCompleted) return;
    this.analyticsCategoryId = toText(provider.analyticsCategoryId);
    this.domainId = toText(provider.domainId);
    this.sourceURL = toText(provider.sourceUrl);
    const { analyticsCategoryId, domainId, sourceURL } = this;
    if (!analyticsCategoryId || !domainId || !sourceURL) {
      const settings = [domainId, sourceURL, analyticsCategoryId].join(', ');
      console.warn(`>>>Error:OneTrust:init:InvalidConfiguration [${settings}]`);
      return;
    }
    try {
      await this.download(toText(provider.sdkVersion));
      this.isSetupCompleted = true;
      this.attachListeners();
    } catch (error) {
      console.error("The consent provider can't be set up", error);
    }
  },

  /**
   * Downloads the consent provider's data for this realm. If this fails, only logs the error, because
   * the SDK still has the viewer's earlier answers.
   */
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
      setTimeout(() => this.onConsentValueChange?.(), DELAY_MS),
    );
  },

  async askForConsent() {
    if (this.isSetupCompleted && (await consentSdk.shouldShowBanner())) {
      setTimeout(consentSdk.showBanner, DELAY_MS);
    }
  },

  /**
   * Whether the client may track the viewer. False if the consent status is 0, if the consent provider
   * isn't set up, or if the status can't be read. Any other status allows tracking.
   */
  async isTrackingEnabled(): Promise<boolean> {
    if (!this.isSetupCompleted || !this.analyticsCategoryId) return false;
    try {
      return (await consentSdk.statusOf(this.analyticsCategoryId)) !== 0;
    } catch (error) {
      console.error("The consent status can't be read", error);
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
      return { tcString: toText(tcString), USPrivacy: toText(USPrivacy) };
    } catch (error) {
      console.error("The consent strings can't be read", error);
      return { tcString: '', USPrivacy: '' };
    }
  },
};
