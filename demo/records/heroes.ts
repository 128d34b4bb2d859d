import type { Hero, Section } from '../catalogue/model';
import { directionOf, localeOf, textFor } from '../catalogue/texts';
import { isFor } from './access';
import { pictureOf, type Reader, recordOf } from './records';

/** What the button of a hero opens; links have a name of their own for playlists. */
function linkTo({ item }: Hero, asking: Reader) {
  const record = recordOf(item, asking);
  return { event: item.kind === 'playlist' ? { ...record, type: 'PLAYLIST' } : record };
}

function heroRecord(hero: Hero, asking: Reader) {
  const { item, callToAction, more } = hero;
  const isMirrored = directionOf(localeOf(asking.headers)) === 'rtl';
  const picture = isMirrored ? 'hero-rtl' : 'hero';
  return {
    heroId: `${item.kind}-${item.id}`,
    enabled: true,
    title: item.title,
    description: textFor(asking, item.description),
    background: {
      imageUrl: pictureOf(asking.origin, `${item.kind}/${item.id}/${picture}.jpg`),
      gradientLeft: !isMirrored,
      gradientBottom: true,
      gradientTop: false,
      gradientRight: isMirrored,
    },
    // Texts begin at the right by themselves; this would darken the left there, too.
    ...(!isMirrored && { alignmentHorizontal: 'LEFT' }),
    alignmentVertical: 'MIDDLE',
    textAlignment: 'LEFT',
    heroComponentsDisplay: {
      showTitle: 'ENABLED',
      showDescription: 'ENABLED',
      showPrimaryCta: 'ENABLED',
    },
    primaryButton: { ctaText: textFor(asking, callToAction), link: linkTo(hero, asking) },
    ...(more && {
      secondaryButton: {
        ctaText: textFor(asking, more.text),
        link: { type: 'SectionNameLink', name: more.section },
      },
    }),
  };
}

export const heroesOf = ({ heroes }: Section, asking: Reader) =>
  heroes.filter(({ item }) => isFor(asking)(item)).map((hero) => heroRecord(hero, asking));
