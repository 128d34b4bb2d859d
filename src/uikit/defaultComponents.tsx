/*
 * Connects the loosely typed attributes of page elements to the props of the kit's components.
 * Each adapter reads its attributes with helpers such as textOf and numberOf, and takes nested
 * elements through elementOf or elementsOf. The map at the end selects the adapter by element
 * type; a bucket renders nothing here. A button press goes out through onAction, whereas the
 * chosen season stays in local state.
 */
import { useState } from 'react';
import type { TextStyle } from 'react-native';
import { FocusableElement } from '../focus/FocusableElement';
import { useTranslate } from '../localisation/context';
import { elementOf, elementsOf, numberOf, recordOf, textOf } from './attributes';
import { Button } from './components/Button/Button';
import { ButtonList } from './components/ButtonList/ButtonList';
import { Heading } from './components/Heading/Heading';
import { Hero } from './components/Hero/Hero';
import { Image } from './components/Image/Image';
import { LiveIndicatorWithDuration } from './components/LiveIndicatorWithDuration/LiveIndicatorWithDuration';
import { ProgressBar } from './components/ProgressBar/ProgressBar';
import { Tabs } from './components/Tabs/Tabs';
import { Taglist } from './components/Taglist/Taglist';
import { Textblock } from './components/Textblock/Textblock';
import { formatDuration } from './dates';
import type { Components, ElementAction, ElementComponent, ElementProps } from './PageManager';
import { ButtonType } from './theme';

/**
 * The context key doubles as the focus key, so it has to identify the button among the focusable
 * elements. A type that isn't a value of ButtonType becomes undefined.
 */
const MappedButton = ({ text, type, action, context, onAction }: ElementProps) => (
  <FocusableElement
    focusKey={context.key}
    accessibilityLabel={textOf(text)}
    onEnterPress={() => onAction(action as ElementAction)}
  >
    {(focused) => (
      <Button
        text={textOf(text)}
        type={Object.values(ButtonType).find((known) => known === type)}
        focused={focused}
      />
    )}
  </FocusableElement>
);

const MappedButtonList = ({ buttons }: ElementProps) => (
  <ButtonList>{elementsOf(buttons)}</ButtonList>
);

/**
 * Hero limits its heading by cloning the element with numberOfLines, so this attribute has to be
 * passed on for the limit to work.
 */
const MappedHeader = ({ text, numberOfLines }: ElementProps) => (
  <Heading text={textOf(text)} numberOfLines={numberOf(numberOfLines)} />
);

const MappedHero = ({ header, image, actions, content }: ElementProps) => (
  <Hero heading={elementOf(header)} image={elementOf(image)} actions={elementsOf(actions)}>
    {elementsOf(content)}
  </Hero>
);

/**
 * HeroBackground clones the image element with blur and dimensionsMultiplier, so these attribute
 * names must match the ones set there. Any resizeMode other than 'contain' falls back to 'cover'.
 */
const MappedImage = ({ source, blur, resizeMode, dimensionsMultiplier }: ElementProps) => (
  <Image
    url={textOf(source)}
    blurRadius={numberOf(blur)}
    resizeMode={resizeMode === 'contain' ? resizeMode : 'cover'}
    dimensionsMultiplier={numberOf(dimensionsMultiplier)}
  />
);

const MappedLiveIndicator = ({ duration }: ElementProps) => (
  <LiveIndicatorWithDuration durationText={textOf(duration)} />
);

/**
 * Minimum length of the progress bar, in percent. It keeps the bar visible if the viewer has only just
 * started the video.
 */
const MIN_PROGRESS = 2;

/**
 * Progress and duration are both in seconds. With a progress of 900 and a duration of 3600, the
 * bar is at 25 percent and the remaining 2700 seconds are written as 45 minutes, without an hours
 * part.
 */
function MappedProgressBar(props: ElementProps) {
  const { translate } = useTranslate();
  const progress = numberOf(props.progress) ?? 0;
  const duration = numberOf(props.duration) ?? 0;
  const units = {
    hours: translate('hoursH'),
    minutes: translate('minutesM'),
    seconds: translate('secondsS'),
  };
  // A position past the end must not go below zero: -60 seconds would be written as "-1h -1m".
  const remaining = formatDuration(Math.max(duration - progress, 0), false, false, units);
  // Without a positive duration there is nothing to divide by, so the bar stays at its minimum and
  // has no text.
  return (
    <ProgressBar
      progress={duration > 0 ? Math.max((100 * progress) / duration, MIN_PROGRESS) : MIN_PROGRESS}
      durationText={duration > 0 ? translate('remaining', { duration: remaining }) : undefined}
      fontSizeMultiplier={numberOf(props.fontSizeMultiplier)}
    />
  );
}

function MappedSeries({ seasons, components, context, onAction }: ElementProps) {
  const [selected, setSelected] = useState(0);
  // The titles use the textblock component from the map passed in, so a replacement registered
  // there appears in the tabs too.
  const Title = components.get('textblock');
  const { items } = recordOf(seasons);
  // Without a textblock component or a list of seasons, nothing is rendered.
  if (!Title || !Array.isArray(items)) return null;
  // Tabs needs a key for each item, so a season without a text ID uses its position. The selected
  // title is bold, and selecting a tab changes only this state and doesn't call onAction.
  return (
    <Tabs
      selectedItem={selected}
      onSelect={setSelected}
      items={items
        .map(recordOf)
        .map(({ id, title }, index) => (
          <Title
            key={textOf(id) ?? index}
            text={title}
            fontSizeMultiplier={1}
            fontWeight={index === selected ? 700 : 400}
            {...{ components, context, onAction }}
          />
        ))}
    />
  );
}

const MappedTagList = ({ tags }: ElementProps) => <Taglist tags={elementsOf(tags)} />;

/**
 * A text whose context key contains 'tags' is translucent white by default, and other texts are
 * opaque. A colour in the attributes overrides both.
 */
function MappedTextblock(props: ElementProps) {
  const isTag = props.context.key.includes('tags');
  return (
    <Textblock
      text={textOf(props.text)}
      color={textOf(props.color) ?? (isTag ? '#FFFFFFAA' : '#FFFFFF')}
      fontSizeMultiplier={numberOf(props.fontSizeMultiplier)}
      lineHeightMultiplier={numberOf(props.lineHeightMultiplier)}
      fontWeight={textOf(props.fontWeight) as TextStyle['fontWeight']}
      numberOfLines={numberOf(props.numberOfLines)}
    />
  );
}

/**
 * Default components for the elements of a page, by the type of the element. The client can replace
 * them with `setComponent`.
 */
export const DEFAULT_COMPONENTS: Components = new Map<string, ElementComponent>([
  ['bucket', () => null],
  ['button', MappedButton],
  ['buttonList', MappedButtonList],
  ['header', MappedHeader],
  ['hero', MappedHero],
  ['image', MappedImage],
  ['liveIndicator', MappedLiveIndicator],
  ['progressBar', MappedProgressBar],
  ['series', MappedSeries],
  ['tagList', MappedTagList],
  ['textblock', MappedTextblock],
]);
