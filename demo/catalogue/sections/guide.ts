/*
 * Builds the programme guide, a page without heroes whose single EPG row receives the complete
 * channel list in its existing order.
 */
import { channels } from '../channels';
import type { Section } from '../model';
import { texts, translated } from '../texts';

export const guide = (): Omit<Section, 'name'> => ({
  title: texts.guide,
  heroes: [],
  rows: [
    {
      exid: 'guide-channels',
      name: translated(
        'All channels',
        'Alle Sender',
        'Toutes les chaînes',
        'كل القنوات',
        'すべてのチャンネル',
      ),
      type: 'EPG',
      items: channels,
    },
  ],
});
