/*
 * Draws a payment card from a table with one entry per letter. The letter also forms the
 * gradient's id, such as `jcb-J`, which links each definition to the panel that it fills.
 */
import { Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { createPaymentCardIcon } from '../createPaymentCardIcon';
import { TextPaths } from '../TextPaths';

/**
 * Each panel is 180 units wide, so left edges 195 apart leave gaps of 15, and margins of 105 on
 * the 780-unit card.
 */
const panels = [
  { letter: 'J', left: 105, from: '#1d2970', to: '#006dba' },
  { letter: 'C', left: 300, from: '#6e2b2f', to: '#e30138' },
  { letter: 'B', left: 495, from: '#007b40', to: '#55b330' },
];

/** The brand's letters on three coloured panels, on a white card. */
export const JCB = createPaymentCardIcon(
  <>
    <Defs>
      {panels.map(({ letter, from, to }) => (
        <LinearGradient key={letter} id={`jcb-${letter}`}>
          <Stop offset={0} stopColor={from} />
          <Stop offset={1} stopColor={to} />
        </LinearGradient>
      ))}
    </Defs>
    <Rect width={780} height={500} rx={40} fill="#fff" />
    {panels.map(({ letter, left }) => (
      <G key={letter}>
        <Path
          fill={`url(#jcb-${letter})`}
          d={`M${left + 70} 50h110v330a70 70 0 0 1-70 70H${left}V120a70 70 0 0 1 70-70z`}
        />
        <TextPaths box={[left + 42, 184, 96, 132]} fill="#fff">
          {letter}
        </TextPaths>
      </G>
    ))}
  </>,
);
