import { G, Path } from 'react-native-svg';

/** Letters as SVG paths. Capital letters are 100 units high, and the baseline is at y = 100. */
const letters: Record<string, readonly [width: number, shape: string]> = {
  A: [84, 'M30 0h24l30 100H62l-5-18H27l-5 18H0zM42 28l-9 35h18z'],
  B: [
    72,
    'M0 0h38a27 27 0 0 1 18 48 27 27 0 0 1-14 52H0zM20 19v21h16a10.5 10.5 0 0 0 0-21zM20 59v22h20a11 11 0 0 0 0-22z',
  ],
  C: [66, 'M66 0v20H50a30 30 0 0 0 0 60h16v20H50A50 50 0 0 1 50 0z'],
  D: [82, 'M0 0h32a50 50 0 0 1 0 100H0zM20 20v60h12a30 30 0 0 0 0-60z'],
  E: [60, 'M0 0h60v20H20v20h34v20H20v20h40v20H0z'],
  I: [20, 'M0 0h20v100H0z'],
  J: [52, 'M32 0h20v70a26 30 0 0 1-52 0v-8h20v8a6 10 0 0 0 12 0z'],
  M: [90, 'M0 100V0h24l21 48L66 0h24v100H70V38L52 78H38L20 38v62z'],
  N: [74, 'M0 100V0h22l32 62V0h20v100H52L20 38v62z'],
  P: [69, 'M0 0h36a33 33 0 0 1 0 66H20v34H0zM20 20v26h16a13 13 0 0 0 0-26z'],
  R: [69, 'M0 0h36a32 32 0 0 1 13 61l20 39H46L28 64h-8v36H0zM20 20v26h16a13 13 0 0 0 0-26z'],
  S: [
    66,
    'M62 0v20H30a10 10 0 0 0 0 20h6a30 30 0 0 1 0 60H2V80h34a10 10 0 0 0 0-20h-6a30 30 0 0 1 0-60z',
  ],
  U: [74, 'M0 0h20v64a17 17 0 0 0 34 0V0h20v64a37 36 0 0 1-74 0z'],
  V: [80, 'M0 0h22l18 68L58 0h22L52 100H28z'],
  X: [80, 'M0 0h24l16 31L56 0h24L53 49l27 51H56L40 68l-16 32H0l27-51z'],
  a: [72, 'M53 28h19v72H36a36 36 0 1 1 17-68zM36 47a17 17 0 1 0 0 34 17 17 0 0 0 0-34z'],
  d: [72, 'M53 0h19v100H36a36 36 0 1 1 17-68zM36 47a17 17 0 1 0 0 34 17 17 0 0 0 0-34z'],
  e: [72, 'M70 71H21a17 17 0 0 0 15 11h28v18H36a36 36 0 1 1 34-29zM21 57h30a17 17 0 0 0-30 0z'],
  i: [19, 'M0 28h19v72H0zM0 0h19v17H0z'],
  n: [64, 'M0 28h32a32 32 0 0 1 32 32v40H45V60a13 13 0 0 0-13-13H19v53H0z'],
  o: [72, 'M36 28a36 36 0 1 1 0 72 36 36 0 0 1 0-72zM36 47a17 17 0 1 0 0 34 17 17 0 0 0 0-34z'],
  r: [42, 'M0 28h19v9q8-9 23-9v19q-23 0-23 21v32H0z'],
  s: [
    50,
    'M47 28v17H23a5 5 0 0 0 0 10h5a22.5 22.5 0 0 1 0 45H2V83h26a5 5 0 0 0 0-10h-5a22.5 22.5 0 0 1 0-45z',
  ],
  t: [44, 'M10 8h19v20h15v17H29v28q0 10 10 10h5v17H34q-24 0-24-24V45H0V28h10z'],
  y: [72, 'M0 28h21l16 45 14-45h21l-30 84q-7 18-24 18H6v-18h9q8 0 11-9z'],
};

interface Props {
  children: string;
  /** Area that the text fills, from the top of the capital letters to the baseline. */
  box: readonly [left: number, top: number, width: number, height: number];
  /** Angle by which the letters lean to the right, in degrees. */
  slant?: number;
  fill?: string;
}

const LETTER_SPACING = 11;

/**
 * A word that is drawn with SVG paths, so that it needs no font. Without `fill`, it has the colour of
 * the drawing around it.
 */
export function TextPaths({ children: word, box, slant = 0, fill }: Props) {
  const [left, top, width, height] = box;
  let end = -LETTER_SPACING;
  const placedLetters = [...word].map((letter) => {
    const [letterWidth, shape] = letters[letter] ?? [0, ''];
    const start = end + LETTER_SPACING;
    end = start + letterWidth;
    return { start, shape };
  });
  const position = `translate(${left} ${top + height}) skewX(${-slant})`;
  return (
    <G
      fill={fill}
      transform={`${position} scale(${width / end} ${height / 100}) translate(0 -100)`}
    >
      {placedLetters.map(({ start, shape }) => (
        <Path key={start} d={shape} transform={`translate(${start} 0)`} />
      ))}
    </G>
  );
}
