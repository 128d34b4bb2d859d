/*
 * Gives plans their names and descriptions in the language of a locale. The English words are
 * those of the plan itself, and the table here holds only the other languages. It is written by
 * the keys of `plans`, but callers have a plan with an id, so it is indexed by id once, when the
 * module loads. `wordsOf` then lays the translated words over the English ones.
 */
import { type Plan, plans } from '../catalogue/plans';
import type { Locale } from '../catalogue/texts';

/** Names that are names only stay as they are. */
type Words = Partial<Pick<Plan, 'name'>> & Pick<Plan, 'description'>;

/**
 * The type demands an entry for each plan in each locale but English, so a new plan or locale
 * doesn't compile until its descriptions are here. A name may be left out, and then the English
 * one is shown.
 */
const translations: Record<keyof typeof plans, Record<Exclude<Locale, 'en_US'>, Words>> = {
  free: {
    de_DE: { description: 'Serien, Reportagen und viel Sport, kostenlos für alle.' },
    fr_FR: { description: 'Séries, reportages et beaucoup de sport, gratuits pour tous.' },
    ar_AE: { description: 'مسلسلات وتقارير وكثير من الرياضة، مجانًا للجميع.' },
    ja_JP: { description: 'ドラマ、ルポ、多くのスポーツを、どなたでも無料で。' },
  },
  cinema: {
    de_DE: { description: 'Neue Filme, sobald sie nicht mehr im Kino laufen.' },
    fr_FR: { description: 'Les nouveaux films dès qu’ils quittent les salles.' },
    ar_AE: { description: 'أفلام جديدة فور انتهاء عرضها في دور السينما.' },
    ja_JP: { description: '劇場公開が終わったその日から、新作映画を。' },
  },
  cinemaPlus: {
    de_DE: { description: 'Alles von Cinema, auf vier Bildschirmen zugleich.' },
    fr_FR: { description: 'Tout Cinema, sur quatre écrans à la fois.' },
    ar_AE: { description: 'كل ما في Cinema على أربع شاشات في وقت واحد.' },
    ja_JP: { description: 'Cinemaのすべてを、同時に4つの画面で。' },
  },
  arena: {
    de_DE: { description: 'Jede Kampfnacht und jedes Finale, live und am Morgen noch einmal.' },
    fr_FR: {
      description: 'Chaque soirée de combats et chaque finale, en direct et à revoir le matin.',
    },
    ar_AE: { description: 'كل ليالي النزال وكل النهائيات، مباشرة ومرة أخرى في الصباح.' },
    ja_JP: { description: 'ファイトナイトも決勝もすべてライブで、翌朝にもう一度。' },
  },
  arenaYear: {
    de_DE: {
      name: 'Arena Jahresabo',
      description: 'Alles von Arena, und zwei Monate weniger zu zahlen.',
    },
    fr_FR: { name: 'Arena Annuel', description: 'Tout Arena, avec deux mois de moins à payer.' },
    ar_AE: { name: 'اشتراك Arena السنوي', description: 'كل ما في Arena، مع دفع أقل بشهرين.' },
    ja_JP: { name: 'Arena 年間プラン', description: 'Arenaのすべてを、2か月分お得に。' },
  },
  fightNight: {
    de_DE: {
      name: 'Fight-Night-Pass',
      description: 'Alles von Arena für eine Nacht, einmal bezahlt.',
    },
    fr_FR: {
      name: 'Pass Fight Night',
      description: 'Tout Arena pour une soirée, payé une seule fois.',
    },
    ar_AE: { name: 'تذكرة ليلة النزال', description: 'كل ما في Arena لليلة واحدة، بدفعة واحدة.' },
    ja_JP: {
      name: 'ファイトナイトパス',
      description: 'Arenaのすべてを一夜だけ。お支払いは一度きり。',
    },
  },
  campus: {
    de_DE: { description: 'Cinema für Studierende, von ihrer Universität.' },
    fr_FR: { description: 'Cinema pour les étudiants, de la part de leur université.' },
    ar_AE: { description: 'باقة Cinema للطلاب، من جامعتهم.' },
    ja_JP: { description: 'Cinemaを学生のみなさんへ、大学から。' },
  },
};

/**
 * `Object.entries` widens the keys to strings, hence the cast. It holds because `translations` has
 * the same keys as `plans`. Ids must be unique, or a later plan would take the place of an earlier
 * one. For example, `arenaYear` in de_DE gets both its name and description from the table, while
 * `cinema` gets only the description and keeps its name. A plan whose id isn't in the map keeps
 * its English words.
 */
const byId = new Map(
  Object.entries(plans).map(([key, { id }]) => [id, translations[key as keyof typeof plans]]),
);

/** What a plan is called and described with in a language. */
export const wordsOf = ({ id, name, description }: Plan, locale: Locale) => ({
  name,
  description,
  ...(locale !== 'en_US' && byId.get(id)?.[locale]),
});
