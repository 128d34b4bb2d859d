/** Features of this build that don't depend on the device. */
export const FLAGS: Record<'epg' | 'fighterStats' | 'universalLinks', boolean> = {
  /** Whether the guide can be opened beside a video. */
  epg: true,
  /** Whether the fight card of an event can be opened beside a video. */
  fighterStats: true,
  /**
   * Whether the client also opens links that begin with "https". The host of such a link is ignored.
   */
  universalLinks: false,
};
