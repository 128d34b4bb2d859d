import type { RealmSettingsDocument } from '../../../config/realmSettings';

/** How a realm wants the titles of its cards written. */
export function getRealmCustomizations({ customizations }: RealmSettingsDocument) {
  const { scale, weight } = customizations?.fonts?.cardTitle ?? {};
  return { fonts: { cardTitle: { scale: scale || 1, weight: weight || 'normal' } } };
}
