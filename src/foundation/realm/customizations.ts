import type { RealmSettingsDocument } from '../../../config/realmSettings';

/**
 * How a realm wants the titles of its cards written, for fonts that come in several weights. The cards
 * of this client read the size alone.
 */
export function getRealmCustomizations({ customizations }: RealmSettingsDocument) {
  const { scale, weight } = customizations?.fonts?.cardTitle ?? {};
  return { fonts: { cardTitle: { scale: scale || 1, weight: weight || 'normal' } } };
}
