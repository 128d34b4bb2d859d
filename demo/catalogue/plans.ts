/** What the set's store wants for a plan; one that is not sold there has no price. */
interface Price {
  /** In cents. */
  amount: number;
  /** Free before the first payment. */
  trial?: { period: 'P1D' | 'P1W'; count: number };
}

export interface Plan {
  id: number;
  name: string;
  description: string;
  /** Plans of one family replace each other, and the one of higher rank has more. */
  family: number;
  rank: number;
  isFree?: boolean;
  strategy:
    | { type: 'SUBSCRIPTION'; subscriptionPeriod: 'P1M' | 'P1Y' }
    | { type: 'PPV' | 'EXTERNALLY_ACQUIRED' };
  price?: Price;
  /** Plans whose titles it opens, too, by their ids. */
  includes?: number[];
}

const monthly = { type: 'SUBSCRIPTION', subscriptionPeriod: 'P1M' } as const;
const yearly = { type: 'SUBSCRIPTION', subscriptionPeriod: 'P1Y' } as const;

/** What a viewer can have beyond the free part of the service, and that part itself. */
export const plans = {
  free: {
    id: 30,
    name: 'Corvane',
    description: 'Series, reports and much of the sport, free for everybody.',
    family: -1,
    rank: 0,
    isFree: true,
    strategy: monthly,
  },
  cinema: {
    id: 31,
    name: 'Cinema',
    description: 'New films on the day they leave the theatres.',
    family: 1,
    rank: 1,
    strategy: monthly,
    price: { amount: 599, trial: { period: 'P1W', count: 1 } },
  },
  cinemaPlus: {
    id: 33,
    name: 'Cinema Plus',
    description: 'All of Cinema on four screens at once.',
    family: 1,
    rank: 2,
    strategy: monthly,
    price: { amount: 899 },
    includes: [31],
  },
  arena: {
    id: 32,
    name: 'Arena',
    description: 'Every fight night and every final, live and again in the morning.',
    family: 2,
    rank: 3,
    strategy: monthly,
    price: { amount: 999, trial: { period: 'P1D', count: 3 } },
  },
  arenaYear: {
    id: 34,
    name: 'Arena Year',
    description: 'All of Arena, and two months less to pay.',
    family: 2,
    rank: 4,
    strategy: yearly,
    price: { amount: 9990 },
    includes: [32],
  },
  fightNight: {
    id: 35,
    name: 'Fight Night Pass',
    description: 'All of Arena for one night, paid once.',
    family: -1,
    rank: 5,
    strategy: { type: 'PPV' },
    price: { amount: 1499 },
    includes: [32],
  },
  campus: {
    id: 36,
    name: 'Campus',
    description: 'Cinema for students, from their university.',
    family: -1,
    rank: 6,
    strategy: { type: 'EXTERNALLY_ACQUIRED' },
    includes: [31],
  },
} satisfies Record<string, Plan>;
