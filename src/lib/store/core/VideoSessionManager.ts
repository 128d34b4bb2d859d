const HIGHEST = 1_000_000_000;

/** Gives each playback an id that no other one of this run has. */
class VideoSessionIds {
  private readonly issued = new Set<number>();

  generateSessionId(): number {
    let id: number;
    do id = Math.floor(Math.random() * HIGHEST) + 1;
    while (this.issued.has(id));
    this.issued.add(id);
    return id;
  }
}

export const VideoSessionManager = new VideoSessionIds();
