import { BaseSequencer, type TestSpecification } from 'vitest/node';

/**
 * The order of the test files. Tests outside of `src/` come first, because they need no browser and can
 * run while the clients are built. The longest files follow, so that none of them is still running when
 * all others have finished.
 */
const order = [
  /^(?!.*(\.browser\.|\/src\/|journeys))/,
  /journeys/,
  /(platform\/player|webPlayer).*\.browser\./,
  /\.browser\./,
];

const positionOf = ({ moduleId }: TestSpecification) => {
  const position = order.findIndex((files) => files.test(moduleId));
  return position < 0 ? order.length : position;
};

export class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const sorted = await super.sort(files);
    return sorted.toSorted((one, other) => positionOf(one) - positionOf(other));
  }
}
