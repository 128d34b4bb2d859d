/*
 * Follows a fight night of the coming days from its event to the profiles of a bout's fighters,
 * and checks that both describe the same people and that their pictures exist.
 */
import { expect, test } from 'vitest';
import { eventsStarting } from '../catalogue/events';
import { DAY } from '../core/clock';
import { demoForTest } from '../testing';

test('a fight night has bouts, and their fighters have profiles', async () => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const now = client.world.clock.now();
  const night = eventsStarting(now, now + 8 * DAY).find(({ bouts }) => bouts);
  const { body: event } = await client.get(`/event/${night?.id}`);
  const [bout] = event.subEvents;
  // Events prefix the ids of fighters: `fm12` stands for the profile with the id 12.
  const ids: string[] = bout.details.participants.map(({ fighterId }: { fighterId: string }) =>
    fighterId.replace('fm', ''),
  );

  const path = 'v4/external-table/mma/fighter/profiles';
  const { body } = await client.get(`${path}/external?id=${ids.join('&id=')}`);
  // The profiles have to come in the order of the requested ids.
  expect(body.map(({ externalSource }: { externalSource: object }) => externalSource)).toEqual(
    ids.map((id) => ({ id: Number(id) })),
  );
  expect(`${body[0].firstName} ${body[0].lastName}`).toBe(bout.details.participants[0].name);
  expect(Date.parse(body[0].fights[0].date)).toBeLessThan(now);
  const pictures = [
    ...body[0].fighterGallery,
    { imgUrl: bout.details.participants[0].thumbnailUrl },
  ];
  for (const { imgUrl } of pictures) expect((await client.get(imgUrl)).status, imgUrl).toBe(200);

  // One unknown id rejects the whole request, even though the other id is valid.
  expect((await client.get(`${path}?id=${ids[0]}&id=0`)).status).toBe(404);
});
