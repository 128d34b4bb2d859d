import { expect } from 'vitest';
import type { demoForTest } from './testing';

type Client = Awaited<ReturnType<typeof demoForTest>>;

/**
 * Reads a list by its cursor to the end, as clients do, and gives the answers. They tell a new page
 * by its cursor, so each must have one of its own.
 */
export async function readPages(client: Client, path: string, query: Record<string, string> = {}) {
  // biome-ignore lint/suspicious/noExplicitAny: a test reads the fields that it expects
  const pages: any[] = [];
  const cursors = new Set<string>();
  for (let lastSeen = ''; ; ) {
    const { status, body } = await client.get(path, {
      query: { ...query, ...(lastSeen && { lastSeen }) },
    });
    expect(status).toBe(200);
    pages.push(body);
    lastSeen = body.paging.lastSeen;
    expect(lastSeen).toEqual(expect.any(String));
    expect(cursors).not.toContain(lastSeen);
    cursors.add(lastSeen);
    if (!body.paging.moreDataAvailable) return pages;
  }
}
