/*
 * Defines the demo accounts with their profiles and, for some, a PIN or plans. Each call builds
 * new objects, so code that changes an account or profile doesn't affect the result of another
 * call. The ids are fixed, however, which lets separate callers key their own data by them and
 * still refer to the same account. `satisfies` checks each entry but keeps the exact keys, so
 * callers can destructure single accounts by name. Accounts, plans and cards all start from this
 * data.
 */
import { plans } from '../catalogue/plans';
import type { Profile } from './profiles';

export interface Household {
  /**
   * Key of the account in the maps of accounts and plans, and the `sub` claim of its tokens. It
   * has to be the same in each call and unique among the accounts.
   */
  id: string;
  /**
   * The address of the `robin` account is the one that `demoSignIn` offers for signing in.
   */
  email: string;
  firstName: string;
  fullName: string;
  /**
   * Timestamp in milliseconds. Months in `Date.UTC` count from 0, so a 2 there means March. Plans
   * bought on the website also use this time as their `since`, so a purchase with an earlier time
   * doesn't replace them.
   */
  createdAt: number;
  /**
   * Each account here has exactly one profile of the category MAIN. Because of the order by name,
   * it isn't necessarily the first: in the `robin` account it is the second of three. Look for the
   * category instead of taking the first entry.
   */
  profiles: Profile[];
  /** PIN that protects the profiles of adults. */
  profilePin?: string;
  /**
   * Whether the main profile has to be completed. Clients open the profile editor before anything else.
   */
  isNew?: boolean;
  /** Ids of the plans that the account has bought on the website. */
  planIds?: number[];
}

/**
 * Returns the accounts that exist when the demo service starts. The profiles of each account are sorted
 * by name.
 */
export const createHouseholds = () =>
  ({
    robin: {
      id: '0d9cf0ac-52a1-4f6b-9f0e-6c1a54b1a9d3',
      email: 'robin@corvane.example',
      firstName: 'Robin',
      fullName: 'Robin Hale',
      createdAt: Date.UTC(2024, 2, 9, 18, 30),
      profiles: [
        {
          profileId: '3f1c2f0e-7d58-4a35-9d0b-5a1f0c7e4b21',
          displayName: 'Mila',
          avatar: 18,
          type: 'CHILD',
          category: 'SECONDARY',
          preferences: { autoAdvance: false },
        },
        {
          profileId: '8a6e5b94-02c3-4d17-8b7f-e9d2a6c01f53',
          displayName: 'Robin',
          avatar: 12,
          type: 'ADULT',
          category: 'MAIN',
          preferences: { subTitles: false, autoAdvance: true },
        },
        {
          profileId: 'c47d9e12-6b0a-4f8e-a3c5-1d7b8e90f6a4',
          displayName: 'Theo',
          avatar: 3,
          type: 'ADULT',
          category: 'SECONDARY',
          preferences: {
            language: 'de_DE',
            subTitleLanguage: 'en_US',
            subTitles: true,
            autoAdvance: true,
          },
        },
      ],
    },
    nadia: {
      id: '7be2a5d1-3c64-4e0f-8a97-d20f6b85c3e8',
      email: 'nadia@corvane.example',
      firstName: 'Nadia',
      fullName: 'Nadia Osei',
      createdAt: Date.UTC(2025, 10, 2, 9, 15),
      profilePin: '2468',
      profiles: [
        {
          profileId: '1e4b7c20-95fd-4d3a-b6c8-72a0e9f15d34',
          displayName: 'Kofi',
          avatar: 5,
          type: 'CHILD',
          category: 'SECONDARY',
          preferences: {},
        },
        {
          profileId: 'a90d3f68-4b12-47ce-9e51-08c6d7b2f3a5',
          displayName: 'Nadia',
          avatar: 16,
          type: 'ADULT',
          category: 'MAIN',
          preferences: { autoAdvance: true },
        },
      ],
    },
    sam: {
      id: 'e5c81f07-6d29-4b9a-a1f3-94b7d0c2568e',
      email: 'sam@corvane.example',
      firstName: 'Sam',
      fullName: 'Sam Lindner',
      createdAt: Date.UTC(2026, 11, 1, 20, 5),
      isNew: true,
      profiles: [
        {
          profileId: '59f2d6ab-e08c-4713-8d4e-b61c3a7f902d',
          displayName: 'Sam',
          avatar: 1,
          type: 'ADULT',
          category: 'MAIN',
          preferences: {},
        },
      ],
    },
    ines: {
      id: '2c8f64b0-91ad-4e57-b3d2-58e06a7f1c94',
      email: 'ines@corvane.example',
      firstName: 'Ines',
      fullName: 'Ines Calder',
      createdAt: Date.UTC(2025, 4, 17, 19, 45),
      planIds: [plans.cinema.id],
      profiles: [
        {
          profileId: 'd1b7e3c6-0a48-4f92-8c5d-e47f2a96b038',
          displayName: 'Ines',
          avatar: 9,
          type: 'ADULT',
          category: 'MAIN',
          preferences: { autoAdvance: true },
        },
      ],
    },
  }) satisfies Record<string, Household>;
