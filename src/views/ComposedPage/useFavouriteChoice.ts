import { useState } from 'react';
import { showFailure } from '../../alerts/showFailure';
import type { Id } from '../../lib/store/content/model';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { EContentType } from '../../lib/store/content/vocabulary';
import { useStore } from '../../lib/store/useStore';
import { setFavourite } from '../Video/playerUtils';

/** Whether a film is a favourite, which the viewer sees to be so before the platform has said it. */
export function useFavouriteChoice(id: Id, described: boolean) {
  const held = useStore((state) => ContentSelectors.getContent(state, id, EContentType.VOD));
  const [choice, setChoice] = useState({ isFavourite: described, isAnswered: true });
  const isFavourite = (choice.isAnswered ? held?.favourite : undefined) ?? choice.isFavourite;

  function toggle() {
    const next = { isFavourite: !isFavourite, isAnswered: false };
    setChoice(next);
    setFavourite(id, EContentType.VOD, next.isFavourite, (isDone) => {
      if (!isDone) showFailure();
      const answered = { isFavourite: isDone ? !isFavourite : isFavourite, isAnswered: true };
      // Who has pressed again meanwhile waits for another answer.
      setChoice((latest) => (latest === next ? answered : latest));
    });
  }
  return { isFavourite, toggle };
}
