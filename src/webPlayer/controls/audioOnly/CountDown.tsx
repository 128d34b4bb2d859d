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
const units = Object.keys(COUNTDOWN_DEFAULT_LABELS) as Unit[];

const SECOND = 1000;

interface Props {
  /** In milliseconds since 1970. */
  dateTime: number;
  labels?: Record<Unit, string>;
}

export function CountDown({ dateTime, labels = COUNTDOWN_DEFAULT_LABELS }: Props) {
  const [left, setLeft] = useState(() => formatDateCountdown(dateTime, Date.now()));
  useEffect(() => {
    const timer = setInterval(() => {
      const now = Date.now();
      if (now < dateTime) setLeft(formatDateCountdown(dateTime, now));
      else clearInterval(timer);
    }, SECOND);
    return () => clearInterval(timer);
  }, [dateTime]);
  return (
    <div className="tk-countdown">
      {units
        .filter((unit) => unit !== 'days' || left.days)
        .map((unit) => (
          <div key={unit} className="tk-countdown__item">
            <div className="tk-countdown__value">{left[unit]}</div>
            <div className="tk-countdown__label">{translateText(labels[unit])}</div>
          </div>
        ))}
    </div>
  );
}
