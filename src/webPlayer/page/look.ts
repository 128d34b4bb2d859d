import type { CSSProperties } from 'react';
import { $realm } from '../../foundation/realm/service';

/** The tenant's colours and fonts, for the player's controls. */
export function look() {
  const { colors, fonts } = $realm.data.theme;
  return {
    '--tk-color': colors.primary,
    '--tk-title-font': fonts.primaryName,
    '--tk-text-font': fonts.secondaryName,
  } as CSSProperties;
}
