import { useEffect } from 'react';

import { showAppToast } from '@/ui/overlay/toast';
import { useRefreshOnFocus } from '@/ui/page/refresh-on-focus';

import { squareChanges } from './changes';
import type { SquareGoods } from './records';
import { type AskPage, usePagedList } from './use-paged-list';

/** Posts page by page, kept true to what is done to them on other screens. It loads for guests too. */
export function usePostList(askPage: AskPage<SquareGoods>, failed: string) {
  const list = usePagedList(askPage, { failed });
  const { changeRows, dropRows, failureOverRows, readAgain } = list;

  useRefreshOnFocus(async () => {
    const isDone = await readAgain();
    // Not the error's own text: right after "blocked" that would read as if the block had failed.
    if (failureOverRows()) showAppToast({ type: 'error', message: failed });
    return isDone;
  });

  useEffect(() => {
    const stops = [
      squareChanges.on('changed', ({ id, fields }) =>
        changeRows((rows) => rows.map((post) => (post.id === id ? { ...post, ...fields } : post))),
      ),
      squareChanges.on('gone', ({ id }) => dropRows((post) => post.id === id)),
      squareChanges.on('blocked', ({ userId }) => dropRows((post) => post.user_id === userId)),
    ];
    return () => stops.forEach((stop) => stop());
  }, [changeRows, dropRows]);

  return list;
}
