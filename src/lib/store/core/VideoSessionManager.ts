const MAX_ID = 1_000_000_000;

/** Creates the ids of playback sessions. Each id is unique until the client restarts. */
class VideoSessionIds {
  private readonly issued = new Set<number>();

  generateSessionId(): number {
    let id: number;
    do id = Math.floor(Math.random() * MAX_ID) + 1;
    while (this.issued.has(id));
    this.issued.add(id);
    return id;
  }
}

export const VideoSessionManager = new VideoSessionIds();
