/*
 * Loads the rows of a section, and further titles of a row, from the platform. Both requests go
 * through ask, and each answer has a paging whose lastSeen is the cursor for the next request.
 */
import { $http, API_URL_V4 } from '../../../foundation/http/client';
import type { RequestOptions } from '../../../foundation/http/steps';

/** What Home shows of a title. */
export interface Title {
  id: number | string;
  type: string;
  title: string;
  description?: string;
  thumbnailUrl: string;
  duration?: number;
  watchProgress?: number;
  live?: boolean;
  startDate?: number;
}

interface Paging {
  lastSeen: string | null;
  moreDataAvailable: boolean;
}

export interface TitleRow {
  exid: string;
  name: string;
  contentList: Title[];
  paging: Paging;
}

export interface SectionPage {
  buckets: TitleRow[];
  paging: Paging;
}

/**
 * An empty answer becomes an error, so callers handle it like any other rejected request.
 */
async function ask<Data>(path: string, queryParams: RequestOptions['queryParams']) {
  const answer = await $http.get<Data>(`${API_URL_V4}/content${path}`, { queryParams });
  if (!answer) throw new Error('The platform did not answer');
  return answer.parsedData;
}

/**
 * Without paging, or with a null cursor, lastSeen is undefined and the request is for the first
 * page.
 */
export const fetchSection = (name: string, paging?: Paging) =>
  ask<SectionPage>(`/${name}`, { bpp: 4, rpp: 8, lastSeen: paging?.lastSeen ?? undefined });

export const fetchRow = (section: string, { exid, paging }: TitleRow) =>
  ask<TitleRow>(`/${section}/bucket/${encodeURIComponent(exid)}`, {
    rpp: 8,
    lastSeen: paging.lastSeen ?? undefined,
  });
