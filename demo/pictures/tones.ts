import type { Art } from '../catalogue/model';

/** The colour palette of a picture, from the top of the sky to the objects in the foreground. */
export interface Tones {
  zenith: string;
  sky: string;
  horizon: string;
  /** The colour of the sun, the moon and lamps. */
  glow: string;
  near: string;
  /** The colour of details that stand out, such as the title or a sail. */
  accent: string;
}

const tones = (
  zenith: string,
  sky: string,
  horizon: string,
  glow: string,
  near: string,
  accent: string,
): Tones => ({ zenith, sky, horizon, glow, near, accent });

const byLight: Record<Art['light'], readonly [Tones, ...Tones[]]> = {
  dawn: [
    tones('#27305c', '#a7607f', '#f8b084', '#ffe9bd', '#171330', '#ffd27a'),
    tones('#0f4250', '#5f9c92', '#f5d79b', '#fff4d2', '#08222a', '#ff8a5c'),
    tones('#473d72', '#c48ab1', '#fbd0bd', '#fff3e4', '#201936', '#ffe27a'),
    tones('#3d4d60', '#a5a6a4', '#eed7b4', '#fff7e2', '#161f27', '#e8593a'),
  ],
  day: [
    tones('#0b5394', '#55aad4', '#d4eef0', '#fffbe6', '#0b2a40', '#ffd23f'),
    tones('#e58a1c', '#f7b73f', '#fce9a8', '#fffdf0', '#4a2010', '#d63a2a'),
    tones('#0c7680', '#74c4b9', '#f2ecc4', '#fffdee', '#07333a', '#ff6f4e'),
    tones('#35649c', '#93bdd5', '#f4e2c2', '#fffaf0', '#17263b', '#f2543d'),
  ],
  dusk: [
    tones('#1b1246', '#87306e', '#f2683e', '#ffc662', '#120922', '#ffd36b'),
    tones('#0e2140', '#4d5084', '#e58d6c', '#ffdda4', '#0a1022', '#ffe9c4'),
    tones('#3a0b1d', '#a32331', '#f2703b', '#ffbd62', '#170509', '#ffe0a0'),
    tones('#10343d', '#3d7a76', '#e8a55f', '#ffe5ab', '#081a1f', '#ffc857'),
  ],
  night: [
    tones('#050b20', '#10264c', '#2f6290', '#dcecff', '#02050f', '#ffd98a'),
    tones('#050f14', '#10343c', '#2f7771', '#e2fff2', '#02080b', '#ff9a62'),
    tones('#0c0722', '#2b1b56', '#65509f', '#f1e8ff', '#05030f', '#ff7aa8'),
    tones('#0b0a0d', '#2c2220', '#7a5236', '#ffdfae', '#050405', '#ff6b3d'),
  ],
  neon: [
    tones('#0b0224', '#4c1070', '#ff2f8b', '#ffd0ec', '#070114', '#2de8ff'),
    tones('#020c26', '#06466e', '#05c9cf', '#d6fffb', '#010614', '#ff4fa0'),
    tones('#170322', '#6d0e50', '#ff5d3d', '#ffe9a6', '#0b0212', '#ffe14d'),
  ],
  storm: [
    tones('#0f171f', '#3a4b57', '#93a5a8', '#eaf6f6', '#080d12', '#ff7a3d'),
    tones('#12181a', '#435047', '#a9a87c', '#f6f2cc', '#090c0b', '#ffd24a'),
    tones('#171020', '#4b4059', '#a38f9d', '#f4e8ef', '#0b0810', '#ff5a6e'),
  ],
};

/**
 * Returns a palette for this kind of light. Successive ids get different ones, so that neighbouring
 * titles don't look alike.
 */
export function tonesOf(light: Art['light'], id: number): Tones {
  const choices = byLight[light];
  return choices[Math.abs(id) % choices.length] ?? choices[0];
}
