import type { CSSProperties } from 'react';
import { $realm } from '../../foundation/realm/service';

/** Returns the tenant's colours and fonts as CSS variables for the controls. */
export function getTenantStyle() {
  const { colors, fonts } = $realm.data.theme;
  return {
    '--tk-color': colors.primary,
    '--tk-title-font': fonts.primaryName,
    '--tk-text-font': fonts.secondaryName,
  } as CSSProperties;
}
