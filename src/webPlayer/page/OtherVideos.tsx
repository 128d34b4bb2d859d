import { caseName, engineName } from './asked';
import { cases, engines } from './choices';

interface Props {
  /** Its name in the address. */
  name: string;
  choices: Record<string, { name: string }>;
  chosen?: string;
}

const Links = ({ name, choices, chosen }: Props) => (
  <p>
    {Object.entries(choices).map(([key, choice]) => (
      <a
        key={key}
        href={`?${new URLSearchParams({ case: caseName, engine: engineName, [name]: key })}`}
        aria-current={key === chosen || undefined}
        data-focus-key={`CHOICE_${key}`}
      >
        {choice.name}
      </a>
    ))}
  </p>
);

/** Leads to the other videos, and to the other engines that play them. */
export const OtherVideos = () => (
  <nav className="other-videos">
    <Links name="case" choices={cases} chosen={caseName} />
    <Links name="engine" choices={engines} chosen={engineName} />
  </nav>
);
