import type { RealmSettingsDocument } from '../../../config/realmSettings';

/**
 * Returns the size and the weight that the tenant has configured for card titles. For clients whose
 * fonts have several weights; this client only uses the size, by `getRealmFontScale`.
 */
export function getRealmCustomizations({ customizations }: RealmSettingsDocument) {
  const { scale, weight } = customizations?.fonts?.cardTitle ?? {};
  return { fonts: { cardTitle: { scale: scale || 1, weight: weight || 'normal' } } };
}
