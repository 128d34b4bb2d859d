import { BaseSequencer, type TestSpecification } from 'vitest/node';

/**
 * First what needs no browser, while the clients are built, and then what takes long: the last of it
 * would run on alone when all others are done. The many small files at the end fill the gaps.
 */
const order = [
  /^(?!.*(\.browser\.|\/src\/|journeys))/,
  /journeys/,
  /(platform\/player|webPlayer).*\.browser\./,
  /\.browser\./,
];

const placeOf = ({ moduleId }: TestSpecification) => {
  const place = order.findIndex((files) => files.test(moduleId));
  return place < 0 ? order.length : place;
};

export class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const sorted = await super.sort(files);
    return sorted.toSorted((one, other) => placeOf(one) - placeOf(other));
  }
}
