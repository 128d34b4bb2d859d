/*
 * Displays the time left until `dateTime`, one item per unit. The state holds the parts that
 * `formatDateCountdown` returns, and a timer replaces them each second until the time is reached.
 */
import { useEffect, useState } from 'react';
import { translateText } from '../core/texts';
import { formatDateCountdown } from '../helpers/formatDateCountdown';

export const COUNTDOWN_DEFAULT_LABELS = {
  days: 'Days',
  hours: 'Hours',
  minutes: 'Mins',
  seconds: 'Secs',
};
type Unit = keyof typeof COUNTDOWN_DEFAULT_LABELS;
/**
 * The key order of the default labels is also the display order, even if other labels are passed.
 */
const units = Object.keys(COUNTDOWN_DEFAULT_LABELS) as Unit[];

const SECOND_MS = 1000;

interface Props {
  /** Time at which the countdown ends, in milliseconds since 1970. */
  dateTime: number;
  labels?: Record<Unit, string>;
}

export function CountDown({ dateTime, labels = COUNTDOWN_DEFAULT_LABELS }: Props) {
  const [timeLeft, setTimeLeft] = useState(() => formatDateCountdown(dateTime, Date.now()));
  useEffect(() => {
    const timer = setInterval(() => {
      const now = Date.now();
      if (now < dateTime) setTimeLeft(formatDateCountdown(dateTime, now));
      else clearInterval(timer);
    }, SECOND_MS);
    // Without this, a timer for an earlier `dateTime` would continue to overwrite the state.
    return () => clearInterval(timer);
  }, [dateTime]);
  // Days are left out when zero; the other units stay, even at zero.
  return (
    <div className="tk-countdown">
      {units
        .filter((unit) => unit !== 'days' || timeLeft.days)
        .map((unit) => (
          <div key={unit} className="tk-countdown__item">
            <div className="tk-countdown__value">{timeLeft[unit]}</div>
            <div className="tk-countdown__label">{translateText(labels[unit])}</div>
          </div>
        ))}
    </div>
  );
}
