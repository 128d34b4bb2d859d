import type { RealmSettingsDocument } from '../../../config/realmSettings';

/**
 * Returns the size and the weight that the tenant has configured for the titles on cards. This client
 * doesn't use the weight.
 */
export function getRealmCustomizations({ customizations }: RealmSettingsDocument) {
  const { scale, weight } = customizations?.fonts?.cardTitle ?? {};
  return { fonts: { cardTitle: { scale: scale || 1, weight: weight || 'normal' } } };
}
