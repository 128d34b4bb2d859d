import { expect, test } from 'vitest';
import { type Manifest, mendManifest } from './manifest';

const film = { AdaptationSet: [{}], duration: 20 };
const nothing = { duration: 10 };

test.each<[string, Manifest['Period'], length: number | undefined, starts: number[], end?: number]>(
  [
    ['a part between others', [film, nothing, film], 50, [0, 30], 50],
    ['the first part', [nothing, film], 30, [10], 30],
    ['the last part', [film, nothing], 30, [0], 20],
    ['what follows a live part', [{ AdaptationSet: [{}], start: 5 }, {}], undefined, [5]],
  ],
)(
  '%s is left out if it is empty, and the others keep their places',
  (_, parts = [], length, starts, end) => {
    const manifest: Manifest = {
      Period: parts.map((part) => ({ ...part })),
      mediaPresentationDuration: length,
    };
    mendManifest(manifest);
    expect(manifest.Period?.map(({ start }) => start)).toEqual(starts);
    expect(manifest.mediaPresentationDuration).toBe(end);
  },
);
