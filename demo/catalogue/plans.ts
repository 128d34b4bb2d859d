export interface Plan {
  id: number;
  name: string;
  description: string;
}

/** What a viewer can subscribe to beyond the free part of the service. */
export const plans = {
  cinema: {
    id: 31,
    name: 'Cinema',
    description: 'New films on the day they leave the theatres.',
  },
  arena: {
    id: 32,
    name: 'Arena',
    description: 'Every fight night and every final, live and again in the morning.',
  },
} satisfies Record<string, Plan>;
