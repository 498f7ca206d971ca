import { type AccountWork, beginAccountWork } from '@/core/account/work';
import { asId } from '@/core/api/readers';
import { withTimeLimit } from '@/core/async';

import { getSquareGoodsList } from '../api';
import { isSamePerson } from '../comments/rows';
import { htmlToText } from '../formats';
import type { SquareGoods } from '../records';
import type { Draft } from './draft';

/** A poor line must not keep a post waiting for what is needed only if its answer gets lost. */
const PATIENCE_MS = 3000;

async function ownLatest({ token, userId }: AccountWork): Promise<SquareGoods[]> {
  const { data } = await getSquareGoodsList({ token });
  return data.data.filter((post) => isSamePerson(post.user_id, asId(userId)));
}

/** Tells from the feed whether a post has arrived whose answer was lost. */
export function createArrival() {
  let before: SquareGoods[] | null = null;
  let sent: Draft | null = null;

  return {
    /** Before the post is sent: the same words may have been posted earlier. */
    begin: async (draft: Draft, work: AccountWork) => {
      sent = draft;
      before = await withTimeLimit(ownLatest(work), PATIENCE_MS, new Error('The time is up')).catch(() => null);
    },

    /** True or not known: the feed neither shows every post, nor each at once, nor all that one came with. */
    hasCome: async (draft: Draft): Promise<true | undefined> => {
      const { text, images } = draft;
      const known = before?.map(({ id }) => id);
      // Its top item went with the attempt.
      const isSame = draft === sent || JSON.stringify(draft) === JSON.stringify({ ...sent, topItem: null });
      if (!known || !isSame) return undefined;
      const isNew = ({ id }: SquareGoods) => !known.includes(id);
      const says = (post: SquareGoods) => post.content === htmlToText(text) && post.mainImage.length === images.length;
      const now = await ownLatest(await beginAccountWork());
      return now.some((post) => isNew(post) && says(post)) || undefined;
    },
  };
}
