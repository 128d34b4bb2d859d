import type { Hero, Section } from '../catalogue/model';
import { directionOf, localeOf, textFor } from '../catalogue/texts';
import { isVisibleTo } from './access';
import { pictureOf, type Recipient, recordOf } from './records';

/**
 * Returns the link that the hero's button opens. In links, the type of playlists is `PLAYLIST`, unlike
 * in other records.
 */
function linkTo({ item }: Hero, call: Recipient) {
  const record = recordOf(item, call);
  return { event: item.kind === 'playlist' ? { ...record, type: 'PLAYLIST' } : record };
}

function heroRecord(hero: Hero, call: Recipient) {
  const { item, callToAction, more } = hero;
  const isMirrored = directionOf(localeOf(call.headers)) === 'rtl';
  const picture = isMirrored ? 'hero-rtl' : 'hero';
  return {
    heroId: `${item.kind}-${item.id}`,
    enabled: true,
    title: item.title,
    description: textFor(call, item.description),
    background: {
      imageUrl: pictureOf(call.origin, `${item.kind}/${item.id}/${picture}.jpg`),
      gradientLeft: !isMirrored,
      gradientBottom: true,
      gradientTop: false,
      gradientRight: isMirrored,
    },
    // Leave out the alignment in right-to-left languages: their texts begin at the right without it.
    // With it, the client would darken the left side of the image.
    ...(!isMirrored && { alignmentHorizontal: 'LEFT' }),
    alignmentVertical: 'MIDDLE',
    textAlignment: 'LEFT',
    heroComponentsDisplay: {
      showTitle: 'ENABLED',
      showDescription: 'ENABLED',
      showPrimaryCta: 'ENABLED',
    },
    primaryButton: { ctaText: textFor(call, callToAction), link: linkTo(hero, call) },
    ...(more && {
      secondaryButton: {
        ctaText: textFor(call, more.text),
        link: { type: 'SectionNameLink', name: more.section },
      },
    }),
  };
}

export const heroesOf = ({ heroes }: Section, call: Recipient) =>
  heroes.filter(({ item }) => isVisibleTo(call)(item)).map((hero) => heroRecord(hero, call));
