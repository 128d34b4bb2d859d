/** What this build can do beside its platform's own abilities. */
export const FLAGS: Record<'universalLinks', boolean> = {
  /** Links of the web are links of the client, too: their host is left aside. */
  universalLinks: false,
};
