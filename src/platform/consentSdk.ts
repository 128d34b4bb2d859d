import { deviceStore } from './deviceStore';
import { showDialog } from './dialog';
import { createListeners } from './listeners';

/** The consent provider's own part on the set: it asks the viewer, keeps the answer and tells it. */
export interface ConsentSdk {
  /** Loads what the provider has to ask; gives the status of the download, or fails. */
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
  /** 0 for a category that the viewer did not allow. */
  statusOf(category: string): Promise<number>;
  /** Apple sets tell changes only of the categories that are named here. */
  allowBroadcastOf(categories: string[]): void;
  onChangeOf(category: string, listener: () => void): void;
  /** The answers as a script for pages that the client shows. */
  scriptForPages(): Promise<string>;
  /** Called once the client's texts are loaded. Only needed where the provider has none of its own. */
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

async function ask() {
  // The question may be due before the texts have arrived.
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

interface StandIn extends ConsentSdk {
  script: string;
  setStatus(status: number): Promise<void>;
}

/**
 * Stands in for the provider's SDK, which browsers don't have: a plain dialog, with one answer for all
 * categories.
 */
export const consentSdk: StandIn = {
  script: '',
  async setStatus(status: number) {
    await deviceStore.set(KEY, String(status));
    changes.notify();
  },

  start: async () => 'complete',
  shouldShowBanner: async () => (await deviceStore.get(KEY)) === null,
  showBanner: ask,
  showPreferenceCentre: ask,
  statusOf: async () => Number(await deviceStore.get(KEY)),
  allowBroadcastOf() {},
  onChangeOf(_category, listener) {
    changes.add(listener);
  },
  scriptForPages: async () => consentSdk.script,
  setTexts,
};
