import { deviceStore } from './deviceStore';
import { showDialog } from './dialog';
import { createListeners } from './listeners';

/**
 * The SDK of the consent provider on the device. It asks the viewer for consent and stores the answer.
 */
export interface ConsentSdk {
  /**
   * Downloads the consent provider's data, such as the questions for the viewer. Returns a status text
   * for the log. Rejects if the download fails.
   */
  start(
    sourceUrl: string,
    domainId: string,
    language: string | undefined,
    parameters: { sdkVersion?: string },
    showsBannerItself: boolean,
  ): Promise<string>;
  shouldShowBanner(): Promise<boolean>;
  showBanner(): void;
  showPreferenceCentre(): void;
  /**
   * Returns 0 if the viewer hasn't allowed a category, such as analytics. The client treats any other
   * number as permission.
   */
  statusOf(category: string): Promise<number>;
  /**
   * Selects the consent categories, such as analytics, that `onChangeOf` can observe. Only needed on
   * Apple TV.
   */
  allowBroadcastOf(categories: string[]): void;
  onChangeOf(category: string, listener: () => void): void;
  /**
   * Returns a script for web pages that the client opens. The script tells these pages what the viewer
   * has consented to.
   */
  scriptForPages(): Promise<string>;
  /**
   * Sets the texts of the dialog that asks for consent. Only needed where the provider has no texts of
   * its own.
   */
  setTexts?(read: () => ConsentTexts): void;
}

export interface ConsentTexts {
  question: string;
  yes: string;
  no: string;
}

const KEY = 'consentStatus';
const changes = createListeners<void>();

let setTexts: ConsentSdk['setTexts'];
const loadedTexts = new Promise<() => ConsentTexts>((resolve) => {
  setTexts = resolve;
});

async function askViewer() {
  // Wait for the texts: the client may ask for consent before the texts are loaded.
  const { question, yes, no } = (await loadedTexts)();
  showDialog({
    title: question,
    buttons: [
      { text: yes, onPress: () => void consentSdk.setStatus(1) },
      { text: no, onPress: () => void consentSdk.setStatus(0) },
    ],
    isLasting: true,
  });
}

interface BrowserConsentSdk extends ConsentSdk {
  script: string;
  setStatus(status: number): Promise<void>;
}

/**
 * The consent SDK for browsers, where the provider's own SDK isn't available. A plain dialog asks the
 * viewer, and the answer applies to all categories.
 */
export const consentSdk: BrowserConsentSdk = {
  script: '',
  async setStatus(status: number) {
    await deviceStore.set(KEY, String(status));
    changes.notify();
  },

  start: async () => 'complete',
  shouldShowBanner: async () => (await deviceStore.get(KEY)) === null,
  showBanner: askViewer,
  showPreferenceCentre: askViewer,
  statusOf: async () => Number(await deviceStore.get(KEY)),
  allowBroadcastOf() {},
  onChangeOf(_category, listener) {
    changes.add(listener);
  },
  scriptForPages: async () => consentSdk.script,
  setTexts,
};
