import { type Translated, translated, unchanged } from './texts';

/** The price of a plan. Plans without one can't be bought in the client. */
interface Price {
  /** The price in the smallest unit of the currency, such as cents. */
  amount: number;
  /** A free trial before the first payment, which lasts `count` days or weeks. */
  trial?: { period: 'P1D' | 'P1W'; count: number };
}

export interface Plan {
  id: number;
  name: Translated;
  description: Translated;
  /** Plans of the same family replace each other when they are bought. */
  family: number;
  /** Plans are sorted by rank. A change to a higher rank in the same family is an upgrade. */
  rank: number;
  isFree?: boolean;
  strategy:
    | { type: 'SUBSCRIPTION'; subscriptionPeriod: 'P1M' | 'P1Y' }
    | { type: 'PPV' | 'EXTERNALLY_ACQUIRED' };
  price?: Price;
  /** Ids of other plans whose titles this plan unlocks as well. */
  includes?: number[];
}

const NO_FAMILY = -1;

const monthly = { type: 'SUBSCRIPTION', subscriptionPeriod: 'P1M' } as const;
const yearly = { type: 'SUBSCRIPTION', subscriptionPeriod: 'P1Y' } as const;

/** The plans of the demo tenant, including the free one. */
export const plans = {
  free: {
    id: 30,
    name: unchanged('Corvane'),
    description: translated(
      'Series, reports and much of the sport, free for everybody.',
      'Serien, Reportagen und viel Sport, kostenlos für alle.',
      'Séries, reportages et beaucoup de sport, gratuits pour tous.',
      'مسلسلات وتقارير وكثير من الرياضة، مجانًا للجميع.',
      'ドラマ、ルポ、多くのスポーツを、どなたでも無料で。',
    ),
    family: NO_FAMILY,
    rank: 0,
    isFree: true,
    strategy: monthly,
  },
  cinema: {
    id: 31,
    name: unchanged('Cinema'),
    description: translated(
      'New films on the day they leave the theatres.',
      'Neue Filme, sobald sie nicht mehr im Kino laufen.',
      'Les nouveaux films dès qu’ils quittent les salles.',
      'أفلام جديدة فور انتهاء عرضها في دور السينما.',
      '劇場公開が終わったその日から、新作映画を。',
    ),
    family: 1,
    rank: 1,
    strategy: monthly,
    price: { amount: 599, trial: { period: 'P1W', count: 1 } },
  },
  cinemaPlus: {
    id: 33,
    name: unchanged('Cinema Plus'),
    description: translated(
      'All of Cinema on four screens at once.',
      'Alles von Cinema, auf vier Bildschirmen zugleich.',
      'Tout Cinema, sur quatre écrans à la fois.',
      'كل ما في Cinema على أربع شاشات في وقت واحد.',
      'Cinemaのすべてを、同時に4つの画面で。',
    ),
    family: 1,
    rank: 2,
    strategy: monthly,
    price: { amount: 899 },
    includes: [31],
  },
  arena: {
    id: 32,
    name: unchanged('Arena'),
    description: translated(
      'Every fight night and every final, live and again in the morning.',
      'Jede Kampfnacht und jedes Finale, live und am Morgen noch einmal.',
      'Chaque soirée de combats et chaque finale, en direct et à revoir le matin.',
      'كل ليالي النزال وكل النهائيات، مباشرة ومرة أخرى في الصباح.',
      'ファイトナイトも決勝もすべてライブで、翌朝にもう一度。',
    ),
    family: 2,
    rank: 3,
    strategy: monthly,
    price: { amount: 999, trial: { period: 'P1D', count: 3 } },
  },
  arenaYear: {
    id: 34,
    name: translated(
      'Arena Year',
      'Arena-Jahresabo',
      'Arena Annuel',
      'اشتراك Arena السنوي',
      'Arena 年間プラン',
    ),
    description: translated(
      'All of Arena, and two months less to pay.',
      'Alles von Arena, und zwei Monate weniger zu zahlen.',
      'Tout Arena, avec deux mois de moins à payer.',
      'كل ما في Arena، مع توفير قيمة شهرين.',
      'Arenaのすべてを、2か月分お得に。',
    ),
    family: 2,
    rank: 4,
    strategy: yearly,
    price: { amount: 9990 },
    includes: [32],
  },
  fightNight: {
    id: 35,
    name: translated(
      'Fight Night Pass',
      'Fight-Night-Pass',
      'Pass Fight Night',
      'تذكرة ليلة النزال',
      'ファイトナイトパス',
    ),
    description: translated(
      'All of Arena for one night, paid once.',
      'Alles von Arena für eine Nacht, einmal bezahlt.',
      'Tout Arena pour une soirée, payé une seule fois.',
      'كل ما في Arena لليلة واحدة، بدفعة واحدة.',
      'Arenaのすべてを一夜だけ。お支払いは一度きり。',
    ),
    family: NO_FAMILY,
    rank: 5,
    strategy: { type: 'PPV' },
    price: { amount: 1499 },
    includes: [32],
  },
  campus: {
    id: 36,
    name: unchanged('Campus'),
    description: translated(
      'Cinema for students, from their university.',
      'Cinema für Studierende, von ihrer Universität.',
      'Cinema pour les étudiants, de la part de leur université.',
      'باقة Cinema للطلاب، من جامعتهم.',
      'Cinemaを学生のみなさんへ、大学から。',
    ),
    family: NO_FAMILY,
    rank: 6,
    strategy: { type: 'EXTERNALLY_ACQUIRED' },
    includes: [31],
  },
} satisfies Record<string, Plan>;

export const isSameFamily = (one: Pick<Plan, 'family'>, other: Pick<Plan, 'family'>) =>
  one.family !== NO_FAMILY && one.family === other.family;
