/*
 * Lists the partitions with the options of each, sends further pages of options, and stores
 * changes to an account's choices. Both GET endpoints build their options with optionsPage, which
 * compares the partition's options with the choices of the calling account. The PUT endpoint
 * replaces these choices and answers with a new session token, so that the client doesn't have to
 * renew its token to get the new choices.
 */
import { validateFields } from '../core/body';
import { requireFound } from '../core/http';
import { pageAfter } from '../core/paging';
import { forViewer, type ViewerCall } from '../core/routes';
import { accountOf, createSessionToken } from '../people/accounts';
import { type Partition, partitions, updateChoices } from '../people/partitions';
import { mix } from '../pictures/colour';
import { shirtColoursOf } from '../pictures/crests';
import { textIn } from '../records/detailPage';
import { pictureOf } from '../records/records';
import { pageSizeFrom } from '../records/visibility';

function optionsPage(
  partition: Partition,
  call: ViewerCall,
  sizeName: string,
  lastSeen?: string | null,
) {
  // An account without an entry for this partition has chosen nothing, so its options are listed
  // as available.
  const chosen = accountOf(call).choices[partition.key] ?? [];
  // The name of the parameter differs by endpoint. In the list of partitions, `rpp` is the number
  // of partitions, so the number of options is `optionRpp` there.
  const size = pageSizeFrom(call.query, sizeName, 20);
  const { items, paging } = pageAfter(partition.options, lastSeen ?? null, size);
  return {
    items: items.map(({ id, name, hasCrest }) => ({
      value: id,
      displayName: name,
      status: chosen.includes(id) ? 'SELECTED' : 'AVAILABLE',
      ...(hasCrest && {
        selectionLogoUri: pictureOf(call.origin, `crests/${id}.png`),
        // Use a darker shade of the team's colour, so that the crest stands out from it.
        selectionHighlightColour: mix(shirtColoursOf(name)[0], '#000000', 0.35),
      }),
    })),
    pagingResponse: paging,
  };
}

/**
 * Endpoints for the viewer's choices, such as favourite teams. The session token contains the chosen
 * options.
 */
export const partitionsRoutes = [
  forViewer.get('/api/v4/partition', (call) => {
    const { query } = call;
    const { items, paging } = pageAfter(
      partitions,
      query.get('lastSeen'),
      pageSizeFrom(query, 'rpp'),
    );
    return {
      items: items.map((partition) => ({
        name: partition.name,
        displayName: textIn(partition.title, call),
        mappingKey: partition.key,
        minOptions: partition.minOptions,
        maxOptions: partition.maxOptions,
        userCanChangePartitions: partition.isFixed ? 'DISALLOWED' : 'ALLOWED',
        options: optionsPage(partition, call, 'optionRpp'),
      })),
      pagingResponse: paging,
    };
  }),

  forViewer.get('/api/v4/partition/:name/options', (call) => {
    const partition = partitions.find(({ name }) => name === call.params.name);
    return optionsPage(
      requireFound(partition, 'partition'),
      call,
      'rpp',
      call.query.get('lastSeen'),
    );
  }),

  forViewer.put('/api/v4/partition', (call) => {
    const { partitionDataToAdd, partitionDataToDelete } = validateFields(call.body, {
      partitionDataToAdd: 'record',
      partitionDataToDelete: 'record',
    });
    const account = accountOf(call);
    // The assignment runs only after updateChoices has returned. If that throws because a change
    // isn't allowed, the account keeps its former choices and no token is created.
    account.choices = updateChoices(account.choices, partitionDataToAdd, partitionDataToDelete);
    // This has to follow the assignment, because the token contains the account's choices.
    return { authorisationToken: createSessionToken(call) };
  }),
];
