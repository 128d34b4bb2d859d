/** What this build can do beside the abilities of its set. */
export const FLAGS: Record<'epg' | 'fighterStats' | 'universalLinks', boolean> = {
  /** The guide can be opened beside a video. */
  epg: true,
  /** So can the fight card of an event. */
  fighterStats: true,
  /** Links of the web are links of the client, too: their host is left aside. */
  universalLinks: false,
};
