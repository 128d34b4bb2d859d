const media = { PLAY: 415, PAUSE: 19, STOP: 413, REWIND: 412, FASTFORWARD: 417 };

/** The codes of remote keys that the browser of a platform's sets has no names for. */
export const remoteInputs: Record<string, Record<string, number>> = {
  tizen: { ...media, BACK: 10009, PLAYPAUSE: 10252, NEXT: 10233, PREVIOUS: 10232 },
  webos: { ...media, BACK: 461 },
};
