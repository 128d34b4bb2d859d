import { cases, engines } from './choices';
import { caseName, engineName } from './urlParameters';

interface Props {
  /** Name of the URL parameter that the links change, such as "engine". */
  name: string;
  choices: Record<string, { name: string }>;
  selected?: string;
}

const Links = ({ name, choices, selected }: Props) => (
  <p>
    {Object.entries(choices).map(([key, choice]) => (
      <a
        key={key}
        href={`?${new URLSearchParams({ case: caseName, engine: engineName, [name]: key })}`}
        aria-current={key === selected || undefined}
        data-focus-key={`CHOICE_${key}`}
      >
        {choice.name}
      </a>
    ))}
  </p>
);

/** Links that open the page with another sample video or another streaming engine. */
export const OtherVideos = () => (
  <nav className="other-videos">
    <Links name="case" choices={cases} selected={caseName} />
    <Links name="engine" choices={engines} selected={engineName} />
  </nav>
);
