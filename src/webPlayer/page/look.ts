import type { CSSProperties } from 'react';
import { $realm } from '../../foundation/realm/service';

const { colors, fonts } = $realm.data.theme;

/** The colours and fonts of the client, for the player's controls. */
export const look = {
  '--tk-color': colors.primary,
  '--tk-title-font': fonts.primaryName,
  '--tk-text-font': fonts.secondaryName,
} as CSSProperties;
